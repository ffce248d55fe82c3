import type { Markup } from "../../app/templates/markup";
import type { Comment, UserRef } from "../../community/records";
import type { TvBroadcastDay } from "../../discovery/whatsOn/tv/records";
import type { PublicChatSummary } from "../../messaging/records";
import type { AvailabilityGroup, DateRecord, Episode, Ficha, Mark, Season } from "../../titles/records";
import type { CrewGroup } from "../crew/records";
import type { AirDate, Link } from "../info/records";

export interface Named {
  id: number;
  name: string;
}

/** The title's full record. */
export interface TitleInfo extends Omit<Ficha, "availableIn" | "user"> {
  url: string;
  urlShort: string;
  isDocumentary: boolean;
  /** How many there are. */
  seasons: number;
  episodes: number;
  /** Minutes; 0 when unknown. */
  duration: number;
  durationText: string;
  countryId: number;
  country: string;
  countryIso: string;
  countryFlag: string;
  contentRating: string;
  status: string;
  endStatus: string;
  genres: Named[];
  topics: Named[];
  /** Markup from the service. */
  sinopsis: string;
  /** Whole dollars; 0 when unknown. */
  budget: number;
  revenue: number;
  episodesSource: string;
  externalLinks: Link[];
  socialLinks: Link[];
  disableAds: boolean;
  /** Votes by score, from 1 to 10; a score may be missing. */
  ratingVotes: Record<number, number>;
  popularityPos: number;
  ratingPos: number;
  /** How many reviews it has. */
  comments: number;
  featuredComments: Comment[];
  chat: PublicChatSummary;
  /** How many users have given it each mark, and how many lists hold it. */
  stats: Record<Mark | "lists", number>;
  inCinemas: boolean;
  inCinemasNow: boolean;
  inCinemasDate?: DateRecord;
  inCinemasCover: string;
  /** How many editions on disc there are. */
  dvd: number;
  crew: CrewGroup[];
  airDates: AirDate[];
}

export interface TitleUser {
  marked?: Mark | "";
  rating?: number;
  /** The next episode to watch; 0 when there is none. */
  pendingEpisode: number;
  note?: { htmlText: string; markdownText: string };
}

/** A season with its whole episodes. */
export type TitleSeason = Omit<Season, "episodes"> & { episodes: Episode[] };

/** What somebody thinks of the title. */
export interface TitleFriend extends UserRef {
  rating?: number;
  marked?: Mark | "";
  /** The id of his review. */
  comment?: number;
}

/** The title's place in the ranking of one day; 1 is the most popular. */
export interface Popularity {
  position: number;
  date: { text: string };
}

export interface TitleDetail {
  info: TitleInfo;
  user: TitleUser;
  availableIn: AvailabilityGroup[];
  seasons: TitleSeason[];
  tvBroadcasts: TvBroadcastDay[];
  friends: { total: number; status: TitleFriend[] };
  popularity: Popularity[];
}

/**
 * What a title's page keeps. Until its answer has come it knows its id, name, pictures and `isSerie` from the cache;
 * every answer then writes all of `info` and the rest.
 */
export interface TitleScreenData extends Omit<TitleInfo, "seasons"> {
  /** When, by `performance.now()`, the page last asked for its answer. */
  asked: number;
  fichaId: number;
  pendingEpisode: number;
  seasons: TitleSeason[];
  popularity: Popularity[];
  /** Stands for the newest answer; an older one that is still being drawn stops. */
  drawing: symbol;
  /** The private note, as clean markup and as it was written. */
  userNote: Markup;
  userNoteMarkdown: string;
}
