/*
 * Sums up a member's titles by genre, topic, country, cast and director. `ranking` does the common
 * work: it groups titles by the keys it is given, has `tally` compute each group's figures, and
 * keeps ten by number and ten by rating, for everything, series and films alike. Countries also
 * get a full list without a cut.
 */
import type { Ranking, Scoped, StatsCountry, StatsPerson, Tally, YearStats } from "../../src/stats/records.ts";
import { countryWithId } from "../catalogue/countries.ts";
import { genres } from "../catalogue/genres.ts";
import { crewGroups } from "../catalogue/people.ts";
import type { Title } from "../catalogue/title.ts";
import { toPersonRef } from "../discovery/favoritePersons.ts";
import type { State } from "../server/state.ts";
import { each, groupBy, kindOf, mean, percentOf, type Viewing } from "./viewing.ts";

/** The figures of some of a viewing's titles. */
export function tally(titles: Title[], viewing: Viewing): Omit<Tally, "name"> {
  // Titles without a score add nothing here, though they count in `count`: three titles, two of
  // them rated 8 and 6, give a rating of 7 with 2 votes.
  const scores = titles.flatMap((title) => viewing.scores.get(title) ?? []);
  const series = titles.filter((title) => kindOf(title) === "series").length;
  const count = titles.length;
  return {
    count,
    series,
    movies: count - series,
    percent: percentOf(count, viewing.titles.length),
    rating: mean(scores),
    votes: scores.length,
  };
}

/** The ten that most titles have, and the ten whose titles are rated best; one score alone is behind all that have more. */
function ranking<Key, Named extends { name: string }>(
  viewings: Scoped<Viewing>,
  keys: (title: Title) => Key[],
  named: (key: Key) => Named,
): Ranking<Tally & Named> {
  // A title with several keys counts under each, so percentages may add up to more than 100. Keys
  // are compared by identity: `keys` must return the same object for the same genre, country or
  // person.
  const entries = (viewing: Viewing, titles: Title[]) =>
    [...groupBy(titles, keys)].map(([key, own]) => ({ ...tally(own, viewing), ...named(key) }));
  // Used twice for the best-rated: first to choose ten, after putting entries with several votes
  // ahead, then to order the chosen by rating alone. So a lone 10 that only just gets in as the
  // tenth may still end up first.
  const bestFirst = (one: Tally, other: Tally) => other.rating - one.rating;
  return {
    mostWatched: each(viewings, (viewing) =>
      entries(viewing, viewing.titles)
        .sort((one, other) => other.count - one.count)
        .slice(0, 10),
    ),
    bestRating: each(viewings, (viewing) =>
      entries(viewing, [...viewing.scores.keys()])
        .sort((one, other) => Number(other.votes > 1) - Number(one.votes > 1) || bestFirst(one, other))
        .slice(0, 10)
        .sort(bestFirst),
    ),
  };
}

const genreWithId = new Map(genres.map((genre) => [genre.id, genre]));

export function talliesOf(
  viewings: Scoped<Viewing>,
  { catalogue }: State,
): Pick<YearStats, "genres" | "topics" | "countries" | "cast" | "directors"> {
  const ofGenres = (topics: boolean) =>
    ranking(
      viewings,
      (title) => title.genres.map((id) => genreWithId.get(id)!).filter(({ isTopic }) => isTopic === topics),
      ({ name }) => ({ name }),
    );
  // Looked up once for both rankings of persons. The titles of series and films are parts of
  // `all`, so `get` below finds each of them.
  const crews = new Map(viewings.all.titles.map((title) => [title, catalogue.people.crewOf(title)]));
  const ofPersons = (group: number): Ranking<StatsPerson> =>
    ranking(
      viewings,
      (title) =>
        crews
          .get(title)!
          .filter((part) => part.group === group)
          .map(({ person }) => person),
      toPersonRef,
    );
  const countryOf = (title: Title) => [countryWithId(title.country)];
  const all = [...groupBy(viewings.all.titles, countryOf)].map(([{ iso, name }, titles]): StatsCountry => {
    const { count, series, movies } = tally(titles, viewings.all);
    // The same titles are measured against each scope, whose scores hold only its own kind: a
    // series rated 6 and a film rated 8 give 7 for all, 6 for series and 8 for films.
    return { iso, name, count, series, movies, rating: each(viewings, (viewing) => tally(titles, viewing).rating) };
  });
  return {
    genres: ofGenres(false),
    topics: ofGenres(true),
    countries: { ...ranking(viewings, countryOf, ({ name }) => ({ name })), all },
    cast: ofPersons(crewGroups.cast),
    directors: ofPersons(crewGroups.direction),
  };
}
