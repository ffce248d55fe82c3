import { mirvela } from "../../app/mirvela";
import type { AdSlot } from "./adSlots";

/** Asks once for the ad of a `.webViewBanner`; one that is drawn anew, or that the ad service didn't take, asks again. */
export function openAd(
  banner: Element | null | undefined,
  placement: string,
  format: AdSlot["format"],
  disableAds = false,
): void {
  const element = banner?.querySelector<HTMLElement>(":scope > :first-child");
  if (!element || element.dataset.open) return;
  const slot = mirvela.admobid ? mirvela.admobid.webview[placement] : undefined;
  if (mirvela.webViewAddBanner({ element, slot, format, fullWidth: false }, disableAds)) element.dataset.open = "1";
}
