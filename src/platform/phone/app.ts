/*
 * Reads the app's id and version once, then answers with the app facility, whose three events are
 * passed on from the plugin.
 */
import { App } from "@capacitor/app";
import type { Platform, PlatformName } from "../platform";
import { tell } from "./tell";

export async function createApp(name: PlatformName): Promise<Platform["app"]> {
  const { id, version } = await App.getInfo();
  return {
    version,
    packageId: id,
    exit() {
      // Apps on iOS have no way to end themselves.
      if (name === "ios") return false;
      // The answer true comes back before the app has ended.
      tell(App.exitApp());
      return true;
    },
    onPause: (listener) => tell(App.addListener("pause", listener)),
    onResume: (listener) => tell(App.addListener("resume", listener)),
    onBackButton: (listener) => tell(App.addListener("backButton", () => listener())),
  };
}
