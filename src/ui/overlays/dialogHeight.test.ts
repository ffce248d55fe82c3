/*
 * Pins the pixel arithmetic of capping a dialog's estimate to the window and padding it to full
 * height.
 */
import { expect, test } from "vitest";
import { fitDialog, fullDialog } from "./dialogHeight";

// With the 24px status bar, 700 leaves 676 - 128 = 548; 350 leaves 326, under 340, so 326 - 32 =
// 294.
test.each([
  [400, 700, { height: 400, scroll: false }],
  [689, 700, { height: 548, scroll: true }],
  [400, 350, { height: 294, scroll: true }],
])("an estimate of %i in a window of %i", (estimate, windowHeight, fitted) => {
  expect(fitDialog(estimate, windowHeight, 24)).toEqual(fitted);
});

// Buttons add 16 to the fixed 4, scrolling beside them 4 more: 548 + 24 = 572.
test.each([
  [{ height: 252 }, true, 272],
  [{ height: 252 }, false, 256],
  [{ height: 548, scroll: true }, true, 572],
  [{ height: 252, newHeight: true }, true, 252],
  [{}, true, undefined],
])("the whole dialog for %o", (record, hasButtons, height) => {
  expect(fullDialog(record, hasButtons)).toBe(height);
});
