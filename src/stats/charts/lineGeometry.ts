import type { Markup } from "../../app/templates/markup";

/** The values at the top and at the bottom line; either may be the larger. A null `bottom` says that nothing is known. */
export interface Scale {
  top?: number | null;
  bottom?: number | null;
}

/** Values spread evenly from edge to edge; null leaves a gap. */
export interface CurveVector {
  value: number | null;
  html: Markup;
}

/** A segment; `start` and `end` count in percent of the width. */
export interface StraightVector {
  start: number;
  end: number;
  startValue: number;
  endValue: number;
  html: Markup;
}

export type Dataset = {
  /** "#" and six hexadecimal digits. */
  color: string;
  /** Draws a marker on every value. */
  points?: boolean;
} & ({ type: "straight"; vectors: StraightVector[] } | { type?: "curve"; vectors: CurveVector[] });

export interface LineChartInput {
  scale?: Scale;
  datasets?: Dataset[];
  separators?: { percent: number }[];
}

/** In percent of the chart's content. */
export interface Point {
  left: number;
  top: number;
  html: Markup;
}

export interface ChartPoint extends Point {
  group: number;
  index: number;
  color: string;
}

const ends = ({ top = 5, bottom = 0 }: Scale): [top: number, bottom: number] => [top ?? 5, bottom ?? 0];

export function scaleLabels(scale: Scale): (number | string)[] {
  const [top, bottom] = ends(scale);
  return [0, 1, 2, 3, 4, 5].map((line) => (scale.bottom === null ? "???" : Math.round(top + ((bottom - top) * line) / 5)));
}

function percentDown(scale: Scale, value: number): number {
  const [top, bottom] = ends(scale);
  return (100 * (value - top)) / (bottom - top) || 0;
}

const pair = (x: number, y: number): string => `${Number(x.toFixed(3))} ${Number(y.toFixed(3))}`;

/** Paths in a box of 100 × 100 that keeps 5 free above and below, so that a line on the scale's end isn't cut. */
export function renderPath(scale: Scale, dataset: Dataset): string[] {
  const height = (value: number) => 5 + 0.9 * percentDown(scale, value);
  if (dataset.type !== "straight") return curves(dataset.vectors.map(({ value }) => (value === null ? null : height(value))));
  return dataset.vectors.map((each) => `M${pair(each.start, height(each.startValue))}L${pair(each.end, height(each.endValue))}`);
}

/** One path for each run of values. A lone value gets a level stub, or nothing of it would show. */
function curves(heights: (number | null)[]): string[] {
  const spacing = heights.length > 1 ? 100 / (heights.length - 1) : 200;
  const paths: string[] = [];
  heights.forEach((y, i) => {
    if (y === null) return;
    const before = heights[i - 1] ?? null;
    const x = spacing * i;
    const halfway = x - spacing / 2;
    if (before !== null) paths[paths.length - 1] += `C${pair(halfway, before)} ${pair(halfway, y)} ${pair(x, y)}`;
    else if ((heights[i + 1] ?? null) !== null) paths.push(`M${pair(x, y)}`);
    else paths.push(`M${pair(Math.max(halfway, 0), y)}L${pair(x + spacing / 2, y)}`);
  });
  return paths;
}

export function renderPoints(scale: Scale, dataset: Dataset): Point[] {
  if (dataset.type === "straight") {
    return dataset.vectors.map(({ start, end, startValue, endValue, html }) => ({
      left: (start + end) / 2,
      top: percentDown(scale, (startValue + endValue) / 2),
      html,
    }));
  }
  const gaps = dataset.vectors.length - 1;
  return dataset.vectors.flatMap(({ value, html }, i) =>
    value === null ? [] : { left: gaps ? (100 * i) / gaps : 50, top: percentDown(scale, value), html },
  );
}

/** The points of every series, whether it draws markers or not. */
export const allPoints = ({ scale = {}, datasets = [] }: LineChartInput): ChartPoint[] =>
  datasets.flatMap((dataset, group) =>
    renderPoints(scale, dataset).map((point, index) => ({ ...point, group, index, color: dataset.color })),
  );

/** The nearest across, then the nearest down; of two in one place the one drawn later, but on the top line. All in percent. */
export function nearestPoint(points: ChartPoint[], left: number, top: number): ChartPoint | undefined {
  const isBetter = (point: ChartPoint, best: ChartPoint): boolean => {
    if (point.left !== best.left) return Math.abs(left - point.left) < Math.abs(left - best.left);
    return point.top === best.top ? point.top > 0 : Math.abs(top - point.top) < Math.abs(top - best.top);
  };
  return points.reduce<ChartPoint | undefined>((best, point) => (!best || isBetter(point, best) ? point : best), undefined);
}
