/*
 * Writes the Spanish texts of the stats page: counts with their nouns, ratings with a star,
 * tooltips, counters and the name of a period. Count texts are plain strings, which `tooltip`
 * escapes as it sets them on lines, while ratings are finished markup and pass through unescaped.
 * The charts and lists take their wording from here, so a count reads the same in all of them.
 */
import { html, type Markup, raw } from "../../app/templates/markup";
import { numberFormat } from "../../app/values/numbers";
import { ratingText } from "../../titles/rating/ratingText";
import type { Kind, Only, Period, Resume } from "../records";

export type Counts = Record<Kind, number>;

function fichaText(kind: Kind, count: number, episodes = false): string {
  // The series kind is worded as "Capítulo" where plays are counted and "Serie" where titles are;
  // films have one word for both.
  const word = kind === "movies" ? "Película" : episodes ? "Capítulo" : "Serie";
  // 0 gives "Nada", 1 the bare noun and 1234 "1.234 Capítulos". Adding "s" is enough for these
  // three nouns.
  return count ? `${numberFormat(count)} ${word}${count === 1 ? "" : "s"}` : "Nada";
}

/** One text for each kind that there is any of. */
function fichaTextBoth(counts: Counts, episodes = false): string[] {
  // The order here sets the order in the text: series before films. A kind with a count of 0 is
  // dropped, and "Nada" stands in when both are.
  const texts = (["series", "movies"] as const)
    .filter((kind) => counts[kind])
    .map((kind) => fichaText(kind, counts[kind], episodes));
  return texts.length ? texts : ["Nada"];
}

/** `count` where only one kind is shown, else the counts of both. */
export const countTexts = (only: Only, count: number, both: Counts, episodes = false): string[] =>
  only ? [fichaText(only, count, episodes)] : fichaTextBoth(both, episodes);

const ratingStar = html`<i class="materialIcon filled userStats--ratingIcon" aria-hidden="true">star</i>`;

/** A rating with its star; as it stands without `decimals`. */
export const ratingValue = (rating: number, decimals?: number): Markup =>
  html`<span class="userStats--ratingValue">${decimals ? ratingText(rating, decimals) : rating}${raw(ratingStar)}</span>`;

/**
 * Markup is wrapped in an object because a bare string could not be told from plain text, and
 * plain text has to be escaped.
 */
type Line = string | number | { rating: Markup };

/**
 * Each line is made into markup on its own before the joining, so the breaks between lines stay
 * tags while "<b>1" in a line turns into harmless text.
 */
const lines = (all: Line[]) =>
  raw(all.map((line) => html`${typeof line === "object" ? raw(line.rating) : line}`).join("<br>") as Markup);

/** What a long touch on a chart shows. */
export const tooltip = (primary: Line[], secondary: Line[]): Markup =>
  html`<span class="primary">${lines(primary)}</span><br><span class="secondary">${lines(secondary)}</span>`;

/** The six counters. */
export function generateResume(resume: Resume, only: Only): { name: string; value: number }[] {
  const plays = { all: ["Reproducción", "Reproducciones"], series: ["Capítulo", "Capítulos"], movies: ["Película", "Películas"] };
  const counters: [number, string[]][] = [
    [resume.count, plays[only || "all"]],
    [resume.hours, ["Hora", "Horas"]],
    [resume.ratings, ["Valoración", "Valoraciones"]],
    [resume.reviews, ["Crítica", "Críticas"]],
    [resume.countries, ["País", "Países"]],
    [resume.lists, ["Lista", "Listas"]],
  ];
  // Just 1 takes the singular; 0 takes the plural, as in "0 Valoraciones". The value stays a bare
  // number for the caller to format.
  return counters.map(([value, [one, many]]) => ({ value, name: value === 1 ? one! : many! }));
}

/** The two lines that name a period. */
export function periodTexts({ year, yearEnd, currentYear }: Period): { period: string; state: string } {
  // A year of 0 stands for all time. It has to be caught first, since the lines below would print
  // it as a year.
  if (!year) return { period: "All Stats", state: "Todas las estadísticas hasta la fecha" };
  const finished = yearEnd ? "Resumen de los años" : "Resumen del año";
  // `yearEnd` is 0 for a single year, so it decides between "2022" and "2022 - 2024". A range that
  // reaches the current year is still running and reads "Hasta la fecha", as the current year
  // itself does.
  return {
    period: yearEnd ? `${year} - ${yearEnd}` : String(year),
    state: year === currentYear || yearEnd >= currentYear ? "Hasta la fecha" : finished,
  };
}

/**
 * `only` is false for both kinds and cannot name a class, so that choice has "all" beside it.
 */
export const kindChoices: { only: Only; class: Kind | "all"; text: string }[] = [
  { only: false, class: "all", text: "Todo" },
  { only: "series", class: "series", text: "Series" },
  { only: "movies", class: "movies", text: "Películas" },
];
