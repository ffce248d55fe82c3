/*
 * Checks the column arithmetic and the margins without a browser, by reading the margins back from
 * the rule text.
 */
import { expect, test } from "vitest";
import { cardSizes, containerWidth, sizeRules } from "./sizingRules";

// 780 / 142 rounds to 5, which is over 4, so 174 decides: 4 columns of 195, less 26 of margins,
// leave 169.
test.each([
  [346, 2, 147, 220],
  [376, 3, 99, 148],
  [600, 4, 124, 186],
  [780, 4, 169, 253],
  [1010, 6, 142, 213],
  [120, 1, 94, 141],
])("a grid %i px wide has %i columns of cards %i px wide", (width, columns, cardWidth, posterHeight) => {
  expect(cardSizes(width)).toEqual({ columns, width: cardWidth, posterHeight });
});

test("a whole row fits into its grid at every width, and no further card", () => {
  for (let width = 214; width < 1400; width += 0.25) {
    const sizes = cardSizes(width);
    const rules = sizeRules(".grid", width, sizes);
    const [left, right] = [...rules.matchAll(/margin-(?:left|right):([\d.]+)px/g)].map(([, size]) => Number(size)) as [
      number,
      number,
    ];
    const row = sizes.columns * (left + sizes.width + right);
    expect(row).toBeLessThanOrEqual(width);
    // Each right margin is rounded down to a 64th, so a row loses less than columns / 64 px.
    expect(row).toBeGreaterThan(width - 1);
  }
});

test("a container's width is a share, a number of pixels, or all but a margin", () => {
  expect([50, 300, -14, 0].map((value) => containerWidth(value, 400))).toEqual([200, 300, 386, 400]);
});
