/*
 * Turns a member's library into dated plays and narrows them to a period, together with the scores
 * that count in it. `playsOf` comes first, `viewingIn` picks a year from its result, and `byKind`
 * splits that into series and films. The small helpers for grouping and figures serve the other
 * statistics, and they give 0 rather than NaN for empty input.
 */
import type { Kind, Scoped } from "../../src/stats/records.ts";
import type { EpisodeData } from "../catalogue/seasons.ts";
import { kinds, type Title } from "../catalogue/title.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";

/** A film or an episode that a member has seen. */
export interface Play {
  title: Title;
  episode?: EpisodeData;
  time: number;
}

/** What a member saw and rated in one period. */
export interface Viewing {
  /** The earliest first. */
  plays: Play[];
  /** Those that were played or rated. */
  titles: Title[];
  /** The best first. */
  scores: Map<Title, number>;
}

export const kindOf = ({ kind }: Title): Kind => (kind === kinds.series ? "series" : "movies");

export const yearOf = (time: number): number => new Date(time * 1000).getFullYear();

/** A film was seen when it was marked so, but not before it came out. */
export function playsOf({ library }: User, { catalogue, clock }: State): Play[] {
  const plays: Play[] = [];
  for (const [id, { mark, time }] of library.marks) {
    const title = catalogue.title(id)!;
    // A mark on a series makes no play; series count through their viewed episodes.
    if (kindOf(title) === "movies" && (mark === "viewed" || mark === "favorite"))
      plays.push({ title, time: Math.max(time, title.released) });
  }
  for (const [id, time] of library.viewedEpisodes) {
    const episode = catalogue.episode(id)!;
    plays.push({ title: catalogue.title(episode.titleId)!, episode, time });
  }
  // A film marked before its release has its play at the release date, which may still lie ahead;
  // such plays are left out until the clock gets there.
  return plays.filter(({ time }) => time <= clock.now()).sort((one, other) => one.time - other.time);
}

/** Scores have no date: one counts whenever its title was played, or else in the year of its mark, or in this one. */
export function viewingIn(year: number, all: Play[], { library }: User, { catalogue, clock }: State): Viewing {
  const plays = all.filter(({ time }) => !year || yearOf(time) === year);
  const played = new Set(plays.map(({ title }) => title));
  const everPlayed = new Set(all.map(({ title }) => title));
  // A rated title played only in 2023 counts in 2023 and not in 2024, whatever the year of its
  // mark. The mark decides only for titles that were never played.
  const counts = (title: Title) =>
    everPlayed.has(title) ? played.has(title) : !year || yearOf(library.marks.get(title.id)?.time ?? clock.now()) === year;
  // Equal scores are ordered by popularity. The map made from this list keeps its order, on which
  // the best and worst ratings depend.
  const scores = [...library.titleScores]
    .map(([id, score]): [Title, number] => [catalogue.title(id)!, score])
    .filter(([title]) => counts(title))
    .sort(([one, its], [other, theirs]) => theirs - its || other.popularity - one.popularity);
  return { plays, titles: [...new Set([...played, ...scores.map(([title]) => title)])], scores: new Map(scores) };
}

function narrowed({ plays, titles, scores }: Viewing, keep: (title: Title) => boolean): Viewing {
  return {
    plays: plays.filter(({ title }) => keep(title)),
    titles: titles.filter(keep),
    scores: new Map([...scores].filter(([title]) => keep(title))),
  };
}

export const byKind = (all: Viewing): Scoped<Viewing> => ({
  all,
  series: narrowed(all, (title) => kindOf(title) === "series"),
  movies: narrowed(all, (title) => kindOf(title) === "movies"),
});

/**
 * `make` gets no kind for the whole, which tells it not to restrict anything.
 */
export const each = <From, To>({ all, series, movies }: Scoped<From>, make: (from: From, kind?: Kind) => To): Scoped<To> => ({
  all: make(all),
  series: make(series, "series"),
  movies: make(movies, "movies"),
});

/**
 * An item joins the group of each of its keys, or none if it has no keys. Groups stand in the
 * order in which their keys first appear.
 */
export function groupBy<Item, Key>(items: Item[], keys: (item: Item) => Key[]): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    for (const key of keys(item)) {
      if (!groups.has(key)) groups.set(key, []);
      groups.get(key)!.push(item);
    }
  }
  return groups;
}

/**
 * Each episode counts with the duration of its series' title.
 */
export const minutesOf = (plays: Play[]): number => plays.reduce((sum, { title }) => sum + title.duration, 0);

export const mean = (values: number[]): number => values.reduce((sum, value) => sum + value, 0) / values.length || 0;

/**
 * Rounded to one decimal: 1 of 3 gives 333 thousandths, so 33.3. Nothing out of nothing is NaN,
 * which becomes 0.
 */
export const percentOf = (part: number, whole: number): number => Math.round((1000 * part) / whole) / 10 || 0;
