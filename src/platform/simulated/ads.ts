/*
 * Imitates ads with labelled boxes, and an ad host that turns page names into virtual addresses.
 * Banner and interstitial share one kind of unit: `load` only announces, `show` puts the box into
 * the page, and a click or an error event on the box removes it and tells the listeners.
 */
import type { AdFacility, AdUnit } from "../platform";
import { type Signal, signal } from "../signal";

type AdEvent = { height?: number } | undefined;

/** An ad service whose ads are plain boxes that say so. */
export function createAds(bottomInset: number): AdFacility {
  return {
    start: async () => {},
    requestTracking: async () => 3,
    banner: () => adUnit("simulatedAd simulatedAd--banner", bottomInset, { height: 50 }),
    configureBanner() {},
    interstitial: () => adUnit("simulatedAd simulatedAd--interstitial", 0),
    webView: adHost,
  };
}

const adHost: NonNullable<AdFacility["webView"]> = () => {
  // Read once when the host is made, so `restoreHref` returns here however often `replaceState`
  // has run.
  const original = location.href;
  // Fragments, so that loading the page again keeps the phone.
  const virtual = (address: string) => `#${address}`;
  return {
    addAd({ element }) {
      if (element instanceof HTMLElement) element.append(adBox("simulatedAd"));
    },
    setPage(name, parameters) {
      const query = new URLSearchParams(Object.entries(parameters).map(([key, value]) => [key, String(value)]));
      // "list" with { page: 2 } becomes "#list?page=2"; without parameters it is just "#list".
      return virtual(query.size ? `${name}?${query}` : name);
    },
    checkIntegration: async () => "The simulated ad host is connected",
    originalHref: () => original,
    restoreHref() {
      history.replaceState(history.state, "", original);
      return location.href;
    },
    replaceState: (address) => history.replaceState(history.state, "", virtual(address)),
  };
};

function adUnit(classes: string, bottom: number, size?: AdEvent): AdUnit {
  const events: Record<string, Signal<AdEvent>> = {};
  // Made on first use by either side, so an event fired before its listener exists waits for it.
  const event = (name: string) => (events[name] ??= signal<AdEvent>());
  const box = adBox(classes);
  box.style.bottom = `${bottom}px`;
  box.addEventListener("click", () => {
    box.remove();
    event("dismiss").fire(undefined);
  });
  // The service looks for the next ad from time to time.
  box.addEventListener("error", () => {
    box.remove();
    event("loadfail").fire(undefined);
  });
  return {
    on: (name, listener) => event(name).on(listener),
    load: async () => event("load").fire(size),
    // Appending the same box again only moves it, so a second `show` adds no second ad.
    show: async () => document.body.append(box),
    hide: async () => box.remove(),
  };
}

function adBox(classes: string): HTMLElement {
  const box = document.createElement("div");
  box.className = classes;
  box.textContent = "Anuncio";
  return box;
}
