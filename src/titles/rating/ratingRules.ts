import type { Action } from "../../app/actions/action";
import type { WindowSize } from "../../app/types";
import { clamp } from "../../app/values/numbers";
import type { SafeArea } from "../../shell/device/safeArea";
import { ratingText } from "./ratingText";

/** Everybody's average with the user's own score; 0 stands for none. */
export interface Score {
  rating: number;
  userRating: number;
  votes: number;
}

type Given = number | string | null | undefined;

/** The average after a user has given, changed or (with 0) removed his score. */
export function averageWith(newScore: Given, average: Given, oldScore: Given, votes: Given): Score {
  const added = Number(newScore) || 0;
  const removed = Number(oldScore) || 0;
  const rating = Number(average) || 0;
  const counted = Number(votes) || 0;
  if (!added && !removed) return { rating, userRating: 0, votes: counted };
  const others = Math.max(counted - (removed ? 1 : 0), 0);
  const ofOthers = others && rating * counted - removed;
  const all = others + (added ? 1 : 0);
  return { rating: all && (ofOthers + added) / all, userRating: added, votes: all };
}

/** What the `rating` component draws. */
export interface RatingBar {
  ratingCurrentWidth: number;
  ratingOrangeWidth: number;
  ratingRound: string;
  rating: number;
  userRating: number;
  function: Action;
  functionDelete: Action | "";
  decimal: 0 | 1;
  valueText: boolean;
}

/** A bar is 120 pixels long for 10 points. */
export const barWidth = (score: Given): number => (120 * (Number(score) || 0)) / 10;

export function ratingBar(
  average: Given,
  userScore: Given,
  rateAction: Action,
  deleteAction: Action | "",
  halves: boolean,
  valueText: boolean,
): RatingBar {
  return {
    ratingCurrentWidth: barWidth(average),
    ratingOrangeWidth: barWidth(userScore),
    ratingRound: ratingText(average ?? 0),
    rating: Number(average) || 0,
    userRating: Number(userScore) || 0,
    function: rateAction,
    functionDelete: deleteAction,
    decimal: halves ? 1 : 0,
    valueText,
  };
}

export interface PickedScore {
  value: number;
  /** Far enough to the left of the bar to take the score away. */
  removes: boolean;
}

/** The score under a pointer that is `position` pixels from the left edge of a bar of that width. */
export function scoreAt(position: number, width: number, halves: boolean): PickedScore {
  const score = halves ? Math.ceil(position / (width / 20)) / 2 : Math.ceil(position / (width / 10));
  return { value: clamp(score, 1, 10), removes: score < 0 };
}

const words: [lowest: number, word: string][] = [
  [9.5, "Excelente"],
  [9, "Muy buena"],
  [8, "Notable"],
  [7, "Buena"],
  [6, "Interesante"],
  [5, "Aceptable"],
  [4, "Regular"],
  [3, "Mala"],
  [2, "Muy mala"],
  [1, "Pésima"],
];

export function scoreWord({ value, removes }: PickedScore, userScore: number): string {
  if (removes) return userScore ? "Eliminar valoración" : "Cancelar valoración";
  return words.find(([lowest]) => value >= lowest)?.[1] ?? "";
}

/** Where a bar goes, from its top left corner, to stand enlarged in the middle of what the safe areas leave of the window. */
export function enlargedBar(
  bar: { left: number; top: number },
  window: WindowSize,
  safe: SafeArea,
): { x: number; y: number; scale: number } {
  const width = window.width - safe.left - safe.right;
  const height = window.height - safe.top - safe.bottom;
  const barLength = Math.min(width - (220 * width) / 520, 360);
  const scale = barLength / 120;
  return {
    x: Math.round((width - barLength) / 2 + safe.left - bar.left),
    y: Math.round((height - 24 * scale) / 2 + safe.top - bar.top),
    scale,
  };
}
