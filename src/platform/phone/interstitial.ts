/*
 * Presents a full-screen ad as an AdUnit: load prepares it from the options, and show displays
 * what was prepared.
 */
import { AdMob, InterstitialAdPluginEvents } from "@capacitor-community/admob";
import type { AdUnit } from "../platform";
import { adRequest } from "./adRequest";
import { tell } from "./tell";

export function createInterstitial(options: Record<string, unknown>): AdUnit {
  return {
    // Names other than these three are ignored without an error. Subscribe before calling load, or
    // its outcome may pass before a listener is there.
    on(event, listener) {
      if (event === "load") tell(AdMob.addListener(InterstitialAdPluginEvents.Loaded, () => listener()));
      if (event === "loadfail") tell(AdMob.addListener(InterstitialAdPluginEvents.FailedToLoad, () => listener()));
      if (event === "dismiss") tell(AdMob.addListener(InterstitialAdPluginEvents.Dismissed, () => listener()));
    },
    load: async () => void (await AdMob.prepareInterstitial(adRequest(options))),
    show: () => AdMob.showInterstitial(),
    // The user closes it himself.
    hide: async () => {},
  };
}
