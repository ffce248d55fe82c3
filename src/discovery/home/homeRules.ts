import { bezier } from "../../app/frame/animate";
import { clamp } from "../../app/values/numbers";
import { episodeLabel } from "../../titles/marks/episodeRules";
import type { HighlightedItem, SystemMessage } from "./records";

/** The line over a highlighted title, which says why it is there. */
export function supText({ type, ficha: { episode, by } }: HighlightedItem): string {
  const texts = {
    episode_pending: `Siguiente capítulo pendiente: ${episode ? episodeLabel(episode) : ""}`,
    movie_pending: "Película pendiente",
    affinity_recommendations: "Te recomendamos",
    friends_recommendations: `${by?.name ?? ""} te recomienda`,
  };
  return Object.hasOwn(texts, type) ? texts[type] : "";
}

export interface Slides {
  current: number;
  total: number;
  width: number;
}

const resistance = bezier(0.3, 0.75, 0.8, 1);

/** How far the slides follow a finger that has gone from `startX` to `x`: all the way, but less and less beyond their ends. */
export function dragged({ current, total, width }: Slides, startX: number, x: number): number {
  const distance = x - startX;
  if (distance > 0 ? current > 0 : current < total - 1) return distance;
  const limit = 0.8 * (distance > 0 ? width - startX : startX);
  return limit > 0 ? Math.sign(distance) * 0.403 * resistance(Math.min(Math.abs(distance) / limit, 1)) * limit : 0;
}

/** Where the slides come to rest: a flick decides by its direction, a slow drag has to pass half the window. */
export function slideAfter({ current, total, width }: Slides, distance: number, speed: number): number {
  const way = Math.abs(speed) > 200 ? speed : Math.abs(distance) > width / 2 ? distance : 0;
  return clamp(current - Math.sign(way), 0, total - 1);
}

/** How many TV cards stand side by side in a window of this width, less its safe areas. */
export const tvColumns = (width: number): number => Math.max(2, Math.round((width - 20) / 180));

/** Choosing nothing means choosing all. */
export function toggled(chosen: string[], code: string, all: string[]): string[] {
  const next = chosen.includes(code) ? chosen.filter((other) => other !== code) : [...chosen, code];
  return next.length ? next : all;
}

/** The first message that this run has not shown, and this device not as often as it asks for. */
export const dueMessage = (messages: SystemMessage[], counts: Record<string, number>, shownNow: Set<string>) =>
  messages.find(({ id, times }) => !shownNow.has(String(id)) && (counts[id] ?? 0) < Number(times));
