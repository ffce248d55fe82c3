/*
 * Checks that the disc of a press ends centred on its box and covers it.
 */
import { expect, test } from "vitest";
import { ripple } from "./ripple";

test("a ripple from any corner ends over the whole element", () => {
  const box = { left: 20, top: 300, width: 350, height: 56 };
  for (const [x, y] of [
    [20, 300],
    [370, 356],
    [100, 340],
  ] as const) {
    const { size, left, top, moveX, moveY } = ripple(box, x, y);
    const radius = size / 2;
    const farthestCorner = Math.hypot(box.width / 2, box.height / 2);
    // Positions count from the box's own corner, so its left and top don't enter: the middle is
    // 175, 28.
    expect([left + radius + moveX, top + radius + moveY]).toEqual([box.width / 2, box.height / 2]);
    expect(radius).toBeGreaterThan(farthestCorner);
  }
});
