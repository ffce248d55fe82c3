import type { DateRecord, Ficha } from "../../../titles/records";

/** A title that comes out; for episodes with a short label of them, and their names. */
export type ReleasedTitle = Ficha & { episodeComment?: string; episodes?: { name: string }[] };

export interface Release {
  type: number | string;
  typeText: string;
  country: number | string;
  countryText: string;
  lang: number | string;
  langText: string;
  ficha: ReleasedTitle;
}

export interface ReleaseDay {
  /** Of the month. */
  day: number;
  releases: Release[];
  /** Not in the calendar. */
  date?: Pick<DateRecord, "text" | "nowDiff" | "reached">;
}

/** A day's titles of one kind of release, country and language. */
export interface ReleaseGroup extends Pick<Release, "typeText" | "countryText" | "langText"> {
  fichas: ReleasedTitle[];
}

export interface ReleaseFilters {
  onlyMine: number | boolean;
  fichaType: (number | string)[];
  typeMarked: string[];
}

export interface Releases {
  days: ReleaseDay[];
  userSettings: ReleaseFilters;
}

export interface Month {
  /** From 1 to 12. */
  month: number;
  year: number;
}

/** Where a list of days goes on to each side, if it does. */
export type DayCursors = Record<"prev" | "next", { have: boolean; value: number | string }>;

export type FeedPage = "calendar" | "coming_soon";
