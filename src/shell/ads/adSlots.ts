import { mirvela } from "../../app/mirvela";
import type { Parameters } from "../../app/types";
import { isAndroid, platform } from "../../platform";
import type { AdFacility } from "../../platform/platform";
import { settings } from "../../settings";
import { neverShowsAds } from "./adRules";
import { withoutTracking } from "./ads";
import "./adSlots.css";

/** A place for an ad inside a page. */
export interface AdSlot {
  element?: Element | null;
  /** The placement's id, from `admobid.webview`. */
  slot?: string;
  format: "horizontal" | "rectangle, horizontal";
  fullWidth: false;
}

type AdHost = ReturnType<NonNullable<AdFacility["webView"]>>;

let defaultAddress: ReturnType<typeof setTimeout> | undefined;

const members = {
  /** What fills the slots; false until it is there. */
  webViewAd: false as AdHost | false,
  loadWebViewBannerStart: false,
  webViewResizeObserver: undefined as ResizeObserver | undefined,
  /** The ad host's virtual address; the page engine uses it for the browser's own history entries. */
  currentHref: globalThis.location?.href ?? "",

  loadWebViewBanner(page?: string): void {
    if (!mirvela.admobid || mirvela.adType !== 0 || mirvela.loadWebViewBannerStart) return;
    if (!platform.ads?.webView || neverShowsAds(page ?? mirvela.currentPageData.page)) return;
    mirvela.loadWebViewBannerStart = true;
    mirvela.webViewAd = platform.ads.webView({ script: settings.adScript, client: settings.adClient, ...withoutTracking() });
    if (mirvela.currentPageData.config.webViewUrl) mirvela.changeWebViewUrlToCurrent();
  },

  /** Hands a slot to the host; false when the screen should try again later. */
  webViewAddBanner(slot: AdSlot, skip = false): boolean {
    if (slot.element) watchSize(slot.element);
    if (!mirvela.webViewAd || skip) return skip || !isAndroid;
    mirvela.webViewAd.addAd({ ...slot });
    return true;
  },

  /** A slot without an ad takes no room. */
  webViewResizeObserverSize(element: Element, height = 0): void {
    const slot = element.closest<HTMLElement>(".webViewBanner");
    slot?.classList.toggle("empty", height === 0);
  },

  /** Ads are chosen by the page that the user sees, of which the host knows only this address. */
  changeWebViewUrl(page: string, parameters: Parameters | false = {}): void {
    if (!mirvela.webViewAd) return;
    clearTimeout(defaultAddress);
    const given = Object.entries(parameters || {}).filter(([, value]) => value !== false && value !== null);
    const name = /\.[a-z\d]+$/i.test(page) ? page : `${page}.html`;
    mirvela.currentHref = mirvela.webViewAd.setPage(name, Object.fromEntries(given));
  },

  changeWebViewUrlToCurrent(): void {
    const { page, parameters } = mirvela.currentPageData;
    mirvela.changeWebViewUrl(page || "", parameters);
  },

  setDefaultWebViewUrlAfterWhile(): void {
    clearTimeout(defaultAddress);
    defaultAddress = setTimeout(() => mirvela.changeWebViewUrl("explore"), 2000);
  },
};

function watchSize(element: Element): void {
  mirvela.webViewResizeObserver ??= new ResizeObserver(reportSizes);
  mirvela.webViewResizeObserver.observe(element);
  const index = element.closest<HTMLElement>(".page")?.dataset.pageIndex;
  if (index) mirvela.cleanUpWithPage(Number(index), () => mirvela.webViewResizeObserver?.unobserve(element));
}

function reportSizes(entries: ResizeObserverEntry[]): void {
  for (const { target, contentRect } of entries) mirvela.webViewResizeObserverSize(target, contentRect.height);
}

export type AdSlots = typeof members;
Object.assign(mirvela, members);
