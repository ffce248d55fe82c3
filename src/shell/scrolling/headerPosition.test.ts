/*
 * Checks how far the header is moved up after a scroll, with and without a first block above the
 * content.
 */
import { expect, test } from "vitest";
import { followScroll } from "./headerPosition";

// Columns after the name: hidden, from, to, start, expected. For example 56 + 390 - 400 = 46,
// while 40 + 200 - 100 = 140 is held at 56.
test.each([
  ["follows down one to one", 0, 0, 30, undefined, 30],
  ["comes back as soon as the content does", 56, 400, 390, undefined, 46],
  ["never moves further than its height", 40, 100, 200, undefined, 56],
  ["stays whole above the page's own first block", 0, 277, 200, 277, 0],
  ["follows from the end of that block", 0, 277, 300, 277, 23],
  ["is whole again once the block is reached", 56, 500, 277, 277, 0],
])("the header %s", (_, hidden, from, to, start, expected) => {
  expect(followScroll(hidden, from, to, start)).toBe(expected);
});
