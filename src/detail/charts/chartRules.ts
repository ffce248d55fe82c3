import { html } from "../../app/templates/markup";
import { clamp } from "../../app/values/numbers";
import type { Dataset, LineChartInput, StraightVector } from "../../stats/charts/lineGeometry";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { ratingText } from "../../titles/rating/ratingText";
import type { Popularity, TitleSeason } from "../title/records";

export type SeriesChart = "seasons" | "only_seasons" | "only_episodes";

const colors = { popularity: "#28b463", season: "#ffd80a", trend: "#4CA9F9", episode: "#f77f00" };

/** Better places lie higher. The scale spans five of them at least, so that its labels are whole numbers. */
export function popularityChart(days: Popularity[]): LineChartInput {
  const positions = days.map(({ position }) => position);
  const best = Math.min(...positions);
  if (!days.length || best <= 0) return { scale: { top: null, bottom: null } };
  const vectors = days.map(({ position, date }) => ({ value: position, html: html`${date.text}<br><b>Pos:</b> ${position}` }));
  return { scale: { top: best, bottom: Math.max(...positions, best + 5) }, datasets: [{ color: colors.popularity, vectors }] };
}

const mean = (values: number[]): number => values.reduce((sum, value) => sum + value, 0) / values.length;

/** The scores of a series, or of its season `only`: each episode's, each season's own, and how each season's episodes went. */
export function seriesChart(all: TitleSeason[], kind: SeriesChart, only = 0): LineChartInput {
  const seasons = all
    .filter(({ season, episodes }) => season > 0 && episodes.length && (!only || season === only))
    .sort((one, other) => one.season - other.season);
  const vectors = seasons
    .flatMap(({ episodes }) => episodes)
    .map(({ rating, ...episode }) => ({
      value: rating || null,
      html: html`<b>Cap:</b> ${episodeLabel(episode)}<br><b>Val:</b> ${ratingText(rating)}`,
    }));
  let taken = 0;
  const spans = seasons.map((season) => {
    const start = (100 * taken) / vectors.length;
    taken += season.episodes.length;
    return { start, end: (100 * taken) / vectors.length, season };
  });
  const lines = spans.map(({ season, ...span }) => seasonLines(season, span));
  const points = kind === "only_seasons";
  const ofSeasons: Dataset[] = [
    { type: "straight", color: colors.season, points, vectors: lines.flatMap(({ own }) => own ?? []) },
    { type: "straight", color: colors.trend, points, vectors: lines.flatMap(({ trend }) => trend ?? []) },
  ];
  const ofEpisodes: Dataset = { color: colors.episode, vectors, points: kind === "seasons" ? only > 0 : vectors.length < 100 };
  return {
    scale: { top: 10, bottom: 0 },
    datasets: { only_seasons: ofSeasons, only_episodes: [ofEpisodes], seasons: [...ofSeasons, ofEpisodes] }[kind],
    separators: spans.slice(0, -1).map(({ end }) => ({ percent: end })),
  };
}

/** The trend runs from the mean of the first half of the rated episodes to that of the second. */
function seasonLines(
  { season, rating, episodes }: TitleSeason,
  span: { start: number; end: number },
): Partial<Record<"own" | "trend", StraightVector>> {
  const rated = episodes.map((episode) => episode.rating).filter((score) => score > 0);
  if (!rated.length) return {};
  const half = Math.ceil(rated.length / 2);
  const startValue = mean(rated.slice(0, half));
  const endValue = rated.length > 1 ? mean(rated.slice(half)) : startValue;
  const own = {
    ...span,
    startValue: rating,
    endValue: rating,
    html: html`<b>Temp:</b> ${season}<br><b>Val:</b> ${ratingText(rating)}`,
  };
  return {
    own: rating > 0 ? own : undefined,
    trend: { ...span, startValue, endValue, html: html`<b>Prom</b> T${season}<br><b>Val:</b> ${ratingText(mean(rated))}` },
  };
}

/** One bar for each score from 10 down, as long as its share of the most given one. */
export function voteBars(ratingVotes: Record<number, number>): { rating: number; percentWidth: number }[] {
  const counts = Array.from({ length: 10 }, (_, i) => ratingVotes[10 - i] ?? 0);
  const most = Math.max(...counts, 1);
  return counts.map((count, i) => ({ rating: 10 - i, percentWidth: (100 * count) / most }));
}

/** The score whose bar lies under a finger `y` pixels below the top. */
export const scoreUnder = (y: number, height: number): number => clamp(Math.round(9 * (1 - y / height)) + 1, 1, 10);
