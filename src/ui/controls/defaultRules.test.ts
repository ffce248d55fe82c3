/*
 * Checks the pure rules that turn filter values into what select boxes and ranges show. Each table
 * feeds options and stored values to `singleLabel`, `multipleChoice` or `shownRange` and compares
 * the result, without any page.
 */
import { expect, test } from "vitest";
import { type FilterOption, multipleChoice, shownRange, singleLabel } from "./defaultRules";
import type { RangeKind } from "./rangeRules";

const expiry: FilterOption[] = [
  { value: "Todo", empty: true },
  { key: 7, value: "Expira en 1 semana" },
  { key: 31, value: "Expira en 1 mes" },
];

// Stored values may be numbers or strings. One that no option has, such as 365, falls back to the
// label of the `empty` option.
test.each([
  [31, "Expira en 1 mes"],
  ["31", "Expira en 1 mes"],
  [false, "Todo"],
  [null, "Todo"],
  [365, "Todo"],
])("a single box shows %j as %s", (value, label) => {
  expect(singleLabel(expiry, value)).toBe(label);
});

/**
 * A key in an array counts by its first element.
 */
const genres: FilterOption[] = [
  { value: "Todos", empty: true },
  { key: [3], value: "Drama & <i>más</i>" },
  { key: [12], value: "Misterio" },
  { key: [7], value: "Terror" },
];

test("a multiple box lists its values in the options' order, excluded ones struck through, and names as text", () => {
  expect(multipleChoice(genres, ["12", 3], [7])).toEqual({
    values: [
      { value: "3", excluded: false },
      { value: "12", excluded: false },
      { value: "7", excluded: true },
    ],
    text: "Drama &amp; &lt;i&gt;más&lt;/i&gt; | Misterio | <s>Terror</s>",
  });
  expect(multipleChoice(genres, [], undefined)).toEqual({ values: [], text: "Todos" });
  // Anything but an array counts as an empty list.
  expect(multipleChoice(genres, null, null)).toEqual({ values: [], text: "Todos" });
});

/**
 * The last option stands at 201 and is ignored when the ends are sought, so the range runs from 1
 * to 201 instead of up to 999.
 */
const minutes: FilterOption[] = [
  { value: "Durar entre", empty: true },
  { key: 1, value: "1m" },
  { key: 101, value: "1h 41m" },
  { key: 200, value: "3h 20m" },
  { key: 201, value: "3h 20m+" },
  { key: 999, value: "3h 20m+", rangeKey: 201, ignoreInRange: true },
];

// A place is a percentage of that span: 101 gives (101 - 1) / 200 = 50, and 200 gives 99.5. The
// value 500 lies beyond it and is clamped to 100.
test.each<[string, RangeKind, unknown[], number[], string]>([
  ["nothing chosen", "double", [false, false], [0, 100], ""],
  ["no lower bound", "inverted", [null], [0], ""],
  ["no upper bound", "maxIsNull", [0], [100], ""],
  ["from the first to the endless one", "double", [1, 999], [0, 100], ""],
  ["the endless one stands at the end", "double", ["200", "999"], [99.5, 100], "3h 20m - 3h 20m+"],
  ["only one of two fields", "double", [false, 101], [50, 50], "1h 41m - 1h 41m"],
  ["a lower bound", "inverted", [101], [50], "1h 41m"],
  ["a value that no option has", "maxIsNull", [51], [25], "51"],
  ["a value beyond the ends", "inverted", [500], [100], "500"],
])("where a range's points stand: %s", (_, kind, values, places, label) => {
  expect(shownRange(kind, minutes, values)).toEqual({ places, label });
});

test("a range waits for the catalogue that its ends come from", () => {
  // The only option has no key, so there are no ends to measure against; undefined tells the
  // caller to leave the range as it is.
  expect(shownRange("double", [{ value: "Desde", empty: true }], [1998, 2024])).toBeUndefined();
});
