import { mirvela } from "../../app/mirvela";
import { platform } from "../../platform";
import type { AdUnit } from "../../platform/platform";
import { withoutTracking } from "./ads";

/** The full-screen ad between two pages. */
const members = {
  admobInterstitial: false as AdUnit | false,
  loadInterstitialStart: false,
  /** No page may show one before this countdown has run out; its start moves with the time that the app is paused. */
  showInterstitialActive: false,
  showInterstitialStart: 0,
  showInterstitialDuration: 0,
  /** Opening a page shows none. */
  disableAdsInterstitial: false,

  loadInterstitial(): void {
    const { admobid, adType } = mirvela;
    if (adType !== 2 || !platform.ads?.interstitial || !admobid || mirvela.loadInterstitialStart) return;
    mirvela.loadInterstitialStart = true;
    const interstitial = platform.ads.interstitial({
      id: admobid.interstitial,
      isTesting: false,
      autoShow: false,
      ...withoutTracking(),
    });
    const load = () => void interstitial.load().catch(console.error);
    interstitial.on("load", () => mirvela.showInterstitialCountdown(mirvela.rand(30, 120)));
    interstitial.on("dismiss", () => setTimeout(load, 2000));
    interstitial.on("loadfail", () => setTimeout(load, 20_000));
    mirvela.admobInterstitial = interstitial;
    load();
  },

  showInterstitialCountdown(seconds: number): void {
    if (mirvela.showInterstitialActive) return;
    mirvela.showInterstitialActive = true;
    mirvela.showInterstitialStart = mirvela.time();
    mirvela.showInterstitialDuration = seconds;
  },

  /** Shows the interstitial when its time has come, and starts the wait for the next one. */
  showDueInterstitial(): void {
    const { admobInterstitial, showInterstitialStart, showInterstitialDuration } = mirvela;
    if (!admobInterstitial || mirvela.disableAdsInterstitial || !mirvela.showInterstitialActive) return;
    if (showInterstitialStart + showInterstitialDuration >= mirvela.time()) return;
    mirvela.showInterstitialActive = false;
    admobInterstitial.show().catch(console.error);
    mirvela.showInterstitialCountdown(mirvela.rand(120, 300));
  },
};

export type Interstitial = typeof members;
Object.assign(mirvela, members);
