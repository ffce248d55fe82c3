export function round(value: number, digits = 0): number {
  const factor = 10 ** digits;
  return Math.round(value * factor) / factor;
}

export function floor(value: number, digits = 0): number {
  const factor = 10 ** digits;
  return Math.floor(value * factor) / factor;
}

/** Where the limits cross, `most` holds. */
export const clamp = (value: number, least: number, most: number): number => Math.min(Math.max(value, least), most);

/** 1500 as 1.5K; from 100K and 100M on with one decimal less. Nothing to count gives the fallback. */
export function compactNumber(value: number | string | null | undefined, digits = 1, fallback = "--"): string | number {
  const number = Number(value);
  if (!number) return fallback;
  if (number > 999999) return `${floor(number / 1000000, number > 99999999 ? digits - 1 : digits)}M`;
  if (number > 999) return `${floor(number / 1000, number > 99999 ? digits - 1 : digits)}K`;
  return value!;
}

/** 1234567 as 1.234.567 */
export function numberFormat(value: number | string): string {
  return String(value).replace(/\B(?=(\d{3})+(?!\d))/g, ".");
}

export function rand(lowest = 0, highest = 10000000): number {
  return lowest + Math.floor(Math.random() * (highest - lowest + 1));
}
