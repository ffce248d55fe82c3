/** A video-on-demand site, in the user's own order of sites. */
export interface VodSite {
  id: number;
  name: string;
  /** Small logo. */
  image: string;
  /** Wide picture. */
  cover: string;
  /** The site tells which titles are about to leave it. */
  aboutToExpire: boolean;
  user: { hide: boolean; notifications: boolean };
}

/** A main genre, or a topic listed among them. */
export interface Genre {
  id: number;
  name: string;
  isTopic: boolean;
}

export interface Country {
  id: number;
  name: string;
  flag?: string;
}

export interface YearRange {
  min: number;
  max: number;
}

export interface TvChannel {
  id: number;
  name: string;
  image: string;
  userChannel: boolean;
}

export type OfferFilter = "free" | "ads" | "reg" | "sub" | "rent" | "buy" | "phy_buy";

/**
 * What a list of titles is filtered by, as it goes to the service. Values that come from a panel are texts, those written
 * by code may be numbers; an empty list, false and 0 mean "no restriction".
 */
export interface FilterRecord {
  fichaType: (string | number)[] | string | number;
  available: (string | number)[];
  withoutAvailable: (string | number)[];
  aboutToExpire: number | string | false;
  availableType: string[];
  availableQuality: string | false;
  availableVersion: string | false;
  availablePrice: number | string | false;
  country: (string | number)[];
  withoutCountry: (string | number)[];
  fromYear: number | string | false;
  toYear: number | string | false;
  fromDuration: number | string | false;
  toDuration: number | string | false;
  rating: number | string | false;
  contentRating: string[];
  order: string | number | false;
  inCinemas: number | string | false;
  onlyPending: number | string | false;
  onlyMarked: number | string | false;
  hideMarked: number | string | false;
  hideViewed: number | string | false;
  serieStatus: (string | number)[];
  genres: (string | number)[];
  withoutGenres: (string | number)[];
  /** What single pages add: `siteId`, `listId`, `limit`, `start` and others. */
  [own: string]: unknown;
}

/** A filter that the service suggests for the titles it just listed. */
export interface ShortcutChip {
  /** Code of the field, 1 to 15. */
  filter: number;
  value: string;
  name: string;
  /** The service applies it to the list already. */
  active: boolean;
  /** Added by the app: what bore on the chip in the filters that the service answered. */
  basis?: string;
}
