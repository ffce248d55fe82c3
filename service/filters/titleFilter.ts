/*
 * Decides which titles a filtered list contains. `readFilter` turns a request's fields into a
 * `TitleFilter` once, and `matches` then tests each title against it, in parts: score, the title
 * itself, its offers and the user's marks. All parts must agree. Unset fields are empty, 0 or
 * false and let everything through, which every test here has to respect.
 */
import type { TitleQuery } from "../../src/filters/endpoints.ts";
import type { Offer, Quality, Title } from "../catalogue/title.ts";
import { DAY } from "../server/clock.ts";
import type { Call } from "../server/endpoint.ts";
import type { Library } from "../users/library.ts";
import type { Score } from "../users/scores.ts";

/**
 * Stands in a list of sites for those that the user doesn't hide.
 */
const MINE = "my_sites";
/**
 * As an upper limit this means no limit at all, not 999.
 */
const NO_LIMIT = 999;

/** What a list of titles is restricted to; an empty list and 0 restrict nothing. */
export interface TitleFilter {
  kinds: number[];
  sites: number[];
  withoutSites: number[];
  /** Days until the title leaves a site. */
  expiresWithin: number;
  offerKinds: string[];
  /**
   * The lowest quality that will do, not the exact one.
   */
  quality: string;
  hdr: boolean;
  /**
   * The highest price that will do; 0 sets no limit, so it can't ask for free offers.
   */
  price: number;
  countries: number[];
  withoutCountries: number[];
  fromYear: number;
  toYear: number;
  fromDuration: number;
  toDuration: number;
  rating: number;
  contentRatings: string[];
  genres: number[];
  withoutGenres: number[];
  statuses: number[];
  inCinemas: boolean;
  onlyPending: boolean;
  onlyMarked: boolean;
  hideMarked: boolean;
  hideViewed: boolean;
}

/** Reads the filter fields of a request, as every list of titles gets them. */
export function readFilter(call: Call<keyof TitleQuery>, ownSites: number[]): TitleFilter {
  // Joins the ids given as numbers with the user's own sites when the list has `MINE`; a site
  // named both ways is in twice, which does no harm to `includes`.
  const sites = (name: keyof TitleQuery): number[] => [
    ...call.numbers(name),
    ...(call.list(name).includes(MINE) ? ownSites : []),
  ];
  // A kind of 0 is dropped, since a list holding only 0 would match no title instead of all.
  const kinds = call.numbers("fichaType").filter(Boolean);
  return {
    kinds,
    sites: sites("available"),
    withoutSites: sites("withoutAvailable"),
    expiresWithin: call.number("aboutToExpire"),
    offerKinds: call.list("availableType"),
    quality: call.text("availableQuality"),
    hdr: call.text("availableVersion") === "hdr",
    price: call.number("availablePrice"),
    countries: call.numbers("country"),
    withoutCountries: call.numbers("withoutCountry"),
    fromYear: call.number("fromYear"),
    toYear: call.number("toYear"),
    fromDuration: call.number("fromDuration"),
    toDuration: call.number("toDuration"),
    rating: call.number("rating"),
    contentRatings: call.list("contentRating"),
    genres: call.numbers("genres"),
    withoutGenres: call.numbers("withoutGenres"),
    statuses: call.numbers("serieStatus"),
    inCinemas: call.flag("inCinemas"),
    onlyPending: call.flag("onlyPending"),
    onlyMarked: call.flag("onlyMarked"),
    hideMarked: call.flag("hideMarked"),
    hideViewed: call.flag("hideViewed"),
  };
}

/** Whether a list shows a title with this score; `library` is what the asking user keeps, if there is one. */
export function matches(title: Title, { rating }: Score, filter: TitleFilter, now: number, library?: Library): boolean {
  // The rating is that of the score passed in, not the one on the title. An unset filter is 0, so
  // titles without a rating still pass.
  return (
    rating >= filter.rating &&
    matchesStory(title, filter) &&
    matchesOffers(title.offers, filter, now) &&
    matchesUser(title, filter, library)
  );
}

const isIn = <Item>(list: Item[], item: Item): boolean => !list.length || list.includes(item);
/**
 * From 90 to 999 accepts 200 and refuses 80; an upper limit of 0 is open as well.
 */
const isWithin = (value: number, from: number, to: number): boolean => value >= from && (!to || to === NO_LIMIT || value <= to);

function matchesStory(title: Title, filter: TitleFilter): boolean {
  // One shared genre is enough to be let in, and one is enough to be kept out, so exclusion wins
  // when both lists apply. Asking for a status leaves out titles without a `run`.
  return (
    isIn(filter.kinds, title.kind) &&
    (!filter.genres.length || filter.genres.some((genre) => title.genres.includes(genre))) &&
    !filter.withoutGenres.some((genre) => title.genres.includes(genre)) &&
    isIn(filter.countries, title.country) &&
    !filter.withoutCountries.includes(title.country) &&
    isWithin(title.year, filter.fromYear, filter.toYear) &&
    isWithin(title.duration, filter.fromDuration, filter.toDuration) &&
    isIn(filter.contentRatings, title.contentRating) &&
    (!filter.statuses.length || (title.run !== undefined && filter.statuses.includes(title.run.status))) &&
    (!filter.inCinemas || title.inCinemas)
  );
}

/**
 * From lowest to highest: the comparison of qualities relies on these positions.
 */
const grades: Quality[] = ["sd", "hd", "4k"];

/** One and the same offer has to satisfy everything that is asked of offers. */
function matchesOffers(offers: Offer[], filter: TitleFilter, now: number): boolean {
  // One offer on an excluded site rules the title out, even if it has offers elsewhere.
  if (filter.withoutSites.length && offers.some(({ site }) => filter.withoutSites.includes(site))) return false;
  const { sites, offerKinds, quality, hdr, price, expiresWithin } = filter;
  // Needed for titles without offers: `some` on an empty list is false and would drop them
  // although nothing was asked.
  if (!sites.length && !offerKinds.length && !quality && !hdr && !price && !expiresWithin) return true;
  // Without a quality `indexOf` gives -1, which every grade reaches; "hd" gives 1, so hd and 4k
  // pass. With `expiresWithin` at 7, an offer must end after now and at most seven days on.
  return offers.some(
    (offer) =>
      isIn(sites, offer.site) &&
      isIn<string>(offerKinds, offer.kind) &&
      grades.indexOf(offer.quality) >= grades.indexOf(quality as Quality) &&
      (!hdr || offer.hdr) &&
      (!price || offer.price <= price) &&
      (!expiresWithin || (offer.expires > now && offer.expires <= now + expiresWithin * DAY)),
  );
}

function matchesUser({ id }: Title, filter: TitleFilter, library?: Library): boolean {
  // Without a signed-in user the conditions on marks are ignored, so `onlyPending` then shows
  // everything rather than nothing.
  if (!library) return true;
  const mark = library.marks.get(id)?.mark;
  // The conditions add up: `onlyPending` with `hideMarked` leaves nothing, since a pending title
  // is a marked one.
  return (
    (!filter.onlyPending || mark === "pending") &&
    (!filter.onlyMarked || mark !== undefined) &&
    (!filter.hideMarked || mark === undefined) &&
    (!filter.hideViewed || mark !== "viewed")
  );
}
