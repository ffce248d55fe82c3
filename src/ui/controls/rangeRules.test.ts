/*
 * Checks the pure range rules on five years whose places on the track are 100, 75, 50, 25 and 0.
 * The first table sends raw places through `nearestStep`, `rangeChoice` and `rangeLine` in turn,
 * as a drag does; the other tests cover keyboard steps and the spoken texts.
 */
import { expect, test } from "vitest";
import { nearestStep, neighbourStep, type RangeKind, rangeChoice, rangeLine, rangeSteps, spokenPoints } from "./rangeRules";

/** Newest first, as the catalogue of years has them. */
const years = rangeSteps([2020, 2015, 2010, 2005, 2000].map((key) => ({ key, value: `${key}` })));

// In the first row 26 and 74 snap to 25 and 75, which are 2005 and 2015. A range whose line covers
// 0 to 100 has an empty label.
test.each<[string, RangeKind, number[], string, [number, number]]>([
  ["two points", "double", [26, 74], "2005 - 2015", [25, 75]],
  ["two points that have crossed", "double", [74, 26], "2005 - 2015", [25, 75]],
  ["two points on one value", "double", [50, 50], "2010 - 2010", [50, 50]],
  ["two points at both ends hold nothing back", "double", [100, 0], "", [0, 100]],
  ["a lower bound", "inverted", [49], "2010", [50, 100]],
  ["a lower bound dragged past the left end", "inverted", [-40], "", [0, 100]],
  ["a lower bound at the right end", "inverted", [130], "2020", [100, 100]],
  ["an upper bound", "maxIsNull", [10], "2000", [0, 0]],
  ["an upper bound dragged past the right end", "maxIsNull", [130], "", [0, 100]],
])("what a range says and how long its line is: %s", (_, kind, places, label, line) => {
  const points = places.map((place) => nearestStep(years, place));
  const choice = rangeChoice(kind, points);
  expect(choice.label).toBe(label);
  expect(Boolean(choice.value)).toBe(label !== "");
  const shown = points.map(({ place }) => place);
  // The line is worked out from snapped places, so -40 counts as 0 here.
  expect(rangeLine(kind, shown)).toEqual(line);
});

test("the keyboard moves a point by one value, and no further than the end", () => {
  const from = (place: number, direction: 1 | -1) => neighbourStep(years, place, direction).place;
  // From 100 nothing lies further right, so the search falls back to all steps and finds 100
  // again.
  expect([from(50, 1), from(50, -1), from(100, 1), from(0, -1)]).toEqual([75, 25, 100, 0]);
});

// Results keep the order of the points, not of the values: with 75 first, "hasta" comes first.
test.each<[places: number[], label: string, spoken: string[]]>([
  [[25, 75], "2005 - 2015", ["Año, desde: 2005", "Año, hasta: 2015"]],
  [[75, 25], "2005 - 2015", ["Año, hasta: 2015", "Año, desde: 2005"]],
  [[0, 100], "", ["Año, desde: Sin límite", "Año, hasta: Sin límite"]],
  [[50], "2010", ["Año: 2010"]],
])("points at %j say their own names and values", (places, label, spoken) => {
  expect(spokenPoints("Año", places, label).map(({ name, value }) => `${name}: ${value}`)).toEqual(spoken);
});
