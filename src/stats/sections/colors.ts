/*
 * Holds the colours of the charts: one fixed colour for each kind, and for the day grid and the
 * map a scale of shades per theme. `colorScales` picks the theme's scales, and `shade` then turns
 * a place on one of them into a colour. Day scales have four shades written out; map scales have
 * twelve, mixed when the module loads.
 */
import type { Kind } from "../records";

/** The same in every theme. */
export const colors = { movies: "#f98913", series: "#1aab57", rating: "#fbc02d", mapHighlight: "#ef5350" };

/** From the least to the most watching. */
export type Shades = Record<Kind, string[]>;

export interface ColorScales {
  day: Shades;
  map: Shades;
}

function twelveSteps(first: string, last: string): string[] {
  // `at` is 1, 3 or 5, the start of red, green or blue after the "#".
  const channel = (color: string, at: number) => Number.parseInt(color.slice(at, at + 2), 16);
  // Step 0 is `first` and step 11 is `last`. From "#45321d" to "#ff8600", red at step 5 is 69 +
  // 186 * 5 / 11, rounded to 154, or "9a". The padding keeps a small channel at two digits,
  // without which the colour would be too short.
  return Array.from({ length: 12 }, (_, step) => {
    const mixed = [1, 3, 5].map((at) => Math.round(channel(first, at) + ((channel(last, at) - channel(first, at)) * step) / 11));
    return `#${mixed.map((value) => value.toString(16).padStart(2, "0")).join("")}`;
  });
}

const light: ColorScales = {
  day: { movies: ["#ffca92", "#ffa649", "#f77f00", "#db7100"], series: ["#a8f0c6", "#66cc91", "#00b34a", "#00a043"] },
  map: { movies: twelveSteps("#ffca92", "#f77f00"), series: twelveSteps("#a8f0c6", "#00b34a") },
};

const dark: ColorScales = {
  day: { movies: ["#45321d", "#834e13", "#c16a0a", "#ff8600"], series: ["#243626", "#185930", "#0c7d39", "#00a043"] },
  map: { movies: twelveSteps("#45321d", "#ff8600"), series: twelveSteps("#243626", "#00a043") },
};

export const colorScales = (isDark: boolean): ColorScales => (isDark ? dark : light);

/** Whatever lies beyond the last shade gets that one. */
export const shade = (shades: string[], place: number): string => shades[Math.min(Math.floor(place), shades.length - 1)]!;
