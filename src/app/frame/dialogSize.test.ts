/*
 * Checks `dialogSize` on both sides of its two limits, 420 and 360 px.
 */
import { expect, test } from "vitest";
import { dialogSize } from "./dialogSize";

test.each([
  [420, 380, 180],
  [419, 320, 190],
  [360, 320, 190],
  [359, 280, 204],
])("a window of %i px has dialogs of %i by %i px", (windowWidth, width, height) => {
  expect(dialogSize(windowWidth, [180, 190, 204])).toEqual({ width, height });
});
