import type { PersonRef } from "../community/people";
import type { UserRef } from "../community/records";
import type { Ficha } from "../titles/records";

export type Kind = "series" | "movies";
/** What a section or a story is limited to; false is everything. */
export type Only = Kind | false;
export type Scoped<Value> = Record<Kind | "all", Value>;

export interface StatsFilters {
  userId: number;
  all?: boolean;
  /** Without one, and without `all`, the service chooses. */
  year?: number | false;
}

export interface Period {
  /** 0 for all time. */
  year: number;
  /** 0 unless the period spans several years. */
  yearEnd: number;
  currentYear: number;
}

export interface Resume {
  /** Plays: episodes, films or both. */
  count: number;
  hours: number;
  ratings: number;
  reviews: number;
  countries: number;
  lists: number;
}

export interface Plays {
  movies: number;
  episodes: number;
}

export interface StatsDay extends Plays {
  /** The day's number and the first three letters of its month. */
  day: string;
  dayLong: string;
  reached: boolean;
}

export interface StatsWeek extends Plays {
  week: string;
  days: string;
}

export interface SpreadRow {
  rating: number;
  count: number;
  percent: number;
}

export interface RatedTitle {
  ficha: Ficha;
  /** The member's own. */
  rating: number;
}

export interface WatchedSeries {
  ficha: Ficha;
  hours: number;
  /** In minutes. */
  time: number;
  text: string;
  /** Episodes. */
  count: number;
}

export type OfMonth<Entry> = Omit<Entry, "ficha"> & { month: string; ficha?: Ficha };

/** How many of the member's titles have a genre, a topic, a country or a person, and what he thinks of them. */
export interface Tally extends Record<Kind, number> {
  name: string;
  count: number;
  percent: number;
  rating: number;
  votes: number;
}

export interface Ranking<Entry = Tally> {
  mostWatched: Scoped<Entry[]>;
  bestRating: Scoped<Entry[]>;
}

export type StatsPerson = Omit<Tally, "percent"> & PersonRef;

export interface StatsCountry extends Record<Kind, number> {
  iso: string;
  name: string;
  count: number;
  rating: Scoped<number>;
}

export interface ReleaseYear {
  year: number;
  count: number;
  rating: number;
}

export interface Play {
  ficha?: Ficha;
  dayLong: string;
  episode?: { season: number; episodeText: string };
}

export interface Curiosities {
  first?: Play;
  last?: Play;
  /** Their `rating` is the member's own. */
  lowest?: Ficha;
  highest?: Ficha;
}

/** A member's viewing record for one period. What only the other layout shows is empty. */
export interface YearStats extends Period, UserRef {
  singleYear: boolean;
  years: number[];
  resume: Scoped<Resume>;
  dayGraph: { firstWeekDay: number; days: StatsDay[] };
  weekGraph: StatsWeek[];
  ratingsAvg: Scoped<{ rating: number; count: number }>;
  /** The three lists have the same rows, as have those of `fichaYears`. */
  ratingsSpread: Scoped<SpreadRow[]>;
  bestRating: Scoped<RatedTitle[]>;
  bestRatingYear: Scoped<RatedTitle[]>;
  bestRatingByMonth: Scoped<OfMonth<RatedTitle>[]>;
  genres: Ranking;
  topics: Ranking;
  countries: Ranking & { all: StatsCountry[] };
  fichaYears: Scoped<ReleaseYear[]>;
  mostWatchedSeries: WatchedSeries[];
  mostWatchedSeriesByMonth: OfMonth<WatchedSeries>[];
  curiosities: Scoped<Curiosities>;
  cast: Ranking<StatsPerson>;
  directors: Ranking<StatsPerson>;
}

/** The world's outlines, by ISO code, in a drawing of its own size. */
export interface WorldMap {
  width: number;
  height: number;
  countries: Record<string, string>;
  countriesNames: Record<string, string>;
}
