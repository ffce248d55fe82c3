/*
 * Answers the statistics screen for one member, for a single year or for all time. The member's
 * whole history of plays is read first, then narrowed to the period and split into everything,
 * series and films; nearly all figures are made once for each of these three. The helpers below
 * rely on the order set there: plays run from the earliest to the latest, scores from the best to
 * the worst.
 */
import type { Curiosities, Kind, RatedTitle, Resume, Scoped, WatchedSeries, YearStats } from "../../src/stats/records.ts";
import type { Title } from "../catalogue/title.ts";
import { listsOf } from "../collections/lists.ts";
import { commentSections, commentsOf } from "../community/comments.ts";
import { get } from "../server/endpoint.ts";
import type { State } from "../server/state.ts";
import { toEpisode, toFicha, type Viewer } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { visited } from "../users/visit.ts";
import { calendarOf, longDay, monthNames } from "./calendar.ts";
import { talliesOf, tally } from "./tallies.ts";
import {
  byKind,
  each,
  groupBy,
  kindOf,
  mean,
  minutesOf,
  type Play,
  percentOf,
  playsOf,
  type Viewing,
  viewingIn,
  yearOf,
} from "./viewing.ts";

const range = (from: number, to: number): number[] => Array.from({ length: to - from + 1 }, (_, i) => from + i);

get("user_stats", "v1", (call) => {
  const { state } = call;
  const member = visited(call, call.number("userId"));
  // The whole history is needed even for a single year: its first play begins the list of years,
  // and `viewingIn` must know which titles were played in other years.
  const plays = playsOf(member, state);
  const now = state.clock.now();
  const currentYear = yearOf(now);
  const firstYear = Math.min(yearOf(plays[0]?.time ?? now), currentYear);
  // Zero stands for all time from here on, and the flag wins over a year that is sent along.
  // Without either, the current year is shown.
  const year = call.flag("all") ? 0 : call.number("year") || currentYear;
  const viewings = byKind(viewingIn(year, plays, member, state));
  // For all time the calendar runs from the year of the first play to the current one. The empty
  // weeks before that play are cut off below; when there are no plays, `findIndex` gives -1 and
  // the maximum keeps all weeks.
  const { dayGraph, weekGraph } = calendarOf(viewings.all.plays, year || firstYear, year || currentYear, now);
  const result: YearStats = {
    ...member.ref,
    ...{ year, yearEnd: 0, singleYear: year > 0, currentYear, years: range(firstYear, currentYear).reverse() },
    resume: each(viewings, (viewing, kind) => resumeOf(viewing, member, year, state, kind)),
    dayGraph: year ? dayGraph : { firstWeekDay: 1, days: [] },
    // All time begins with the first play.
    weekGraph: year
      ? weekGraph
      : weekGraph.slice(
          Math.max(
            0,
            weekGraph.findIndex(({ movies, episodes }) => movies + episodes),
          ),
        ),
    ...ratingsOf(viewings, year, call),
    ...talliesOf(viewings, state),
    fichaYears: releaseYears(viewings),
    mostWatchedSeries: mostWatched(viewings.series.plays, 20, call),
    mostWatchedSeriesByMonth: byMonth(year, viewings.series.plays, (own) => ({
      ...{ hours: 0, time: 0, text: "", count: 0 },
      ...mostWatched(own, 1, call)[0],
    })),
    curiosities: each(viewings, (viewing) => curiositiesOf(viewing, call)),
  };
  return { result };
});

function resumeOf({ plays, titles, scores }: Viewing, member: User, year: number, state: State, kind?: Kind): Resume {
  const isInPeriod = (time: number) => !year || yearOf(time) === year;
  // Only the member's own comments on titles count, without replies and deleted ones.
  const reviews = commentsOf(state).all.filter(
    ({ by, section, parent, deleted, time }) =>
      by === member && section === commentSections.title && !parent && !deleted && isInPeriod(time),
  );
  // `kind` is missing for the total, which then takes the reviews of both kinds. Lists have no
  // kind, so their number is the same in all three.
  return {
    count: plays.length,
    hours: Math.round(minutesOf(plays) / 60),
    ratings: scores.size,
    reviews: reviews.filter(({ pageId }) => !kind || kindOf(state.catalogue.title(pageId)!) === kind).length,
    countries: new Set(titles.map(({ country }) => country)).size,
    lists: [...listsOf(state).values()].filter(({ owner, created }) => owner === member && isInPeriod(created)).length,
  };
}

