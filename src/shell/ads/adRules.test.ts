/*
 * Tests the banner's height at its limits: a reported 300 is ignored, and a window of exactly 720
 * gets 51.
 */
import { expect, test } from "vitest";
import { heightForBanner } from "./adRules";

test.each([
  [false, 800, 91],
  [false, 720, 51],
  [false, 400, 33],
  [50, 800, 51],
  [300, 800, 91],
] as const)("a banner reported as %s high in a window of %i takes %i", (reported, windowHeight, height) => {
  expect(heightForBanner(reported, windowHeight)).toBe(height);
});
