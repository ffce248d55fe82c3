/** What the user thinks of a title; the empty text is "no mark". */
export type Mark = "following" | "pending" | "favorite" | "viewed" | "abandoned";

/** A moment as the service tells it, already written out for the reader. */
export interface DateRecord {
  /** Seconds since the epoch; 0 when only the text is known. */
  unix: number;
  text: string;
  longText?: string;
  /** Hour of the day, empty when the day is all that is known. */
  hour?: string;
  /** How far away it is, in words. */
  nowDiff?: string;
  /** True once it has passed. */
  reached?: boolean;
}

/** A site that offers a title, as lists carry it. */
export interface Availability {
  id: number;
  name: string;
  price: string;
  image: string;
  user: { hide: boolean };
  notYetAvailable?: boolean;
}

/** A title as lists carry it. Fields that an answer leaves out keep what the cache knows. */
export interface Ficha {
  id: number;
  isFolder?: false;
  title: string;
  originalTitle?: string;
  poster: string;
  cover?: string;
  /** Six hex digits without "#". */
  posterColor?: string;
  /** Everybody's average from 0 to 10, not rounded; 0 without votes. */
  rating: number;
  votes: number;
  isSerie: boolean;
  type?: string;
  year: number;
  url?: string;
  /** Latest episode already released; 0 when none. */
  lastAvailableEpisode?: number;
  /** Released episodes of the numbered seasons. */
  availableEpisodes?: number;
  availableIn?: Availability[];
  comment?: string;
  commentImage?: string;
  episode?: Episode;
  /** Lists of titles tell no more than its number. */
  season?: Season | number;
  user?: FichaUser;
}

export interface FichaUser {
  marked?: Mark | "";
  /** 0 without a score. */
  rating?: number;
  viewedAvailableEpisodes?: number;
}

/** A title of a list or a tab, with the id of the user who has added it. */
export type AddedFicha = Ficha & { by: number };

/** Several titles shown as one card. */
export interface Folder {
  isFolder: true;
  id: number;
  title: string;
  fichas: Ficha[];
}

export interface Episode {
  id: number;
  fichaId?: number;
  season: number;
  episode: number;
  /** The number as shown; double episodes have two. */
  episodeText: string;
  name: string;
  date?: DateRecord;
  rating: number;
  votes: number;
  availableIn?: Availability[];
  user?: EpisodeUser;
  prevEpisode?: number;
  nextEpisode?: number;
}

export interface EpisodeUser {
  viewed?: boolean;
  rating?: number;
  marked?: string;
  pending?: boolean;
}

/** What a season keeps of its episodes. */
export interface EpisodeEntry {
  id: number;
  episode: number;
  user: { viewed: boolean };
}

export interface Season {
  id: number;
  fichaId?: number;
  /** 0 is the specials season. */
  season: number;
  name: string;
  image?: string;
  year?: number;
  rating: number;
  votes: number;
  episodes: EpisodeEntry[];
  availableIn?: Availability[];
  user?: { rating?: number; viewed?: boolean };
  prevSeason?: number;
  nextSeason?: number;
}

/** Kinds of offer as the detail screens name them; lists are filtered by `OfferFilter` of the filters. */
export type OfferKind = "empty" | "sub" | "free" | "rent" | "buy" | "phy_buy" | "reg";

export interface OfferPrice {
  /** How many episodes this price covers; absent when it is all of them. */
  episodes?: number;
  quality: string;
  qualityColor?: string;
  price: string;
}

export interface OfferType {
  id: OfferKind;
  nameMin: string;
  episodes?: number;
  prices: OfferPrice[];
}

/** A site that offers a title, as the detail screens show it. */
export interface AvailabilitySite {
  id: number;
  name: string;
  cover: string;
  url: string;
  urlAndroid: string;
  urlIos: string;
  urls?: { url: string; title: string }[];
  user: { hide: boolean };
  version?: string;
  presale?: boolean;
  notYetAvailable?: boolean;
  notYetAvailableDate?: DateRecord;
  expirationDate?: DateRecord;
  types: OfferType[];
}

export interface AvailabilityGroup {
  id: number;
  name: string;
  sites: AvailabilitySite[];
}

/** What `vod_url` answers: where a site shows a title, on each platform. */
export interface SiteAddresses {
  url: string;
  urlAndroid: string;
  urlIos: string;
}

/** Why a score was refused: the title is not out yet. */
export interface NotReleased {
  date?: DateRecord;
  year?: number;
  episode?: Pick<Episode, "id" | "season" | "episodeText">;
}
