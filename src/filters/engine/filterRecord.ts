import { isDifferent } from "../../app/values/isDifferent";
import { copy, empty, extend } from "../../app/values/values";
import type { FilterOptionTable } from "../../ui/controls/defaultRules";
import type { FilterRecord } from "../records";

/** Some fields of a filter record, with their new values. */
export type FilterChanges = Partial<FilterRecord>;

const noFilter: FilterRecord = {
  fichaType: [],
  available: [],
  withoutAvailable: [],
  aboutToExpire: false,
  availableType: [],
  availableQuality: false,
  availableVersion: false,
  availablePrice: false,
  country: [],
  withoutCountry: [],
  fromYear: false,
  toYear: false,
  fromDuration: false,
  toDuration: false,
  rating: false,
  contentRating: [],
  order: false,
  inCinemas: false,
  onlyPending: false,
  onlyMarked: false,
  hideMarked: false,
  hideViewed: false,
  serieStatus: [],
  genres: [],
  withoutGenres: [],
};

/** A new record that filters by nothing but the given values. */
export const startRecord = (overrides: FilterChanges = {}): FilterRecord => extend(noFilter, overrides);

/** Whether a value holds nothing back beyond what the page's default does; a field that a record lacks never does. */
export function isUsual(value: unknown, usual: unknown): boolean {
  if (value === undefined) return true;
  return usual === undefined ? empty(value) : !isDifferent(value, usual);
}

/** Whether a record filters by more than the page's defaults, in any field that counts there. */
export function isFiltered(record: FilterChanges, defaults: FilterChanges, ignored: object): boolean {
  return Object.keys(defaults).some((field) => !(field in ignored) && !isUsual(record[field], defaults[field]));
}

/** What a reset of all filters writes: the defaults of the fields that count and that the record holds. */
export function resetChanges(record: FilterChanges, defaults: FilterChanges, ignored: object): FilterChanges {
  return copy(Object.fromEntries(Object.entries(defaults).filter(([field]) => field in record && !(field in ignored))));
}

/** A field's value as a list; a single value is a list of one. */
export const listOf = (value: unknown): (string | number)[] => [value].flat().filter((each) => !empty(each)) as string[];

/** Tabs and links write a single value where the panel writes a list of one: here every list is a list. */
export const withLists = (record: FilterChanges): FilterChanges =>
  Object.fromEntries(
    Object.entries(record).map(([field, value]) => [field, Array.isArray(noFilter[field]) ? listOf(value) : value]),
  );

/** Whether two values are the same, however each is written: 7 is "7.0". */
export const isSame = (a: unknown, b: unknown): boolean => String(a) === String(b) || Number(a) === Number(b);

/** The field of the values that a list leaves out, by the field of those that it asks for. */
export const exclusions: Record<string, string> = {
  available: "withoutAvailable",
  genres: "withoutGenres",
  country: "withoutCountry",
};

const spans = [
  ["fromYear", "toYear"],
  ["fromDuration", "toDuration"],
] as const;

/** These fields, with those that share a control with them. */
export function withPartners(fields: string[]): string[] {
  const shared: (readonly string[])[] = [...Object.entries(exclusions), ...spans];
  return fields.flatMap((field) => shared.find((pair) => pair.includes(field)) ?? field);
}

/** A span with an open end reaches to the end of its scale, and is shown like that. */
export function closeSpans(record: FilterChanges, options: FilterOptionTable): FilterChanges {
  const closed = { ...record };
  for (const [from, to] of spans) {
    const steps = (options[from] ?? []).filter(({ key, ignoreInRange }) => key !== undefined && !ignoreInRange);
    if (!steps.length || empty(record[from]) === empty(record[to])) continue;
    const keys = steps.map(({ key }) => Number(key));
    if (empty(closed[from])) closed[from] = Math.min(...keys);
    if (empty(closed[to])) closed[to] = Math.max(...keys);
  }
  return closed;
}
