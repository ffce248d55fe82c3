import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import type { AdSlot } from "../../shell/ads/adSlots";

/** A place for an ad, which takes no room until one has come. */
export const adSlot = (name: string): Markup =>
  html`<div class="webViewBanner webViewBanner--${name} webViewBannerSize--auto empty"><div></div></div>`;

/** Asks once for the ad of the current page's slot; one that is drawn anew, or that the ad service didn't take, asks again. */
export function openAdSlot(name: string, placement: string, format: AdSlot["format"], disableAds = false): void {
  const element = document.querySelector<HTMLElement>(`.mainPage .webViewBanner--${name} > :first-child`);
  if (!element || element.dataset.open) return;
  const slot = mirvela.admobid ? mirvela.admobid.webview[placement] : undefined;
  if (mirvela.webViewAddBanner({ element, slot, format, fullWidth: false }, disableAds)) element.dataset.open = "1";
}

/** Whether each title's last answer forbade ads; the screens of its seasons and episodes follow it. */
export const fichasDisableAds: Record<number, boolean> = {};

/** Lets the ad service know which page it is choosing for, now and whenever the user comes back to it. */
export function allowAds(index: number): void {
  mirvela.changePageDataRoot(index, ["config", "webViewUrl"], true);
  if (index === mirvela.currentPageData.index) mirvela.changeWebViewUrlToCurrent();
}
