/*
 * Pins how the system bars are measured and coloured: the margins that a navigation bar takes from
 * the page, the colour behind it, and the height of the iOS status bar.
 */
import { expect, test } from "vitest";
import type { BarSize } from "../../platform/platform";
import { iosStatusBarHeight, navigationBarColour, navigationBarPlace } from "./systemBarRules";

const phone = { width: 390, height: 844 };

// The margin follows the bar's side: its height at the bottom, its width at the right. It is 0
// when the app isn't drawn over, while gestures are still told apart. A height of 120 is cut to
// 96, but 150 is discarded altogether and counts as gestures. Where sides are given, both are
// used, so the left keeps 30 beside the right's 48.
test.each<[string, BarSize, boolean, object]>([
  [
    "buttons",
    { height: 48, width: 390, position: "bottom" },
    true,
    { gestures: false, margin: { bottom: 48, left: 0, right: 0 } },
  ],
  [
    "gestures",
    { height: 20, width: 390, position: "bottom" },
    true,
    { gestures: true, margin: { bottom: 20, left: 0, right: 0 } },
  ],
  [
    "not drawn over",
    { height: 48, width: 390, position: "bottom" },
    false,
    { gestures: false, margin: { bottom: 0, left: 0, right: 0 } },
  ],
  [
    "an impossible height",
    { height: 150, width: 390, position: "bottom" },
    true,
    { gestures: true, margin: { bottom: 0, left: 0, right: 0 } },
  ],
  [
    "a very high bar",
    { height: 120, width: 390, position: "bottom" },
    true,
    { gestures: false, margin: { bottom: 96, left: 0, right: 0 } },
  ],
  [
    "the right side",
    { height: 844, width: 42, position: "right" },
    true,
    { gestures: false, margin: { bottom: 0, left: 0, right: 42 } },
  ],
  [
    "the camera's hole opposite",
    { height: 390, width: 48, position: "right", sides: { left: 30, right: 48 } },
    true,
    { gestures: false, margin: { bottom: 0, left: 30, right: 48 } },
  ],
])("a navigation bar with %s", (_, size, drawnOver, expected) => {
  expect(navigationBarPlace(size, phone, drawnOver)).toEqual(expected);
});

// The second value is true only beside the light #fafafa. The number can override a light theme,
// as "white" with 2 gives the same dark colour as "black" with 0, but "pureBlack" stays black even
// with 3.
test("the navigation bar continues the bottom navigation's colour", () => {
  expect(navigationBarColour("white", 0)).toEqual(["#fafafa", true]);
  expect(navigationBarColour("black", 0)).toEqual(["#292929", false]);
  expect(navigationBarColour("white", 2)).toEqual(["#292929", false]);
  expect(navigationBarColour("white", 3)).toEqual(["#1f2933", false]);
  expect(navigationBarColour("pureBlack", 3)).toEqual(["#000000", false]);
});

test("an iPhone with a notch has the higher status bar", () => {
  expect(iosStatusBarHeight("iPhone11,8")).toBe(44);
  expect(iosStatusBarHeight("iPhone9,1")).toBe(20);
});