/** One entry for each month of a single year; all time has none. */
function byMonth<Entry>(year: number, plays: Play[], entry: (plays: Play[]) => Entry): (Entry & { month: string })[] {
  // The key is the month alone, without its year, which is enough because entries are made only
  // when the plays come from a single year. `entry` must cope with an empty list, which it gets
  // for a month without plays.
  const months = groupBy(plays, ({ time }) => [new Date(time * 1000).getMonth()]);
  return year ? monthNames.map((month, i) => ({ ...entry(months.get(i) ?? []), month })) : [];
}

function ratingsOf(viewings: Scoped<Viewing>, year: number, viewer: Viewer) {
  // Takes the first scores that pass, which are the best ones only because the map keeps the order
  // in which `viewingIn` sorted it. Filtering has to come before the cut.
  const best = ({ scores }: Viewing, most: number, keep: (title: Title) => boolean = () => true): RatedTitle[] =>
    [...scores]
      .filter(([title]) => keep(title))
      .slice(0, most)
      .map(([title, rating]) => ({ ficha: toFicha(title, viewer), rating }));
  return {
    ratingsAvg: each(viewings, ({ scores }) => ({ rating: mean([...scores.values()]), count: scores.size })),
    ratingsSpread: each(viewings, ({ scores }) =>
      range(1, 10).map((rating) => {
        // Fractions fall into the bar below: a 7.5 counts as a 7.
        const count = [...scores.values()].filter((score) => Math.floor(score) === rating).length;
        return { rating, count, percent: percentOf(count, scores.size) };
      }),
    ),
    bestRating: each(viewings, (viewing) => best(viewing, 20)),
    bestRatingYear: each(viewings, (viewing) => best(viewing, 10, (title) => title.year === year)),
    bestRatingByMonth: each(viewings, (viewing) =>
      byMonth(year, viewing.plays, (plays) => {
        // Scores have no date, so a month's best is the best-rated title played in that month. If
        // none was rated, the entry keeps rating 0 and has no `ficha`.
        const played = new Set(plays.map(({ title }) => title));
        return { rating: 0, ...best(viewing, 1, (title) => played.has(title))[0] };
      }),
    ),
  };
}

function releaseYears(viewings: Scoped<Viewing>): YearStats["fichaYears"] {
  const years = viewings.all.titles.map(({ year }) => year);
  // The span comes from all titles, so the three graphs share the same years, and a year between
  // without titles appears with count 0.
  const span = years.length ? range(Math.min(...years), Math.max(...years)) : [];
  return each(viewings, (viewing) =>
    span.map((year) => {
      const { count, rating } = tally(
        viewing.titles.filter((title) => title.year === year),
        viewing,
      );
      return { year, count, rating };
    }),
  );
}

function mostWatched(plays: Play[], most: number, viewer: Viewer): WatchedSeries[] {
  // The sort is stable, so of two series with equal time the one played first in the period leads.
  // Hours are rounded while the text is exact: 90 minutes give 2 hours and "1h 30m".
  return [...groupBy(plays, ({ title }) => [title])]
    .map(([title, own]) => ({ title, count: own.length, time: minutesOf(own) }))
    .sort((one, other) => other.time - one.time)
    .slice(0, most)
    .map(({ title, count, time }) => ({
      ficha: toFicha(title, viewer),
      count,
      time,
      hours: Math.round(time / 60),
      text: timeText(time),
    }));
}

/** In its two largest units: "2d 5h", "5h 20m". */
function timeText(minutes: number): string {
  // 3185 minutes are 53 hours, which gives "2d 5h"; the 5 minutes left over are dropped.
  const hours = Math.floor(minutes / 60);
  if (hours >= 24) return `${Math.floor(hours / 24)}d ${hours % 24}h`;
  return hours ? `${hours}h ${minutes % 60}m` : `${minutes}m`;
}

function curiositiesOf({ plays, scores }: Viewing, viewer: Viewer): Curiosities {
  const played = (play?: Play) =>
    play && {
      ficha: toFicha(play.title, viewer),
      episode: play.episode && toEpisode(play.episode, play.title, viewer),
      dayLong: longDay(new Date(play.time * 1000)),
    };
  const rated = (entry?: [Title, number]) => entry && { ...toFicha(entry[0], viewer), rating: entry[1] };
  // With a single score, the highest and the lowest are the same title; with none, both are
  // undefined.
  const ranked = [...scores];
  return { first: played(plays[0]), last: played(plays.at(-1)), lowest: rated(ranked.at(-1)), highest: rated(ranked[0]) };
}
