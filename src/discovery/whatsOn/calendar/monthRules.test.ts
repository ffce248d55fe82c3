/*
 * Pins down the month arithmetic, the dots and the grouping that the calendar relies on.
 */
import { expect, test } from "vitest";
import type { Release } from "../releases/records";
import { groupReleases, rightReleases } from "../releases/releaseRules";
import { dotColors, monthCells, monthsAround, monthText } from "./monthRules";

// Month, year, weeks, empty places before the 1st, and days. August 2026 starts on a Saturday: 5
// places and 31 days make 36, which need 6 weeks.
test.for([
  [2, 2027, 4, 0, 28],
  [2, 2028, 5, 1, 29],
  [8, 2026, 6, 5, 31],
  [3, 2026, 6, 6, 31],
] as const)("month %i of %i has %i weeks", ([month, year, weeks, before, days]) => {
  const cells = monthCells({ month, year });
  expect([cells.length / 7, cells.indexOf(1), Math.max(...cells)]).toEqual([weeks, before, days]);
});

test("the menu of months runs over the ends of the year", () => {
  const texts = monthsAround({ month: 2, year: 2026 }).map(monthText);
  expect([texts[0], texts.at(-1)]).toEqual(["Octubre de 2025", "Enero de 2027"]);
});

test("a title that comes out in two countries is in two groups, with one dot", () => {
  const release = (id: number, country: number, posterColor: string) => ({
    type: 1,
    lang: 1,
    country,
    ficha: { id, posterColor },
  });
  const releases = [
    release(10, 1, "aaaaaa"),
    release(10, 2, "aaaaaa"),
    release(9, 1, "bbbbbb"),
    release(11, 2, '"><b>'),
  ] as Release[];
  // Title 10 is listed once under each country.
  expect(groupReleases(releases).map(({ fichas }) => fichas.map(({ id }) => id).join())).toEqual(["10,9", "10,11"]);
  // Ordered by the ids 9, 10, 11; the last colour isn't a hex one and becomes an empty string,
  // which keeps its place.
  expect(dotColors(releases)).toEqual(["bbbbbb", "aaaaaa", ""]);
});

test.for([
  [[1, 2, 3], []],
  [[2], ["2"]],
  [null, []],
])("the saved kinds %j are %j", ([fichaType, kinds]) => {
  // Both [1, 2, 3] and null come out empty, while a single 2 stays, as a string.
  expect(rightReleases({ userSettings: { fichaType } }).userSettings.fichaType).toEqual(kinds);
});
