/*
 * Checks keepInWindow in a window 390 wide: a centred text 100 wide keeps its point between 58 and
 * 332, one beside it stops at 282.
 */
import { expect, test } from "vitest";
import { keepInWindow } from "./tooltip";

test.each([
  ["stays where it is asked to in the middle", 200, false, 200],
  ["keeps clear of the left side", 20, false, 58],
  ["keeps clear of the right side", 390, false, 332],
  ["keeps clear of the right side when it stands beside its point", 350, true, 282],
])("a text 100 wide %s", (_case, x, toRight, place) => {
  expect(keepInWindow(x, 100, toRight, 390)).toBe(place);
});
