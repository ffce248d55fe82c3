/*
 * Checks the rules behind badges and profiles without a page or the service. Profile data passes
 * through `rightProfile` first, so counts that come as texts are covered as well.
 */
import { expect, test } from "vitest";
import { holdersText, tileRow } from "./badges/badgeRules";
import { counters, ratingBars, statsYear } from "./profile/profileRules";
import { rightProfile } from "./rightRecords";

// One case for each number of decimals: three below 0.1, two below 1, otherwise one.
test.each([
  [0.04567, "0.046"],
  [0.4567, "0.46"],
  [45.67, "45.7"],
])("a share of %f per cent is told as %s", (percent, shown) => {
  expect(holdersText({ users: 12, percent })).toBe(`12 usuarios tienen esta insignia (${shown}%)`);
});

// 376 is the widest row for 7 tiles, with the full gap of 16; one pixel more makes 8.
test.each([
  [328, { perRow: 7, gap: 8 }],
  [376, { perRow: 7, gap: 16 }],
  [390, { perRow: 8, gap: 10 }],
])("badges fill a row of %i pixels from edge to edge", (width, row) => {
  expect(tileRow(width)).toEqual(row);
});

// Months count from 0, so these are 28 February and 1 March.
test("the statistics are last year's until the end of February", () => {
  expect([new Date(2025, 1, 28), new Date(2025, 2, 1)].map(statsYear)).toEqual([2024, 2025]);
});

test("ratings stand from the highest down, as long as their share of the most given one", () => {
  // Ratings are numbered from 1 in the order given: "9" belongs to 1 and "36" to 2, whose bar is
  // the full one.
  const given = (...counts: string[]) => rightProfile({ ratings: counts.map((count, i) => ({ rating: i + 1, count })) }).ratings;
  const bars = (...counts: string[]) => ratingBars(given(...counts)).map(({ rating, percentWidth }) => [rating, percentWidth]);
  expect(bars("9", "36")).toEqual([
    [2, 100],
    [1, 25],
  ]);
  // The divisor is at least 1, so no votes give 0 and not NaN.
  expect(bars("0")).toEqual([[1, 0]]);
});

test("one vote and one reply are singular, also when they come as texts", () => {
  const [votes, comments] = counters(rightProfile({ stats: { receivedUpVotes: "1", comments: "1", replies: "1" } }));
  expect([votes?.main, votes?.more, comments?.main, comments?.more]).toEqual([
    "1 positivo",
    "0 negativos",
    "1 comentarios",
    "1 respuesta",
  ]);
});
