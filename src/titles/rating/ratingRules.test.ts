/*
 * Pins down the arithmetic of rating with worked numbers: how scores are written, how one vote
 * moves an average, which score a pointer picks, which word goes with it, and where the enlarged
 * bar stands.
 */
import { expect, test } from "vitest";
import { averageWith, enlargedBar, scoreAt, scoreWord } from "./ratingRules";
import { ratingText } from "./ratingText";

// A third value sets the decimals, otherwise there is one. 9.96 rounds up to "10", without a
// decimal.
test.each([
  ["0", "--"],
  [7, "7.0"],
  [7.25, "7.3"],
  [9.96, "10"],
  [7.5, "7.50", 2],
  [8.25, "8.25", 2],
])("a rating of %s shows as %s", (value, shown, decimals = 1) => {
  expect(ratingText(value, decimals)).toBe(shown);
});

// A first 8 on an average of 6 from 3 votes gives (18 + 8) / 4 = 6.5. Removing a 4 from 4 votes
// gives (24 - 4) / 3, and removing the only vote gives 0 instead of a division by zero.
test.each([
  // new score, average, old score, votes → average, votes
  ["a first score", [8, 6, 0, 3], [6.5, 4]],
  ["a changed score", [8, 6, 4, 4], [7, 4]],
  ["a removed score", [0, 6, 4, 4], [20 / 3, 3]],
  ["the only score, removed", [0, 4, 4, 1], [0, 0]],
  ["no score to remove", [0, 6.7, "", 3], [6.7, 3]],
  ["a score nobody counted, removed", [0, 7, 7, undefined], [0, 0]],
  ["a score nobody counted, changed", [8, 7, 7, 0], [8, 1]],
  ["a first score without votes", [8, undefined, null, undefined], [8, 1]],
] as const)("%s gives a new average", (_, [score, average, old, votes], [rating, left]) => {
  expect(averageWith(score, average, old, votes)).toEqual({ rating: expect.closeTo(rating), userRating: score, votes: left });
});

// A point is 20 pixels wide here, so 150 means 7.5, or 8 in whole points. Removing starts one full
// step left of the bar: at -10 with halves, at -20 without.
test.each([
  // position on a bar of 200 pixels, halves → score
  [5, true, 1],
  [15, true, 1],
  [25, true, 1.5],
  [150, true, 7.5],
  [260, true, 10],
  [150, false, 8],
  [-9, true, 1],
  [-10, true, "removes"],
  [-19, false, 1],
  [-20, false, "removes"],
])("a pointer %s pixels into a bar, with halves %s, picks %s", (position, halves, expected) => {
  const { value, removes } = scoreAt(position, 200, halves);
  expect(removes ? "removes" : value).toBe(expected);
});

test("a score has its word, and where it is taken away the bar says whether there is one", () => {
  const word = (value: number) => scoreWord({ value, removes: false }, 0);
  // 8.5 does not get the word of 9.
  expect([10, 9, 8.5, 5, 1].map(word)).toEqual(["Excelente", "Muy buena", "Notable", "Aceptable", "Pésima"]);
  // `removes` overrides the value, and only the user's own score decides between the two texts.
  expect([0, 6].map((own) => scoreWord({ value: 1, removes: true }, own))).toEqual([
    "Cancelar valoración",
    "Eliminar valoración",
  ]);
});

test.each([
  ["a narrow phone", 360, 1.731, 76],
  ["a tablet", 800, 3, 220],
])("on %s the enlarged bar stands in the middle, within the safe areas", (_, width, scale, left) => {
  const place = enlargedBar({ left: 50, top: 300 }, { width, height: 700 }, { left: 0, right: 0, top: 0, bottom: 0 });
  expect(place.scale).toBeCloseTo(scale, 3);
  // `x` is a shift from the bar's old left edge at 50: on the tablet 170, which puts it at 220.
  expect(place.x + 50).toBe(left);
  const inset = enlargedBar(
    { left: 50, top: 300 },
    { width: width + 60, height: 700 },
    { left: 60, right: 0, top: 40, bottom: 0 },
  );
  // The window grows by as much as the left inset, so the scale stays and the bar moves by all 60.
  // The height does not grow, so the middle sinks by half of the 40.
  expect(inset).toEqual({ ...place, x: place.x + 60, y: place.y + 20 });
});
