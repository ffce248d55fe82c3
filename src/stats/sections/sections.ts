/*
 * Decides which sections a period has, in what order, and how each is drawn. `sectionsOf` lists
 * them as descriptions with a `draw` function, so no markup is made until a caller draws one with
 * a `UserStats`. The flags on a section tell that caller whether to draw it again for a new width
 * and whether a choice of kind makes sense. Importing the module also registers the templates that
 * the generators name.
 */
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { YearStats } from "../records";
import {
  generateDayGraph,
  generateFichaYears,
  generateGenresAndTopics,
  generateRatingSpread,
  generateWeekGraph,
  generateWordMap,
  type UserStats,
} from "./chartSections";
import {
  generateBestRating,
  generateCuriosities,
  generateMostWatchedSeries,
  generateMostWatchedSeriesByMonth,
  generatePersons,
  generateRatedTitles,
  generateRatingsByMonth,
} from "./rankingSections";
import "./chartSections.css";
import "./rankingSections.css";

// Eager loading has the templates ready as soon as the module is imported, before any `draw` can
// ask for a component by name.
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

export interface Section {
  name: string;
  title: string;
  /**
   * The map returns a promise and the other sections return markup directly, so a caller has to
   * await the result in either case.
   */
  draw(view: UserStats): Markup | Promise<Markup>;
  /** Is drawn to the screen's width, and so again when that changes. */
  isChart?: boolean;
  /** Is about series alone. */
  noTabs?: boolean;
}

/**
 * The three helpers differ in the flag they set. A plain list sets none: it is not redrawn for a
 * new width and can be limited to a kind.
 */
const list = (name: string, title: string, draw: Section["draw"]): Section => ({ name, title, draw });
const chart = (name: string, title: string, draw: Section["draw"]): Section => ({ name, title, draw, isChart: true });
const ofSeries = (name: string, title: string, draw: Section["draw"]): Section => ({ name, title, draw, noTabs: true });

/** The sections that a period has, from the top down. */
export function sectionsOf({ singleYear, year, bestRatingYear, bestRating, cast, directors }: YearStats): Section[] {
  // A condition that fails leaves `false` in its place, which the filter at the end takes out.
  // Joining two pieces of markup with `+` gives an ordinary string, hence the cast in "ratings".
  // The titles released in the year fill at least 10 slots, and those of a longer period at least
  // 20.
  const sections = [
    singleYear && chart("dayStats", "Por día", generateDayGraph),
    chart("weekStats", "Por semana", generateWeekGraph),
    singleYear &&
      list("ratingsYear", `Mejor valorado estrenado en ${year}`, (view) => generateRatedTitles(view, bestRatingYear, 10)),
    chart("ratings", "Valoraciones", (view) => (generateRatingSpread(view) + generateBestRating(view)) as Markup),
    !singleYear && list("ratingsOtherYears", "Mejor valorado", (view) => generateRatedTitles(view, bestRating, 20)),
    singleYear && list("ratingsByMonth", "Mejor valorado por mes", generateRatingsByMonth),
    chart("genresAndTopics", "Géneros, Temas & Países más vistos", (view) => generateGenresAndTopics(view, "mostWatched")),
    chart("genresAndTopicsRatings", "Géneros, Temas & Países mejor valorados", (view) =>
      generateGenresAndTopics(view, "bestRating"),
    ),
    ofSeries("mostWatchedSeries", "Series más vistas", generateMostWatchedSeries),
    singleYear && ofSeries("mostWatchedSeriesByMonth", "Series más vistas por mes", generateMostWatchedSeriesByMonth),
    list("curiosities", "Curiosidades", generateCuriosities),
    list("cast", "Actores más vistos & Mejor valorados", (view) => generatePersons(view, cast)),
    list("directors", "Directores más vistos & Mejor valorados", (view) => generatePersons(view, directors)),
    !singleYear && chart("fichaYears", "Por año de la ficha", generateFichaYears),
    !singleYear && chart("fichaYearsRatings", "Valoración por año de la ficha", (view) => generateFichaYears(view, true)),
    chart("wordMap", "Mapa de países", generateWordMap),
  ];
  // A single year keeps 13 sections, any other period 12. The comparison with `false` also narrows
  // the type to `Section[]`.
  return sections.filter((section) => section !== false);
}
