/*
 * Draws the chart sections as markup. Each generator takes the same `UserStats`, lets
 * `chartInputs` turn the figures into rows, columns or days, and hands those to `graph` with a
 * size worked out from the available width. The rating spread and the tallies then put their
 * charts into a component, while the others return the bare SVG. The map alone is asynchronous,
 * since its outlines have to be loaded first.
 */
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { numberFormat } from "../../app/values/numbers";
import "../charts/columnChart";
import { columnStep } from "../charts/columnGeometry";
import "../charts/dayGrid";
import "../charts/mapChart";
import { graph } from "../graph";
import type { Only, Ranking, YearStats } from "../records";
import { dayInput, mapInput, spreadRows, tallyRows, weekColumns, yearColumns } from "./chartInputs";
import { type ColorScales, colors } from "./colors";
import { spreadSize, tallyWidth, type Widths } from "./widths";

/** What a section is drawn from. */
export interface UserStats extends Widths {
  stats: YearStats;
  only: Only;
  scales: ColorScales;
}

/**
 * The grid is never narrower than 816, so on a small screen it is wider than the room there is.
 */
export const generateDayGraph = ({ stats, only, scales, availableWidth }: UserStats): Markup =>
  graph.day(dayInput(stats.dayGraph, only, scales.day), { width: Math.max(availableWidth, 816) }).svg;

export const generateWeekGraph = ({ stats, only, availableWidth }: UserStats): Markup =>
  graph.column(weekColumns(stats.weekGraph, only), { width: availableWidth, height: 200 }).svg;

export function generateRatingSpread(view: UserStats): Markup {
  const { stats, only } = view;
  const { rating, count } = stats.ratingsAvg[only || "all"];
  const rows = spreadRows(stats.ratingsSpread, only);
  const size = spreadSize(view);
  // There is one label for each row, empty for a rating such as 7.5, so labels and bars stay in
  // step. With no rows, `columnStep` still gets 1.
  const values = {
    rating: mirvela.ratingRound(rating, 2),
    count: numberFormat(count),
    // Rows of half ratings are too close together for a number each.
    labels: rows.map((row) => (Number.isInteger(row.rating) ? row.rating : "")),
    step: columnStep(size.height, rows.length || 1),
    ratingSpread: graph.row(rows, size).svg,
  };
  return mirvela.component("user_stats_rating_spread", values, false);
}

export function generateGenresAndTopics(view: UserStats, order: keyof Ranking): Markup {
  const { stats, only } = view;
  const charts = [stats.genres, stats.topics, stats.countries].map((ranking) => {
    // The order picks both the list and the measure: "bestRating" draws ratings, "mostWatched"
    // draws counts.
    const { rows, names } = tallyRows(ranking[order][only || "all"], only, order === "bestRating");
    return { names, graph: graph.row(rows, { width: tallyWidth(view), height: 344, allRound: true }).svg };
  });
  return mirvela.component("user_stats_simple_graph", { charts }, false);
}

export const generateFichaYears = ({ stats, only, availableWidth: width }: UserStats, byRating = false): Markup =>
  graph.column(yearColumns(stats.fichaYears, only, byRating), { width, height: width > 700 ? 200 : 160 }).svg;

export async function generateWordMap({ stats, only, scales, availableWidth: width }: UserStats): Promise<Markup> {
  await graph.loadMap();
  // `graph.wordmap` is read after the loading has been awaited. Without it there are no names, and
  // the input holds just the watched countries.
  const input = mapInput(graph.wordmap ? graph.wordmap.countriesNames : {}, stats.countries.all, only, scales.map);
  // The height keeps the proportion of 1400 to 935: a width of 1100 gives 735.
  return (await graph.map(input, { width, height: Math.round((width * 935) / 1400), hoverColor: colors.mapHighlight })).svg;
}
