/*
 * Checks which area a touch gets, by order, axis and remaining way, and how far and how long a
 * fling runs. Areas are listed from the inside out.
 */
import { expect, test } from "vitest";
import { fling, scrolledArea } from "./touchScrollRules";

/**
 * With the end at 100, an area at 100 can only go back, while one at 50 can go either way.
 */
const area = (name: string, isVertical: boolean, position: number, notSideways = false) => ({
  name,
  isVertical,
  position,
  end: 100,
  notSideways,
});
const row = area("row", false, 0);
const inner = area("inner list", true, 100);
const outer = area("outer list", true, 50);
const swiped = area("swiped by another", false, 1, true);
const panel = area("panel", true, 50, true);

test.each([
  ["a vertical move on a row scrolls the list around it", [row, outer], true, true, "outer list"],
  ["a horizontal move scrolls the row", [row, outer], false, true, "row"],
  ["a list at its end hands over to the one around it", [inner, outer], true, true, "outer list"],
  ["and takes the way back itself", [inner, outer], true, false, "inner list"],
  ["a horizontal move without a row goes to the list", [outer], false, true, "outer list"],
  ["but not to one that has other plans for it", [panel], false, true, undefined],
  ["a horizontal move that somebody else handles is his", [swiped, outer], false, false, "swiped by another"],
  ["where nothing can move, the outermost holds on", [inner, { ...outer, position: 100 }], true, true, "outer list"],
])("%s", (_case, areas, isVertical, forward, expected) => {
  expect(scrolledArea(areas, isVertical, forward)?.name).toBe(expected);
});

// The duration is held between 2 and 3.5 s: 1000 px/s would give 1 s, so it runs for 2 s and
// covers 0.366 * 1000 * 2 = 732 px.
test.each([
  [1000, 2, 732],
  [3000, 3, 3294],
  [-1000, 2, -732],
])("a release at %i px/s runs on for %i s", (speed, seconds, distance) => {
  expect(fling(speed, seconds)).toEqual({ distance: expect.closeTo(distance), isOver: true });
  expect(fling(speed, seconds - 0.1).isOver).toBe(false);
});
