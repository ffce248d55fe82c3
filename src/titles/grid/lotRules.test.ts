/*
 * Pins the edges of the lot, poster and scroll speed rules with plain numbers, so no document or
 * layout is needed.
 */
import { expect, test } from "vitest";
import { isPassing, isPosterDue, lotAt, lotDistance, lotSide } from "./lotRules";

const window = { width: 400, height: 800 };
const side = lotSide(window);

test("cards fall into large squares that begin above and left of the first one", () => {
  expect(lotAt({ top: 1000, left: 100 }, side)).toEqual({
    key: "1x1",
    lotTop: -400,
    lotBottom: 1200,
    lotLeft: -400,
    lotRight: 1200,
  });
  // A lot's lower edge still belongs to it: (1200 + 400) / 1600 is exactly 1, and one pixel more
  // rounds up to 2.
  expect([1200, 1201].map((top) => lotAt({ top, left: 0 }, side).key)).toEqual(["1x1", "2x1"]);
});

test.each([
  [200, "near"],
  [1000, "middle"],
  [2000, "far"],
])("a lot that begins %i px under the window is %s", (below, distance) => {
  const lot = lotAt({ top: 1201, left: 0 }, side);
  // The lot's top lands 800 + below under the window's top; near ends at a margin of 300, middle
  // at the lot's own side, 1600.
  expect(lotDistance(lot, { top: lot.lotTop - window.height - below, left: 0 }, window)).toBe(distance);
});

test("a poster is due when its upper left corner is less than 100 px away from the window", () => {
  const isDue = (top: number, left: number) => isPosterDue({ top, left }, { top: 0, left: 0 }, window);
  expect([isDue(0, -99), isDue(0, -100), isDue(899, 0), isDue(900, 0)]).toEqual([true, false, true, false]);
  // What is left of such a card on the screen stays without its poster.
  expect(isDue(-101, 0)).toBe(false);
});

test("cards pass by when they move more than three pixels in a millisecond", () => {
  // In 16 ms up to 48 px still count as slow, in either direction; 8500 px are slow too when 5000
  // ms allow 15000.
  const move = (top: number, time: number) => isPassing({ top: 500, left: 0, time: 0 }, { top, left: 0, time });
  expect([move(548, 16), move(549, 16), move(451, 16), move(9000, 5000)]).toEqual([false, true, true, false]);
});
