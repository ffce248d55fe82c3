/*
 * Builds the sections made of posters, lists and people. Each generator picks the list for the
 * chosen kind, or `all`, turns every entry into a card or row with its value already written as
 * markup, and passes the result to a named component. The small helpers at the top make the cards,
 * so rated titles, months and curiosities share one poster size. Series lists take no account of
 * `only`, as they hold a single kind.
 */
import { parse } from "../../app/media/parse";
import { mirvela } from "../../app/mirvela";
import { escape, type Markup } from "../../app/templates/markup";
import { numberFormat } from "../../app/values/numbers";
import type { Ficha } from "../../titles/records";
import type { OfMonth, Play, Ranking, RatedTitle, Scoped, StatsPerson, WatchedSeries } from "../records";
import type { UserStats } from "./chartSections";
import { countTexts, ratingValue } from "./texts";

/**
 * `parse.ficha` gets a shallow copy, so fields it sets do not end up on the stats, which are read
 * again for the next drawing. No title gives no poster.
 */
const cardPoster = (ficha?: Ficha) => ficha && parse.ficha({ ...ficha }, { size: 162 });

const ratedCard = ({ ficha, rating }: Pick<OfMonth<RatedTitle>, "ficha" | "rating">) => ({
  ficha: cardPoster(ficha),
  value: ratingValue(rating, 1),
});

/**
 * `minutes` is written after the spread and so replaces any field of that name; the other forms of
 * the time come from the record.
 */
const timeValue = (series: Omit<WatchedSeries, "ficha">): Markup =>
  mirvela.component("user_stats_time", { ...series, minutes: numberFormat(series.time) }, false);

/** The rows of a ranked list, each with the big poster that it shows. */
export const ranked = <Entry extends { ficha: Ficha }>(entries: Entry[], value: (entry: Entry) => Markup) =>
  entries.map((entry, i) => ({
    ficha: { ...entry.ficha, poster: mirvela.posterSize(entry.ficha.poster, 400) },
    position: i + 1,
    value: value(entry),
  }));

export function generateBestRating({ stats, only }: UserStats): Markup {
  const list = ranked(stats.bestRating[only || "all"].slice(0, 10), ({ rating }) => ratingValue(rating, 1));
  return mirvela.component("user_stats_fichas_list", { lists: [list], first: list[0] }, false);
}

export function generateMostWatchedSeries({ stats }: UserStats): Markup {
  const all = ranked(stats.mostWatchedSeries, timeValue);
  // Positions were numbered before the split, so the second list goes on at 11: 14 series give
  // lists of 10 and 4. Up to ten stay in one list.
  const lists = all.length > 10 ? [all.slice(0, 10), all.slice(10)] : [all];
  return mirvela.component("user_stats_fichas_list", { lists, first: all[0], reverse: true }, false);
}

/** Empty cards fill the slots that no title does. */
export function generateRatedTitles({ only }: UserStats, lists: Scoped<RatedTitle[]>, slots: number): Markup {
  const cards = lists[only || "all"].map(ratedCard);
  // Slots are a minimum, not a limit: 7 cards in 10 slots get 3 empty ones, while 12 cards all
  // stay.
  const fichas = Array.from({ length: Math.max(slots, cards.length) }, (_, i) => cards[i] ?? {});
  // The layout is "none" without a single card, however many empty slots there are, "ten" for
  // exactly ten, and false for other numbers.
  const layout = cards.length ? fichas.length === 10 && "ten" : "none";
  return mirvela.component("user_stats_fichas", { fichas, layout }, false);
}

export function generateRatingsByMonth({ stats, only }: UserStats): Markup {
  const months = stats.bestRatingByMonth[only || "all"].map((entry) => ({ ...ratedCard(entry), month: entry.month }));
  return mirvela.component("user_stats_months", { months }, false);
}

export function generateMostWatchedSeriesByMonth({ stats }: UserStats): Markup {
  const months = stats.mostWatchedSeriesByMonth.map((entry) => ({
    ...entry,
    ficha: cardPoster(entry.ficha),
    value: timeValue(entry),
  }));
  return mirvela.component("user_stats_months", { months }, false);
}

const playTitles = {
  all: ["Primera reproducción", "Última reproducción"],
  series: ["Primer capítulo", "Último capítulo"],
  movies: ["Primera película", "Última película"],
};

export function generateCuriosities({ stats, only }: UserStats): Markup {
  // Any of the four can be absent; its card is then still listed, without a poster.
  const { first, last, lowest, highest } = stats.curiosities[only || "all"];
  const [firstTitle, lastTitle] = playTitles[only || "all"];
  // The day is plain text and is escaped here, since the cards' values are otherwise finished
  // markup, such as the one that `ratingValue` returns.
  const played = (play?: Play) => ({ episode: play?.episode, ficha: cardPoster(play?.ficha), value: escape(play?.dayLong) });
  const rated = (ficha?: Ficha) => ({
    ficha: cardPoster(ficha),
    value: ratingValue(ficha?.rating ?? 0, 2),
    valueNotOpacity: true,
  });
  const curiosities = [
    { title: firstTitle, ...played(first) },
    { title: "Con peor valoración", ...rated(lowest) },
    { title: "Con mejor valoración", ...rated(highest) },
    { title: lastTitle, ...played(last) },
  ];
  return mirvela.component("user_stats_curiosities", { curiosities }, false);
}

export function generatePersons({ only }: UserStats, { mostWatched, bestRating }: Ranking<StatsPerson>): Markup {
  // Each row is a new object. That matters below, where `parse.persons` works on the rows
  // themselves.
  const row = (person: StatsPerson, count: number, value?: Markup) => ({
    ...person,
    sublabel: countTexts(only, count, person).join(" · "),
    value,
  });
  // The first column counts what was watched and the second what was rated, so the number under a
  // name differs between them. The single count matters when one kind is chosen; otherwise the
  // person's own two counts are written.
  const columns = [
    mostWatched[only || "all"].map((person) => row(person, person.count)),
    bestRating[only || "all"].map((person) => row(person, person.votes, ratingValue(person.rating, 2))),
  ];
  // The result is not used, so the portraits reach the component through changes made to the rows
  // in place.
  for (const persons of columns) parse.persons(persons, { size: 50 });
  return mirvela.component("user_stats_crew_list", { columns }, false);
}
