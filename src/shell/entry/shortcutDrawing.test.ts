/*
 * Checks the geometry of iconLayout with worked sizes, without drawing anything.
 */
import { expect, test } from "vitest";
import { iconLayout } from "./shortcutDrawing";

test("an adaptive icon keeps its picture inside the safe zone, cut to a square", () => {
  expect(iconLayout(176, 176, true)).toMatchObject({ canvas: 264, to: { x: 44, y: 44, size: 176 } });
  // (200 - 2) / (2/3) / 48 gives a scale of 6.187 and a canvas of 297; the corner, 48.5, is
  // rounded down.
  expect(iconLayout(200, 300, true)).toMatchObject({
    canvas: 297,
    from: { x: 0, y: 50, size: 200 },
    to: { x: 48, y: 48, size: 200 },
  });
});

test("an older icon fills a circle", () => {
  const { canvas, to, clip } = iconLayout(192, 192, false);
  expect({ canvas, to, clip }).toEqual({
    canvas: 288,
    to: { x: 12, y: 12, size: 264 },
    clip: { centre: 144, radius: 132 },
  });
});
