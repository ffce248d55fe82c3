import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import type { AdSlot } from "../../shell/ads/adSlots";
import { openAd } from "../../shell/ads/openAd";

/** A place for an ad, which takes no room until one has come. */
export const adSlot = (name: string): Markup =>
  html`<div class="webViewBanner webViewBanner--${name} webViewBannerSize--auto empty"><div></div></div>`;

/** Opens a slot of the current page. */
export function openAdSlot(name: string, placement: string, format: AdSlot["format"], disableAds = false): void {
  openAd(document.querySelector(`.mainPage .webViewBanner--${name}`), placement, format, disableAds);
}

/** Whether each title's last answer forbade ads; the screens of its seasons and episodes follow it. */
export const fichasDisableAds: Record<number, boolean> = {};

/** Lets the ad service know which page it is choosing for, now and whenever the user comes back to it. */
export function allowAds(index: number): void {
  mirvela.changePageDataRoot(index, ["config", "webViewUrl"], true);
  if (index === mirvela.currentPageData.index) mirvela.changeWebViewUrlToCurrent();
}
