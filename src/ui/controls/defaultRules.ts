import { html, type Markup } from "../../app/templates/markup";
import { isDifferent } from "../../app/values/isDifferent";
import { clamp } from "../../app/values/numbers";
import { empty, inArray } from "../../app/values/values";
import type { ChosenValue } from "../menus/selectChoice";
import { type RangeEntry, type RangeKind, rangeChoice, rangeSteps } from "./rangeRules";

/** A value that a filter can have. */
export interface FilterOption {
  key?: number | string | (number | string)[];
  value: string;
  /** Its label stands for an empty choice. */
  empty?: boolean;
  /** Where it stands on a range, if not at its key. */
  rangeKey?: number;
  /** It doesn't count when the ends of a range are looked for. */
  ignoreInRange?: boolean;
}

/** The options of each field, in the order in which they are shown. */
export type FilterOptionTable = Record<string, FilterOption[]>;

const emptyLabel = (options: FilterOption[]): string | undefined => options.findLast((option) => option.empty)?.value;

/** What a single select box shows; nothing when the options have no words for the value. */
export function singleLabel(options: FilterOption[], value: unknown): string | undefined {
  return options.find(({ key }) => !isDifferent(key, value))?.value ?? emptyLabel(options);
}

/** What a multiple select box holds and shows, in the order of its options. */
export function multipleChoice(
  options: FilterOption[],
  chosen: unknown,
  excluded: unknown,
): { values: ChosenValue[]; text: Markup | undefined } {
  const has = (list: unknown, key: unknown) => Array.isArray(list) && inArray(list, key);
  const labels = new Map<string, Markup>();
  const values: ChosenValue[] = [];
  for (const { key: ownKey, value: label } of options) {
    const key = Array.isArray(ownKey) ? ownKey[0] : ownKey;
    const isExcluded = !has(chosen, key);
    if (key === undefined || labels.has(String(key)) || (isExcluded && !has(excluded, key))) continue;
    labels.set(String(key), isExcluded ? html`<s>${label}</s>` : html`${label}`);
    values.push({ value: String(key), excluded: isExcluded });
  }
  const nothing = emptyLabel(options);
  const text = labels.size ? ([...labels.values()].join(" | ") as Markup) : nothing === undefined ? undefined : html`${nothing}`;
  return { values, text };
}

export interface ShownRange {
  places: number[];
  label: string;
}

const wholeRange: Record<RangeKind, number[]> = { double: [0, 100], inverted: [0], maxIsNull: [100] };

/**
 * Where a range's points stand for the values of its fields, and what it says. A value that isn't among the options stands
 * at its own number; a double range with one value has both points there.
 */
export function shownRange(kind: RangeKind, options: FilterOption[], values: unknown[]): ShownRange | undefined {
  const chosen = values.filter((value) => !empty(value) && !Number.isNaN(Number(value)));
  if (!chosen.length) return { places: wholeRange[kind], label: "" };
  const ends = options.filter(({ key, ignoreInRange }) => key !== undefined && !ignoreInRange).map(toEntry);
  if (!ends.length) return undefined;
  const entries = chosen.map((value) => {
    const option = options.find(({ key }) => key !== undefined && Number(key) === Number(value));
    return toEntry(option ?? { key: Number(value), value: String(value) });
  });
  const points = rangeSteps(entries, ends)
    .map(({ entry, place }) => ({ entry, place: clamp(place, 0, 100) }))
    .sort((a, b) => a.place - b.place);
  if (kind === "double" && points.length === 1) points.push(points[0]!);
  return { places: points.map(({ place }) => place), label: rangeChoice(kind, points).label };
}

const toEntry = ({ key, rangeKey, value }: FilterOption): RangeEntry => ({ key: rangeKey ?? Number(key), value });
