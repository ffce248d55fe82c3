import { App } from "@capacitor/app";
import type { Platform } from "../platform";
import { tell } from "./tell";

export async function createApp(): Promise<Platform["app"]> {
  const { id, version } = await App.getInfo();
  return {
    version,
    packageId: id,
    exit: () => tell(App.exitApp()),
    onPause: (listener) => tell(App.addListener("pause", listener)),
    onResume: (listener) => tell(App.addListener("resume", listener)),
    onBackButton: (listener) => tell(App.addListener("backButton", () => listener())),
  };
}
