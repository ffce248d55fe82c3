export interface SeriesEpisodes {
  id: number;
  title: string;
  poster: string;
  posterColor: string;
  /** 0 while nothing of it is out. */
  lastAvailableEpisode: number;
  /** In order; season 0 holds the extras. */
  seasons: { season: number; episodes: ShortEpisode[] }[];
}

export interface ShortEpisode {
  id: number;
  season: number;
  episodeText: string;
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    fichas_episodes: Get<"v1", { fichas: number[] }, SeriesEpisodes[]>;
    /** `fichas` gives each title's id the code of its mark. */
    mark_fichas: Put<"v1", { fichas: Record<number, number>; forceMark: 1; disableBadgeNotifications: 1 }>;
    onboarding: Put<"v1">;
  }
}
