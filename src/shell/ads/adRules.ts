export const adKinds = ["Banner integrado", "Banner inferior", "Intersticiales"] as const;

/** 0: slots inside pages, 1: a banner at the bottom, 2: full screen between pages. */
export type AdKind = 0 | 1 | 2;

const pagesWithoutAds = new Set(["login", "register", "onboarding", "onboarding_search"]);

export const neverShowsAds = (page: string | false): boolean => page !== false && pagesWithoutAds.has(page);

/** The height to keep free for the banner; without a plausible report, what such a window usually gets. */
export function heightForBanner(reported: number | false, windowHeight: number): number {
  if (reported && reported < 250) return reported + 1;
  if (windowHeight > 720) return 91;
  return windowHeight > 400 ? 51 : 33;
}

export interface AdIdentifiers {
  banner: string;
  interstitial: string;
  /** Placements inside pages, by name. */
  webview: Record<string, string>;
}

export function readIdentifiers(setting: string): AdIdentifiers {
  return { banner: "", interstitial: "", webview: {}, ...JSON.parse(setting) };
}
