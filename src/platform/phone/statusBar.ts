import { StatusBar, Style } from "@capacitor/status-bar";
import type { Platform } from "../platform";
import { tell } from "./tell";

/** The plugin names a style by the ground that it is meant for. */
export const statusBar: Platform["statusBar"] = {
  overlay: () => tell(StatusBar.setOverlaysWebView({ overlay: true })),
  lightContent: () => tell(StatusBar.setStyle({ style: Style.Dark })),
  defaultContent: () => tell(StatusBar.setStyle({ style: Style.Light })),
  height: async () => (await StatusBar.getInfo()).height,
};
