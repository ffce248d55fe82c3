/*
 * Pins down the two pure rules behind the shortcut chips: whether a record already filters by a
 * chip, and which changes a tap on it makes. Both are table tests, with a row per kind of field:
 * lists, single values and spans. No page is needed, since a chip is just a code and a text.
 */
import { expect, test } from "vitest";
import type { FilterChanges } from "./filterRecord";
import { isApplied, tapShortcut } from "./shortcutRules";

/**
 * Chip values are texts even where the record holds numbers, so the rows mix both forms on
 * purpose: "7.0" has to match 7.
 */
const chip = (filter: number, value: string) => ({ filter, value });

// A span without a hyphen has no upper end: "2000" matches fromYear 2000 only while toYear is
// empty. The last row has a code that stands for no field, which gives undefined instead of false.
test.each<[filter: number, value: string, record: FilterChanges, applied: boolean | undefined]>([
  [1, "2", { fichaType: 2 }, true],
  [1, "2", { fichaType: ["1", "2"] }, true],
  [1, "2", { fichaType: [] }, false],
  [2, "6", { genres: [6] }, true],
  [2, "6", { genres: ["3"], withoutGenres: ["6"] }, false],
  [4, "1", {}, false],
  [10, "7.0", { rating: 7 }, true],
  [10, "7.5", { rating: "7.0" }, false],
  [12, "4k", { availableQuality: "hd" }, false],
  [8, "1990-1999", { fromYear: 1990, toYear: "1999" }, true],
  [8, "1990-1999", { fromYear: 1990, toYear: false }, false],
  [8, "2000", { fromYear: 2000, toYear: false }, true],
  [8, "2000", { fromYear: false, toYear: 2000 }, false],
  [9, "0-90", { fromDuration: "0", toDuration: "90" }, true],
  [5, "1", {}, undefined],
])("chip %s %s with %o: %s", (filter, value, record, applied) => {
  expect(isApplied(chip(filter, value), record)).toBe(applied);
});

// The expected changes hold just the fields that the tap touches, not the whole record. Values
// already in a list keep their type, and the added one is the chip's text, hence [1, "2"].
// Choosing the third type empties the list, because all types together restrict nothing.
test.each<[what: string, filter: number, value: string, record: FilterChanges, changes: FilterChanges]>([
  ["adds to a list", 11, "free", { availableType: ["ads"] }, { availableType: ["ads", "free"] }],
  ["takes out of a list", 2, "6", { genres: [3, 6] }, { genres: [3] }],
  [
    "no longer leaves out what it asks for",
    2,
    "6",
    { genres: [], withoutGenres: ["6", "7"] },
    { genres: ["6"], withoutGenres: ["7"] },
  ],
  ["joins the type that a tab has chosen", 1, "2", { fichaType: 1 }, { fichaType: [1, "2"] }],
  ["of the last type restricts nothing", 1, "3", { fichaType: ["2", 1] }, { fichaType: [] }],
  ["replaces the country", 4, "2", { country: ["1"], withoutCountry: [] }, { country: ["2"], withoutCountry: [] }],
  ["chooses a value", 10, "7", { rating: 5 }, { rating: "7" }],
  ["takes a value back", 10, "7", { rating: "7.0" }, { rating: false }],
  ["chooses a span", 8, "1990-1999", { fromYear: 1980 }, { fromYear: "1990", toYear: "1999" }],
  ["chooses a span without an end", 9, "90", { toDuration: 60 }, { fromDuration: "90", toDuration: false }],
  ["takes a span back", 8, "1990-1999", { fromYear: 1990, toYear: 1999 }, { fromYear: false, toYear: false }],
])("a tap %s", (_what, filter, value, record, changes) => {
  // No third argument is given, so the record alone decides whether the tap adds or takes away.
  expect(tapShortcut(chip(filter, value), record)).toEqual(changes);
});
