import { empty } from "../../app/values/values";
import type { ShortcutChip } from "../records";
import { exclusions, type FilterChanges, isSame, listOf } from "./filterRecord";

/** What a chip stands for: the code of its field, and a value. */
export type Shortcut = Pick<ShortcutChip, "filter" | "value">;

/** The fields by their codes. Other codes stand for no field. */
const lists: Record<number, string> = {
  1: "fichaType",
  2: "genres",
  3: "available",
  4: "country",
  11: "availableType",
  15: "contentRating",
};
const singles: Record<number, string> = {
  7: "aboutToExpire",
  10: "rating",
  12: "availableQuality",
  13: "availableVersion",
  14: "availablePrice",
};
const spans: Record<number, [from: string, to: string]> = { 8: ["fromYear", "toYear"], 9: ["fromDuration", "toDuration"] };

/** How many types of title there are; all of them together restrict nothing. */
const allTypes = 3;

/** Whether a record filters by what the chip stands for; undefined when that is no field. */
export function isApplied({ filter, value }: Shortcut, record: FilterChanges): boolean | undefined {
  const [list, single, span] = [lists[filter], singles[filter], spans[filter]];
  if (list) return listOf(record[list]).some((each) => isSame(each, value));
  if (single) return !empty(record[single]) && isSame(record[single], value);
  const ends = value.split("-");
  return span?.every((field, i) => (empty(record[field]) ? empty(ends[i]) : isSame(record[field], ends[i])));
}

/** All of a record that bears on a chip, as a text: while it stays the same, so does the chip. */
export function basisOf(chip: Shortcut, record: FilterChanges): string {
  const list = lists[chip.filter];
  // The other values of a list have chips of their own; a country takes the place of the others.
  if (list && list !== "country") return String(isApplied(chip, record));
  const fields = [list ?? singles[chip.filter] ?? spans[chip.filter] ?? []].flat();
  return fields.map((field) => (empty(record[field]) ? "" : record[field])).join("-");
}

/** What a tap on a chip changes: its filter is added, or taken away where the chip is lit. */
export function tapShortcut(chip: Shortcut, record: FilterChanges, adds = !isApplied(chip, record)): FilterChanges {
  const { filter, value } = chip;
  const [list, single, span] = [lists[filter], singles[filter], spans[filter]];
  if (list) return tapInList(list, value, adds, record);
  if (single) return { [single]: adds && value };
  if (!span) return {};
  const [from, to = false] = adds ? value.split("-") : [false];
  return { [span[0]]: from, [span[1]]: to };
}

function tapInList(field: string, value: string, adds: boolean, record: FilterChanges): FilterChanges {
  const others = (name: string) => listOf(record[name]).filter((each) => !isSame(each, value));
  if (!adds) return { [field]: field === "country" ? [] : others(field) };
  const chosen = field === "country" ? [value] : [...others(field), value];
  const without = exclusions[field];
  return {
    [field]: field === "fichaType" && chosen.length === allTypes ? [] : chosen,
    // A value that is asked for can't be left out at the same time.
    ...(without && { [without]: others(without) }),
  };
}
