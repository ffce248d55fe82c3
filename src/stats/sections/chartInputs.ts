/*
 * Turns a member's figures into what the day, column, row and map charts draw: lengths from 0 to
 * 1, colours and tooltips. Functions that scale by a maximum first find the largest value over the
 * entries they get, then divide by it or pass it to the logarithm, so lengths compare within one
 * chart and not between charts. With `only` set, a chart has that kind's figures and colour; with
 * it false, both kinds are counted and shown. Tooltip wording comes from `texts`, colours from
 * `colors`, and nothing here changes the records passed in.
 */
import { type Bar, type Column, log } from "../charts/columnGeometry";
import type { DayInput } from "../charts/dayGeometry";
import type { MapInput } from "../charts/mapChart";
import type { Only, Plays, ReleaseYear, Scoped, SpreadRow, StatsCountry, StatsWeek, Tally, YearStats } from "../records";
import { colors, type Shades, shade } from "./colors";
import { type Counts, countTexts, ratingValue, tooltip } from "./texts";

/** What the charts are given for a member's figures. */

const highest = (values: number[]): number => Math.max(1, ...values);

/**
 * Days and weeks count episodes where the other records count series, so episodes go under
 * `series` to fit `Counts`.
 */
const countsOf = ({ movies, episodes }: Plays): Counts => ({ movies, series: episodes });

/**
 * The 0 is never shown: without `only`, `countTexts` ignores the single count and reads both kinds
 * from `counts`.
 */
const playTexts = (only: Only, counts: Counts): string[] => countTexts(only, only ? counts[only] : 0, counts, true);

/** One bar in the colour of the kind; or the series' share of it, with the films making up the rest behind. */
function countBars(only: Only, percent: number, { series, movies }: Counts): Bar[] {
  if (only) return [{ percent, color: colors[only] }];
  // With 2 series, 6 films and a length of 1, the series' bar is 0.25 long and the films' bar runs
  // the full 1, so the visible rest is theirs. When both counts are 0 the division gives NaN,
  // which `|| 0` turns into an empty bar.
  const seriesBar = { percent: (percent * series) / (series + movies) || 0, color: colors.series };
  return movies ? [seriesBar, { percent, color: colors.movies }] : [seriesBar];
}

/**
 * Ratings go up to ten, so a 6 fills 0.6 of the length whatever the other rows hold.
 */
const ratingBars = (rating: number): Bar[] => [{ percent: rating / 10, color: colors.rating }];

/** The counts of both kinds in one row of three lists that have the same rows. */
const countsInRow = (lists: Scoped<{ count: number }[]>, row: number): Counts => ({
  series: lists.series[row]?.count ?? 0,
  movies: lists.movies[row]?.count ?? 0,
});

export function dayInput({ days, firstWeekDay }: YearStats["dayGraph"], only: Only, shades: Shades): DayInput {
  return {
    firstWeekDay,
    days: days.map((day) => {
      // These are the plain counts; the weighing below decides the colour and leaves the tooltip's
      // numbers alone.
      const counts = countsOf(day);
      // A film weighs as much as three episodes.
      const kind = only || (3 * day.movies >= day.episodes ? "movies" : "series");
      // Three episodes move the colour on by one shade, as one film does: 4 episodes give place
      // 1.33 and so the second shade. A count of 0 has no colour. The month is the three letters
      // after the day's number, "Ene" in "3 Ene", and is empty where the text has a number alone.
      return {
        color: counts[kind] ? shade(shades[kind], counts[kind] / (kind === "movies" ? 1 : 3)) : undefined,
        disabled: !day.reached,
        month: /\d\s*([a-z]{3})/i.exec(day.day)?.[1] ?? "",
        text: day.reached ? tooltip([day.dayLong], playTexts(only, counts)) : undefined,
      };
    }),
  };
}

/** Both kinds stand on the base line here, on one logarithmic scale. */
export function weekColumns(weeks: StatsWeek[], only: Only): Column[] {
  const kinds = only ? [only] : (["series", "movies"] as const);
  // One maximum for both kinds keeps the two columns of a week comparable. It is at least 1, so
  // weeks without plays still give the logarithm a usable top.
  const top = highest(weeks.flatMap((week) => kinds.map((kind) => countsOf(week)[kind])));
  return weeks.map((week) => ({
    text: tooltip(playTexts(only, countsOf(week)), [week.week, week.days]),
    items: kinds.map((kind) => ({ percent: log(countsOf(week)[kind], top, 10), color: colors[kind] })),
  }));
}

