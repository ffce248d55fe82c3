import { AppLauncher } from "@capacitor/app-launcher";
import { Browser } from "@capacitor/browser";
import type { Platform } from "../platform";
import { tell } from "./tell";

/** Web addresses open in the system's browser view. */
export const browser: Platform["browser"] = { open: (url) => tell(Browser.open({ url })) };

/** Other addresses go to the app that has registered them. */
export const launcher: Platform["launcher"] = {
  async launch({ address }) {
    const { completed } = await AppLauncher.openUrl({ url: address });
    if (!completed) throw new Error(`No app opens ${address}`);
  },
};
