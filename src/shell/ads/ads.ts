import { mirvela } from "../../app/mirvela";
import { isBrowser, isIos, platform } from "../../platform";
import { settings } from "../../settings";
import { type AdIdentifiers, type AdKind, neverShowsAds, readIdentifiers } from "./adRules";

const members = {
  /** The kind that the user has chosen, as it was when the ads started. */
  adType: 0 as AdKind,
  admobid: false as AdIdentifiers | false,
  initAdExecuted: false,
  /** The ad service runs. */
  initAdEvents: false,
  /** The iOS tracking answer: 0 not determined, 1 restricted, 2 denied, 3 authorised; false until asked. */
  iosConsentStatus: false as number | false,

  /** Starts the chosen kind of ads, once per run. */
  initAd(): void {
    if (mirvela.initAdExecuted) return;
    mirvela.initAdExecuted = true;
    mirvela.adType = Number(mirvela.getData("adTypeNew", 0)) as AdKind;
    mirvela.debug("initAd");
    startAds().catch(console.error);
  },

  /** Loads the consent platform, which then asks by itself whom it has to ask. */
  loadGDPR(): void {
    if (!settings.consentScript || document.querySelector(".gdprScript")) return;
    const script = document.createElement("script");
    script.className = "gdprScript";
    script.src = settings.consentScript;
    document.head.append(script);
  },
};

async function startAds(): Promise<void> {
  if (isIos) mirvela.iosConsentStatus = (await platform.ads?.requestTracking?.()) ?? false;
  mirvela.loadGDPR();
  mirvela.admobid = readIdentifiers(isIos ? settings.adsIos : settings.ads);
  if (mirvela.adType > 0 && !mirvela.initAdEvents) {
    await platform.ads?.start();
    mirvela.initAdEvents = true;
  }
  mirvela.debug("initAdEvents");
  if (isBrowser) return;
  mirvela.loadInterstitial();
  mirvela.debug("loadInterstitial");
  // On Android the banner waits until the system's bar is measured, which may have happened before.
  if (isIos || mirvela.navigationBarSizeFirst) mirvela.loadBanner();
  mirvela.debug("loadBanner");
}

/** What every ad request says when the user doesn't want to be tracked. */
export const withoutTracking = (): { npa?: "1" } =>
  isIos && (mirvela.iosConsentStatus === 1 || mirvela.iosConsentStatus === 2) ? { npa: "1" } : {};

/** Whether the page on screen may have ads. */
export const allowsAds = (): boolean =>
  !neverShowsAds(mirvela.currentPageData.page) && mirvela.currentPageData.config.ads !== false;

export type Ads = typeof members;
Object.assign(mirvela, members);

const showOrHideBanner = (): void => (allowsAds() ? mirvela.showBanner() : mirvela.hideBanner());

mirvela.onGoBack.ads = showOrHideBanner;
mirvela.onLoadPage.ads = () => {
  if (allowsAds()) {
    mirvela.showDueInterstitial();
    mirvela.initAd();
  }
  showOrHideBanner();
};
