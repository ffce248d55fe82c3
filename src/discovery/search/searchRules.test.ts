/*
 * Checks that reopening a known title moves it to the front without a duplicate, and that twenty
 * are kept.
 */
import { expect, test } from "vitest";
import { withHit } from "./searchRules";

test("a title that is opened again comes first, and the twenty-first pushes the oldest out", () => {
  const twenty = Array.from({ length: 20 }, (_, i) => i + 1);
  expect(withHit([1, 2, 3], 2)).toEqual([2, 1, 3]);
  expect(withHit(twenty, 21)).toEqual([21, ...twenty.slice(0, 19)]);
});
