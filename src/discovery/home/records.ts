import type { UserRef } from "../../community/records";
import type { Ficha } from "../../titles/records";

export interface HighlightedItem {
  type: "episode_pending" | "movie_pending" | "affinity_recommendations" | "friends_recommendations";
  /** With the `episode` that is pending, or `by` the friend who recommends it. */
  ficha: Ficha & { by?: Pick<UserRef, "name"> };
}

export type PopularTab = "all" | "series" | "movie" | "documentary";
export type PopularTitles = Partial<Record<PopularTab, Ficha[]>>;

/** What the service has to say to everybody; title and text are markup. */
export interface SystemMessage {
  id: number | string;
  title: string;
  text: string;
  /** How often a device shows it at most. */
  times?: number;
  height?: number;
}

/** Which of the user's titles the TV section shows, and on which day. */
export interface TvChoice {
  typeMarked: string[];
  /** By `dayNumber`, or midnight would move it. */
  day: number;
}

export interface HomeData {
  /** The sections as they were drawn. */
  order: string;
  popularFichas: PopularTitles;
  /** What the user has chosen, what was last asked for, and what the cards on screen belong to. */
  tvFichas: { chosen: TvChoice; asked: TvChoice; shown: TvChoice };
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    highlighted_content: Get<"v1.2", None, HighlightedItem[]>;
    popular_fichas: Get<"v1", { limit: number }, PopularTitles>;
    system_messages: Get<"v1", None, { messages: SystemMessage[] }>;
  }
}
