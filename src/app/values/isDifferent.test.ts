/*
 * Runs `isDifferent` over a table of value pairs, then checks that sorting lists for the
 * comparison leaves the caller's own list alone.
 */
import { expect, test } from "vitest";
import { isDifferent } from "./isDifferent";

test("filter values are compared by what they mean", () => {
  // Lists are sorted as text, so both `genres` become 10, 3. Null counts as an empty record, while
  // an empty list against false is a record against a non-record, hence different.
  for (const [a, b, ignore, expected] of [
    [[2, 1], [1, 2], {}, false],
    [{ genres: ["3", "10"] }, { genres: [10, 3] }, {}, false],
    [{ a: 1 }, { a: 1, b: 2 }, {}, true],
    [{ a: 1, b: 2 }, { a: 1, b: 3 }, { b: true }, false],
    [{ a: { x: 1, y: 1 } }, { a: { x: 1, y: 2 } }, { a: { y: true } }, false],
    [{ a: { x: 1, y: 1 } }, { a: { x: 2, y: 1 } }, { a: { y: true } }, true],
    [5, "5", {}, false],
    [0, false, {}, false],
    [null, {}, {}, false],
    [[], false, {}, true],
  ] as const) {
    expect(isDifferent(a, b, ignore), JSON.stringify([a, b, ignore])).toBe(expected);
  }
});

test("comparing leaves both values as they were", () => {
  const filters = { genres: [3, 1, 2] };
  isDifferent(filters, { genres: [1, 2, 3] });
  expect(filters.genres).toEqual([3, 1, 2]);
});
