/*
 * Supplies the options of the range controls and writes what is picked in them into the filters.
 * The methods are merged into the shared `filters` object; one group builds options of key and
 * text, the other takes the picked options and hands their keys to `filters.setValue`. A `false`
 * in place of options lifts the restriction.
 */
import { mirvela } from "../app/mirvela";
import { filters } from "./filters";
import type { YearRange } from "./records";

export interface RangeOption {
  key: number;
  value: string;
}

/**
 * Both ends are included. Rounding the count and cutting to two decimals removes floating point
 * noise: 0.2 to 30 by 0.2 gives 149 + 1 = 150 values, and the third is 0.6, not
 * 0.6000000000000001.
 */
const steps = (from: number, to: number, step: number): number[] =>
  Array.from({ length: Math.round((to - from) / step) + 1 }, (_, i) => Number((from + i * step).toFixed(2)));

/**
 * 45 gives "45m", 120 gives "2h" and 95 gives "1h 35m".
 */
const hours = (minutes: number): string =>
  minutes < 60 ? `${minutes}m` : `${Math.floor(minutes / 60)}h${minutes % 60 ? ` ${minutes % 60}m` : ""}`;

const keyOf = (option: RangeOption | false): number | false => (option ? option.key : false);

const members = {
  fichaYearValues(): RangeOption[] {
    const years: YearRange | null = mirvela.getSource("year_range");
    // Without the catalogue of years there are no options yet; with it the newest year comes
    // first.
    if (!years) return [];
    return steps(years.min, years.max, 1)
      .reverse()
      .map((key) => ({ key, value: String(key) }));
  },
  fichaDurationValues(): RangeOption[] {
    // Key 201 is no duration of its own: it stands for 200 minutes, "3h 20m", or longer.
    return [...steps(1, 200, 1).map((key) => ({ key, value: hours(key) })), { key: 201, value: "3h 20m+" }];
  },
  fichaRatingValues(): RangeOption[] {
    return steps(1, 10, 0.1).map((key) => ({ key, value: `${key}+ ★` }));
  },
  fichaAvailablePriceValues(): RangeOption[] {
    return steps(0.2, 30, 0.2).map((key) => ({ key, value: `${key.toFixed(2)} €` }));
  },
  fichaYearRange(years: { from: RangeOption; to: RangeOption } | false): void {
    filters.setValue("fromYear", years ? years.from.key : false);
    filters.setValue("toYear", years ? years.to.key : false);
  },
  fichaDurationRange(minutes: { from: RangeOption; to: RangeOption } | false): void {
    // The open option 201 becomes 200 as a lower bound and 999 as an upper one, so picking it at
    // both ends asks for 200 to 999. `false` passes through `&&` unchanged.
    filters.setValue("fromDuration", minutes && Math.min(minutes.from.key, 200));
    filters.setValue("toDuration", minutes && (minutes.to.key === 201 ? 999 : minutes.to.key));
  },
  fichaRatingRange(option: RangeOption | false): void {
    filters.setValue("rating", keyOf(option));
  },
  fichaAvailablePriceRange(option: RangeOption | false): void {
    filters.setValue("availablePrice", keyOf(option));
  },
};

export type FilterRanges = typeof members;
Object.assign(filters, members);
