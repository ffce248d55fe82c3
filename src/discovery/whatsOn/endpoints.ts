/*
 * Types the requests behind the pages for television, releases, trailers and on-demand sites by
 * adding them to the app's `Endpoints` interface. Each entry ties a name to its version,
 * parameters and result, so a question such as `feed_ukfp` in `feeds.ts` is checked against it. It
 * holds types alone and leaves nothing behind at run time.
 */
import type { FilteredTitles, TitleQuery } from "../../filters/endpoints";
import type { DayCursors, FeedPage, Month, ReleaseFilters, Releases } from "./releases/records";
import type { Trailer } from "./trailers/records";
import type { TvCursor, TvFilters, TvWindow, UpcomingBroadcasts } from "./tv/records";

/** Ids, each with a number. */
type ById = Record<number, number>;

export interface SiteTitles extends FilteredTitles {
  name: string;
  /** The site's page on the service's web site; may be empty. */
  url: string;
  /** Its titles can be ordered by when they leave it. */
  orderAboutToExpire: boolean;
  stats: { movies: number; series: number };
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    tv_broadcasts: Get<"v1.1", Partial<TvFilters> & { more?: boolean; next?: TvCursor; prev?: TvCursor }, TvWindow>;
    upcoming_tv_broadcasts: Get<"v1.1", { save?: number; typeMarked?: string[]; daysToAdd?: number }, UpcomingBroadcasts>;
    calendar: Get<"v1.2", Month & Partial<ReleaseFilters>, Releases>;
    /**
     * Month, year and filters may be left out here, unlike for `calendar`, but both `prev` and
     * `next` have to be given. The pagination of the answer is typed apart from `Releases`.
     */
    coming_soon: Get<
      "v1",
      Partial<Month & ReleaseFilters> & Record<keyof DayCursors, number | string>,
      Releases,
      { answer: { pagination: DayCursors } }
    >;
    feed_ukfp: Get<"v1", { page: FeedPage }, { ukfp: string }>;
    trailers: Get<"v1.1", TitleQuery & { sites: string[]; trailerLang?: number | string; justOnce?: number }, Trailer[]>;
    ficha_trailers: Get<"v1.1", { fichaId: number | string; sites: string[] }, Trailer[]>;
    vod: Get<"v1", TitleQuery & { siteId: number | string; id?: number | string }, SiteTitles>;
    user_vod_sites: Put<"v1", { hidden: ById; notifications: ById; order: ById }>;
    user_channels: Put<"v1", { channels: ById }>;
  }
}
