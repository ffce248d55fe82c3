/*
 * Checks the pure geometry of reordering on plain slots, without a document: first which row a
 * lifted one replaces and how the others make way, then the same for tiles, and last the scroll
 * speed near the window's edges.
 */
import { expect, test } from "vitest";
import { centerOf, closestTile, edgeSpeed, rowShifts, rowTarget, type Slot, tileShifts } from "./reorderRules";

const below = (slots: Slot[], height: number): Slot[] => {
  const last = slots.at(-1);
  return [...slots, { left: 0, width: 300, height, top: last ? last.top + last.height : 0 }];
};
const rows = [50, 50, 50, 50, 50].reduce(below, []);
/**
 * Tops are 0, 50, 130 and 180, so a row's own shift and its neighbours' shifts differ.
 */
const uneven = [50, 80, 50, 50].reduce(below, []);

// The lifted row's centre starts at 125. Touching an edge, at 100 or 150, changes nothing, since
// both comparisons are strict.
test.each([
  ["at its own place", 2, 125, 2],
  ["just short of the row above", 2, 100, 2],
  ["over the near edge of the row above", 2, 99, 1],
  ["far above the list", 2, -80, 0],
  ["just short of the row below", 2, 150, 2],
  ["over the near edge of the row below", 2, 151, 3],
  ["far below the list", 2, 900, 4],
])("a lifted row takes a place: %s", (_, lifted, y, target) => {
  expect(rowTarget(rows, lifted, { x: 0, y })).toBe(target);
});

test.each([
  ["up over two", rows, 2, 0, [50, 50, -100, 0, 0]],
  ["down over one", rows, 2, 3, [0, 0, 50, -50, 0]],
  ["back to its own place", rows, 2, 2, [0, 0, 0, 0, 0]],
  ["up over a taller one", uneven, 2, 1, [0, 50, -80, 0]],
  ["down over a taller one", uneven, 0, 1, [80, -50, 0, 0]],
])("the rows make way: %s", (_, slots, lifted, target, shifts) => {
  // Adding 0 turns a -0 into 0, which toEqual tells apart.
  expect(rowShifts(slots, lifted, target).map(({ y }) => y + 0)).toEqual(shifts);
});

/** Three tiles of 100 by 50 in each row. */
const tiles = Array.from({ length: 6 }, (_, i): Slot => ({ left: (i % 3) * 100, top: i < 3 ? 0 : 50, width: 100, height: 50 }));

test("tiles between the lifted one and its target move up or back by one slot", () => {
  const target = closestTile(tiles, 1, centerOf(tiles[4]!));
  expect(target).toBe(4);
  const moves = (lifted: number, to: number) => tileShifts(tiles, lifted, to).map(({ x, y }) => [x, y]);
  // Tile 3 opens the second row, so one slot back is the end of the first: 200 right, 50 up.
  expect(moves(1, 4)).toEqual([
    [0, 0],
    [0, 50],
    [-100, 0],
    [200, -50],
    [-100, 0],
    [0, 0],
  ]);
  expect(moves(4, 1)).toEqual([
    [0, 0],
    [100, 0],
    [-200, 50],
    [100, 0],
    [0, -50],
    [0, 0],
  ]);
});

// The speed grows by 10 for each pixel inside the outer 100: at 824, 20 from the bottom, it is
// (100 - 20) * 10 = 800.
test.each([
  [0, -1000],
  [99, -10],
  [100, 0],
  [744, 0],
  [824, 800],
  [844, 1000],
])("a finger at %i of 844 scrolls the page by %i px a second", (y, speed) => {
  expect(edgeSpeed(y, 844)).toBe(speed);
});
