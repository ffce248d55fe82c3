/*
 * Checks pullProgress against worked numbers: a start at 100 leaves 700 of room, so the whole way
 * is 280.
 */
import { expect, test } from "vitest";
import { pullProgress } from "./pullProgress";

test.each([
  ["no way yet", 100, 100, 0],
  ["half way", 100, 240, 0.5],
  ["its whole way", 100, 380, 1],
  ["upwards", 100, 50, 0],
  ["from low on the screen, to its very edge", 600, 800, 200 / 260],
])("a pull on a screen of 800: %s", (_, start, y, progress) => {
  expect(pullProgress(start, y, 800)).toBeCloseTo(progress);
});
