import type { OfferFilter } from "../../src/filters/records.ts";
import type { SceneName } from "../pictures/scenes.ts";
import type { GenreKey } from "./genres.ts";

/** The codes by which lists are filtered. */
export const kinds = { series: 1, film: 2, documentary: 3 } as const;
export type Kind = (typeof kinds)[keyof typeof kinds];

export const statuses = {
  onAir: 1,
  newSeason: 2,
  ended: 3,
  cancelled: 4,
  premiere: 5,
  renewal: 6,
  pause: 7,
} as const;
export type Status = (typeof statuses)[keyof typeof statuses];

export type Quality = "sd" | "hd" | "4k";

/** One way to see a title on one site. */
export interface Offer {
  site: number;
  kind: OfferFilter;
  quality: Quality;
  hdr: boolean;
  /** In euros; 0 where nothing is paid for the single title. */
  price: number;
  /** Seconds since the epoch; 0 when the title stays. */
  expires: number;
}

/** When the seasons of a series come out. Dates are seconds since the epoch. */
export interface Run {
  status: Status;
  /** First episode of each season, in order; specials are not among them. */
  starts: number[];
  /** Episodes of each season. */
  episodes: number[];
  /** Days from one episode to the next; 0 when a season comes out at once. */
  rhythm: number;
  /** Episodes of the latest season that come before its mid-season break, when it has one. */
  beforeBreak?: number;
  specials: number;
}

/** A title as the catalogue keeps it. What is shown of it less often is made from its id when it is asked for. */
export interface Title {
  id: number;
  kind: Kind;
  name: string;
  /** First showing, in seconds since the epoch. */
  released: number;
  year: number;
  country: number;
  /** The first one sets the tone of name, poster and synopsis. */
  genreKeys: GenreKey[];
  /** Genres and topics by id. */
  genres: number[];
  /** Minutes, of one episode for a series. */
  duration: number;
  contentRating: string;
  rating: number;
  votes: number;
  popularity: number;
  inCinemas: boolean;
  offers: Offer[];
  run?: Run;
  /** The poster's drawing, where it isn't left to chance. */
  scene?: SceneName;
}
