import { clamp } from "../../app/values/numbers";
import { ratingText } from "../rating/ratingText";
import type { Ficha } from "../records";
import type { Tab } from "./tabState";

/** A tab's titles once the service has listed these: the known ones keep their places, and what is held stays as it is. */
export function mergeTitles({ titles, held }: Pick<Tab, "titles" | "held">, listed: { id: number; by: number }[]): Tab["titles"] {
  const ids = new Set(listed.map(({ id }) => id));
  const merged = new Map([...titles].filter(([id]) => ids.has(id) || held.get(id)));
  for (const { id, by } of listed) if (!merged.has(id) && held.get(id) !== false) merged.set(id, by);
  return merged;
}

/** Titles as lines of text, to be shared or copied. */
export const titlesText = (titles: Pick<Ficha, "title" | "year" | "rating" | "url">[], withLinks = false): string =>
  titles
    .map(({ title, year, rating, url }) => {
      const name = year ? `${title} (${year})` : title;
      return `${name} | ${ratingText(rating)}★${withLinks && url ? ` | ${url}` : ""}\n`;
    })
    .join("");

export interface Position {
  pageX: number;
  pageY: number;
}

/** Against the right or the lower edge, wherever that comes to lie. */
export const AT_EDGE = 999999;

/** Where the bubble stands between these limits, and what is stored of it. */
export function placeBubble(wanted: Position, least: Position, most: Position): { shown: Position; stored: Position } {
  const along = (axis: keyof Position) => clamp(wanted[axis], least[axis], most[axis]);
  const kept = (axis: keyof Position) => (wanted[axis] >= most[axis] ? AT_EDGE : along(axis));
  return { shown: { pageX: along("pageX"), pageY: along("pageY") }, stored: { pageX: kept("pageX"), pageY: kept("pageY") } };
}

/** Let go at more than 200 px a second, the bubble flies on for a sixth of a second. */
export function fling(at: Position, speed: Position): Position {
  if (Math.max(Math.abs(speed.pageX), Math.abs(speed.pageY)) <= 200) return at;
  return { pageX: at.pageX + speed.pageX / 6, pageY: at.pageY + speed.pageY / 6 };
}
