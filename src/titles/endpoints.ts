import type { Ficha, SiteAddresses } from "./records";

/** `episodeId` is 0 for the title itself. */
interface SiteVisit {
  siteId: number;
  fichaId: number;
  episodeId: number;
}

declare module "../app/api/endpoints" {
  interface Endpoints {
    mark_ficha: Put<"v1", { fichaId: number; mark: number; forceMark: number }>;
    /** `pending` is the title's next episode to see, 0 when the user is up to date. */
    mark_episode: Put<"v1.1", { episodeId: number; forceMark: number }, { pending: number }>;
    mark_episodes: Put<
      "v1.1",
      { forceMark: number } & ({ episodesId: number[] } | { episodesIdJson: string; disableBadgeNotifications: boolean }),
      { fichas: { id: number; pendingEpisode: number }[] }
    >;
    /** The title with the next episode that the user has to see; without `ficha` he is up to date. */
    ficha_pending_episode: Get<"v1", { fichaId: number }, { ficha?: Ficha }>;
    rating_ficha: Put<"v1.1", { fichaId: number; rating: number }>;
    rating_season: Put<"v1", { seasonId: number; rating: number }>;
    rating_episode: Put<"v1.1", { episodeId: number; rating: number }>;
    delete_rating_ficha: Put<"v1", { fichaId: number }>;
    delete_rating_season: Put<"v1", { seasonId: number }>;
    delete_rating_episode: Put<"v1", { episodeId: number }>;
    vod_url: Get<"v1", SiteVisit, SiteAddresses>;
    vod_hit: Put<"v1", SiteVisit>;
  }
}
