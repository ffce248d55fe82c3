/*
 * Checks measured and literal angles against the named sectors, bounds included.
 */
import { expect, test } from "vitest";
import { degIs, returnDeg } from "./angles";

test("a move is classified by its direction, with strict bounds", () => {
  const right = returnDeg(0, 0, 0, 10);
  // Exactly -45 degrees: the strict bounds leave it neither horizontal nor vertical.
  const downLeft = returnDeg(0, 0, 10, -10);
  // `toString` is inherited by the table of kinds, and only its own keys count.
  for (const [kind, angle, expected] of [
    ["horizontalFromLeft", right, true],
    ["horizontalFromRight", right, false],
    ["horizontal", right, true],
    ["horizontal", downLeft, false],
    ["vertical", downLeft, false],
    ["vertical", returnDeg(0, 0, 10, 0), true],
    ["horizontal", returnDeg(5, 5, 5, 5), true],
    ["middleHorizontal", 35, false],
    ["middleHorizontal", -34.9, true],
    ["toString", 0, false],
  ] as const) {
    expect(degIs(kind, angle), `${kind} ${angle}`).toBe(expected);
  }
});
