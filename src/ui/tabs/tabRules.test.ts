/*
 * Checks the tab swipe arithmetic on bare numbers, with no page or touch events.
 */
import { expect, test } from "vitest";
import { between, swipedTab, underlineOf } from "./tabRules";

test.each([
  ["a quick flick to the left", -40, -600, "next"],
  ["a quick flick to the right", 40, 600, "previous"],
  ["a flick that ends on the other side of its start", 20, -600, "current"],
  ["a slow drag short of half the width", -190, -50, "current"],
  ["a slow drag past half the width", -200, -50, "next"],
  ["far enough, but on its way back", -300, 400, "current"],
  ["a finger back at its start", 0, 0, "current"],
])("where a swipe leads: %s", (_, moved, speed, tab) => {
  // Above 200px per second direction alone decides; slower, 190 / 390 is 0.49 and stays, 200 / 390
  // is 0.51 and leads on.
  expect(swipedTab(moved, speed, 390)).toBe(tab);
});

test("the underline travels between two tabs with the finger", () => {
  // Halfway is left 102, width 80, before the underline's inset.
  const halfway = between({ left: 52, width: 100 }, { left: 152, width: 60 }, 0.5);
  expect(underlineOf(halfway)).toEqual({ left: 114, width: 56 });
});
