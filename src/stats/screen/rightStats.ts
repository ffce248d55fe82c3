/*
 * Builds the rule that turns the answer about a member into YearStats, which the sections then
 * read without checking for gaps. Small rules for numbers, titles and tallies are put together
 * into records, lists and rankings, and most of them are repeated for everything, series and
 * movies. The rules are made once, on import, and hold no state.
 */
import { listOf, optional, type Rule, recordOf, toFlag, toNumber, toText } from "../../app/api/door";
import type { Ficha } from "../../titles/records";
import { rightFicha } from "../../titles/rightRecords";
import type { Curiosities, Play, Ranking, Scoped, StatsCountry, StatsPerson, Tally, YearStats } from "../records";

const scoped = <Value>(rule: Rule<Value>): Rule<Scoped<Value>> =>
  recordOf<Scoped<Value>>({ all: rule, series: rule, movies: rule });

/**
 * For spreading into a record: numbers("movies", "episodes") gives { movies: toNumber, episodes:
 * toNumber }.
 */
const numbers = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, toNumber])) as Record<Name, Rule<number>>;

const title: Rule<Ficha | undefined> = (value) => {
  const ficha = optional(rightFicha)(value);
  // A title whose id is 0 or absent counts as no title, which is what titled filters on.
  return ficha?.id ? ficha : undefined;
};

/** A ranking has no place for an entry without a title. */
const titled =
  <Entry extends { ficha: Ficha }>(rule: Rule<Entry>): Rule<Entry[]> =>
  (value) =>
    listOf(rule)(value).filter(({ ficha }) => ficha);

const plays = numbers("movies", "episodes");
/**
 * Used with titled for the rankings, which drop an entry without a title, and without it for the
 * months, where such an entry keeps its place.
 */
const rated = { ficha: title, rating: toNumber };
const watched = { ficha: title, text: toText, ...numbers("hours", "time", "count") };
/**
 * Has no percent, because people don't carry one; shares adds it for genres, topics and countries.
 */
const tally = { name: toText, ...numbers("count", "series", "movies", "rating", "votes") };
const play = optional(recordOf<Play>({ ficha: title, dayLong: toText, episode: optional(recordOf({})) }));

const ranking = <Entry>(rule: Rule<Entry>) => ({ mostWatched: scoped(listOf(rule)), bestRating: scoped(listOf(rule)) });
const shares = ranking(recordOf<Tally>({ ...tally, percent: toNumber }));
const persons = recordOf<Ranking<StatsPerson>>(ranking(recordOf<StatsPerson>({ ...tally, id: toNumber, image: toText })));
/**
 * The rating is one number for each scope here, so this can't be built on tally.
 */
const country = recordOf<StatsCountry>({ name: toText, ...numbers("movies", "series"), rating: scoped(toNumber) });

/** The door for statistics: whatever a member lacks comes out as 0 or as an empty list. */
export const rightStats = recordOf<YearStats>({
  ...numbers("id", "year", "yearEnd", "currentYear"),
  name: toText,
  avatar: toText,
  singleYear: toFlag,
  years: listOf(toNumber),
  resume: scoped(recordOf(numbers("count", "hours", "ratings", "reviews", "countries", "lists"))),
  dayGraph: recordOf({
    // Anything that comes out as 0 becomes 1, so a reader never meets 0 as the first day.
    firstWeekDay: (value) => toNumber(value) || 1,
    days: listOf(recordOf({ ...plays, day: toText, dayLong: toText, reached: toFlag })),
  }),
  weekGraph: listOf(recordOf({ ...plays, week: toText, days: toText })),
  ratingsAvg: scoped(recordOf(numbers("rating", "count"))),
  ratingsSpread: scoped(listOf(recordOf(numbers("rating", "count", "percent")))),
  bestRating: scoped(titled(recordOf(rated))),
  bestRatingYear: scoped(titled(recordOf(rated))),
  bestRatingByMonth: scoped(listOf(recordOf({ ...rated, month: toText }))),
  genres: recordOf(shares),
  topics: recordOf(shares),
  countries: recordOf({ ...shares, all: listOf(country) }),
  fichaYears: scoped(listOf(recordOf(numbers("year", "count", "rating")))),
  mostWatchedSeries: titled(recordOf(watched)),
  mostWatchedSeriesByMonth: listOf(recordOf({ ...watched, month: toText })),
  curiosities: scoped(recordOf<Curiosities>({ first: play, last: play, lowest: title, highest: title })),
  cast: persons,
  directors: persons,
});
