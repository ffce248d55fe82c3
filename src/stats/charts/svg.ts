/*
 * Builds SVG markup as strings: rectangles rounded to two decimals, a fill attribute, and the
 * element that holds the shapes.
 */
import { html, type Markup, raw } from "../../app/templates/markup";
import { round } from "../../app/values/numbers";
import type { Rectangle } from "./columnGeometry";

/** Charts have a thousand shapes and more, which a template takes several times as long to write. */
export const rect = ({ x, y, width, height, rx }: Rectangle, attributes = html``): Markup =>
  `<rect x="${round(x, 2)}" y="${round(y, 2)}" width="${round(width, 2)}" height="${round(height, 2)}" rx="${round(rx, 2)}" ${attributes}/>` as Markup;

export const fill = (color?: string): Markup => (color ? html`fill="${color}"` : html``);

/**
 * The shapes go in through raw, so they must be finished markup. The viewBox has the size of the
 * drawing, so one unit is one pixel.
 */
export const drawing = (
  classes: string,
  { width, height }: { width: number; height: number },
  shapes: Markup[],
  style = "",
): Markup =>
  html`<svg class="graphDrawing ${classes}" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" style="${style}" aria-hidden="true">${raw(shapes.join("") as Markup)}</svg>`;
