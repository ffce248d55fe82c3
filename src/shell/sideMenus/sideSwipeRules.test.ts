/*
 * Checks the two pure rules that decide on side swipes: where a touch begins, and what its first
 * moves mean. Both tables pin the values next to each limit, so that moving a limit by one pixel
 * makes a row fail. No touch events are needed, since the functions take plain numbers.
 */
import { expect, test } from "vitest";
import { judgeSwipe, touchedPlace } from "./sideSwipeRules";

test.each([
  [32, 400, "left"],
  [33, 400, "middle"],
  [357, 400, "middle"],
  [358, 400, "right"],
  [10, 82, false],
  [10, 83, "left"],
  [10, 811, "left"],
  [10, 812, false],
])("a touch at %i, %i begins at: %s", (x, y, place) => {
  // On this screen the lower limit is 844 - 24 - 8 = 812, so 811 still counts and 812 doesn't; the
  // right edge starts at 390 - 32 = 358.
  expect(touchedPlace(x, y, { width: 390, height: 844, bottomInset: 24 })).toBe(place);
});

/**
 * Angles as `judgeSwipe` takes them: 180 goes with a positive `across`, 0 with a negative one, and
 * 90 is straight up or down.
 */
const right = 180;
const left = 0;

// Only a start in the middle asks for distance: 28 pixels still wait, 29 are a swipe, whichever
// the sign. With an open panel both horizontal directions count, whatever the side.
test.each([
  ["from the edge, inwards", "left", "edge", right, 5, "swipe"],
  ["from the edge, 36° off", "left", "edge", right - 36, 5, "other"],
  ["from the right edge, inwards", "right", "edge", left, -5, "swipe"],
  ["in the middle, not far yet", "left", "middle", right, 28, "wait"],
  ["in the middle, far enough", "left", "middle", right, 29, "swipe"],
  ["in the middle, to the other side", "left", "middle", left, -40, "other"],
  ["in the middle, from the right", "right", "middle", left, -29, "swipe"],
  ["on an open panel, back", "left", "open", left, -5, "swipe"],
  ["on an open panel, 44° off", "right", "open", right - 44, 5, "swipe"],
  ["on an open panel, up or down", "left", "open", 90, 0, "other"],
] as const)("a move %s", (_case, side, start, angle, across, verdict) => {
  expect(judgeSwipe(side, start, angle, across, false)).toBe(verdict);
});

test("a finger that extends a selection neither swipes nor keeps the page from scrolling", () => {
  // 60 pixels would be far enough, so it is the selection alone that holds the verdict at "wait".
  expect(judgeSwipe("left", "middle", right, 60, true)).toBe("wait");
  // The direction is judged before the selection, so a vertical move is "other" at once.
  expect(judgeSwipe("left", "middle", 90, 0, true)).toBe("other");
});
