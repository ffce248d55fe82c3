import { mirvela } from "../app/mirvela";

const members = {
  bannerHeight: 0,
  disableAdsInterstitial: false,
  showInterstitialStart: 0,
  initAd(): void {},
  loadBanner(_force = false): void {},
  showBanner(): void {},
  hideBanner(): void {},
  bannerSize(_fromResize = false): void {},
  /** What opening a page means for the ads: banner shown or hidden, perhaps an interstitial. */
  adsOnPageOpened(_page: string): void {},
};

export type Ads = typeof members;
Object.assign(mirvela, members);
