import { fichasJs } from "../fichasJs";

/** A rating as it is shown: 7 as 7.0, 7.25 as 7.3, and "--" for none. */
export function ratingText(value: number | string, decimals = 1): string {
  const factor = 10 ** decimals;
  // The correction keeps values such as 1.005, which binary numbers hold a little too low, on their side of the half.
  const rounded = Math.round(Number(value) * factor * (1 + Number.EPSILON)) / factor;
  if (!rounded) return "--";
  return rounded < 10 ? rounded.toFixed(decimals) : String(rounded);
}

const members = {
  ratingRound(value: number | string, decimals = 1): string {
    return ratingText(value, decimals);
  },
};

export type RatingText = typeof members;
Object.assign(fichasJs, members);