/**
 * Fills the ranks that have no entry. Its zero count and rating draw an empty bar and keep its
 * empty name out of `names`.
 */
const nothing: Tally = { name: "", count: 0, percent: 0, series: 0, movies: 0, rating: 0, votes: 0 };

/** Always ten rows of genres, topics or countries, and the names of those that have a bar. */
export function tallyRows(entries: Tally[], only: Only, byRating = false): { rows: Column[]; names: string[] } {
  // Taken over all entries, also those after the tenth. With counts of 8 and 4 the bars are 1 and
  // 0.5 long.
  const top = highest(entries.map(({ count }) => count));
  const ten = Array.from({ length: 10 }, (_, rank) => entries[rank] ?? nothing);
  const rows = ten.map((entry) =>
    byRating
      ? {
          text: tooltip([{ rating: ratingValue(entry.rating, 2) }], countTexts(only, entry.votes, entry)),
          items: ratingBars(entry.rating),
        }
      : {
          text: tooltip([`${entry.percent}%`], countTexts(only, entry.count, entry)),
          items: countBars(only, entry.count / top, entry),
        },
  );
  // An entry can have a bar by count and none by rating, so the test follows the figure being
  // drawn.
  return { rows, names: ten.filter((entry) => (byRating ? entry.rating : entry.count)).map(({ name }) => name) };
}

export function yearColumns(lists: Scoped<ReleaseYear[]>, only: Only, byRating = false): Column[] {
  // The row number found here also picks the counts out of the series and films lists, so all
  // three lists must hold the same years in the same order.
  const years = lists[only || "all"];
  const top = highest(years.map(({ count }) => count));
  return years.map(({ year, count, rating }, row) => {
    const counts = countsInRow(lists, row);
    const texts = countTexts(only, count, counts);
    return byRating
      ? { text: tooltip([{ rating: ratingValue(rating, 2) }], [...texts, year]), items: ratingBars(rating) }
      : { text: tooltip([year], texts), items: countBars(only, count / top, counts) };
  });
}

/** In the reverse order of the lists, which begin with the lowest rating. */
export function spreadRows(lists: Scoped<SpreadRow[]>, only: Only): (Column & { rating: number })[] {
  // For both kinds the total is the sum of the two lists' rows, not the count of the `all` row, so
  // the two parts of a bar always add up to its length. The row numbers must be matched here,
  // before the order is reversed.
  const rows = lists[only || "all"].map((row, i) => {
    const counts = countsInRow(lists, i);
    return { ...row, counts, count: only ? row.count : counts.series + counts.movies };
  });
  const top = highest(rows.map(({ count }) => count));
  // Reversing in place is harmless to the stats, because `rows` is a new array made by `map`.
  return rows.reverse().map(({ rating, count, counts, percent }) => ({
    rating,
    text: tooltip([{ rating: ratingValue(rating) }], [...countTexts(only, count, counts), ...(percent ? [`${percent}%`] : [])]),
    items: countBars(only, count / top, counts),
  }));
}

export function mapInput(names: Record<string, string>, countries: StatsCountry[], only: Only, shades: Shades): MapInput {
  // A series weighs as much as three films.
  const weights = ({ movies, series }: Counts): Counts => ({ movies, series: 3 * series });
  // Without `only`, both weights of each country compete for the top. For 4 series and 6 films
  // they are 12 and 6, so 12 counts.
  const top = highest(countries.flatMap((country) => (only ? weights(country)[only] : Object.values(weights(country)))));
  const watched = countries.map((country) => {
    const weight = weights(country);
    const kind = only || (weight.movies >= weight.series ? "movies" : "series");
    const rating = country.rating[only || "all"];
    // The text gives the real count, not the weight that chose the colour.
    const texts = countTexts(only, country[kind], country);
    const text = tooltip([country.name], rating ? [...texts, { rating: ratingValue(rating, 2) }] : texts);
    // The factor 11 turns the top weight into place 11, the last of the map's twelve shades. A
    // country with no plays of the kind stays without a colour.
    return [country.iso, { text, color: weight[kind] ? shade(shades[kind], 11 * log(weight[kind], top, 4)) : undefined }];
  });
  const all = Object.entries(names).map(([iso, name]) => [iso, { text: tooltip([name], ["Nada"]) }]);
  // Where a code occurs twice the later entry wins, so watched countries must come after the
  // "Nada" ones to replace them.
  return Object.fromEntries([...all, ...watched]);
}
