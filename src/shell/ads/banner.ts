import { mirvela } from "../../app/mirvela";
import { isIos, platform } from "../../platform";
import type { AdUnit } from "../../platform/platform";
import { floatTab } from "../../titles/floatingTabs/floatTab";
import { heightForBanner } from "./adRules";
import { allowsAds, withoutTracking } from "./ads";
import "./banner.css";

/** The banner at the bottom of the screen, and the room that the rest of the app leaves for it. */
const members = {
  admobBanner: false as AdUnit | false,
  loadBannerStart: false,
  loadedBanner: false,
  bannerIsShown: false,
  /** As the ad service last reported it. */
  loadBannerHeight: false as number | false,
  /** What the layout keeps free; 0 without a banner. */
  bannerHeight: 0,
  prevBannerHeight: 0,

  loadBanner(force = false): void {
    const { admobid, adType, safeArea } = mirvela;
    if (adType !== 1 || !mirvela.initAdEvents || !platform.ads?.banner || !admobid) return;
    if (mirvela.loadBannerStart && !force) return;
    mirvela.loadBannerStart = true;
    mirvela.hideBanner();
    const banner = platform.ads.banner({
      id: admobid.banner,
      position: "bottom",
      isTesting: false,
      autoShow: false,
      offset: safeArea.bottom * (isIos ? 1 : devicePixelRatio),
      ...(isIos && { size: "anchored" }),
      ...withoutTracking(),
    });
    mirvela.admobBanner = banner;
    mirvela.loadedBanner = false;
    banner.on("loadfail", () => {
      // Also one that was shown and only looked for its next ad.
      mirvela.loadedBanner = false;
      mirvela.hideBanner();
    });
    banner.on("load", (event) => {
      mirvela.loadedBanner = true;
      mirvela.showBanner();
      if (event?.height) useReportedHeight(event.height);
    });
    banner.on("size", (event) => useReportedHeight(event?.height || false));
    banner.load().catch(console.error);
  },

  reloadBanner(): void {
    mirvela.loadBanner(true);
  },

  showBanner(): void {
    const { admobBanner, loadedBanner } = mirvela;
    if (!admobBanner || !loadedBanner || !allowsAds()) return;
    if (!mirvela.bannerIsShown) admobBanner.show().catch(console.error);
    mirvela.bannerIsShown = true;
    setTimeout(() => mirvela.bannerSize(), 100);
  },

  hideBanner(): void {
    if (mirvela.admobBanner && mirvela.bannerIsShown) mirvela.admobBanner.hide().catch(console.error);
    mirvela.bannerIsShown = false;
    mirvela.bannerSize();
  },

  /** No page shows it again until it is loaded anew. */
  hideBannerForever(): void {
    mirvela.hideBanner();
    mirvela.admobBanner = false;
  },

  /** Works out the room for the banner and lets the layout follow. */
  bannerSize(fromResize = false): void {
    const isThere = mirvela.bannerIsShown && mirvela.loadedBanner;
    const height = isThere ? heightForBanner(mirvela.loadBannerHeight, innerHeight) : 0;
    if (height === mirvela.prevBannerHeight) return;
    mirvela.prevBannerHeight = height;
    mirvela.bannerHeight = height;
    mirvela.context.banner = { height };
    if (!mirvela.generateCssVarsSimulateA) mirvela.generateCssVars();
    floatTab.resize(false, !fromResize);
  },
};

function useReportedHeight(height: number | false): void {
  mirvela.loadBannerHeight = height;
  mirvela.bannerSize();
}

export type Banner = typeof members;
Object.assign(mirvela, members);
