import { expect, test } from "vitest";
import { readTyped, withHit } from "./searchRules";

test.each([
  ["up", false, "idle"],
  ["up", true, "search"],
  ["mar", false, "search"],
  ["a b c", false, "tooShort"],
  ["", true, "tooShort"],
])("%j, sent off: %s", (text, isSent, outcome) => {
  expect(readTyped(text, isSent)).toBe(outcome);
});

test("a title that is opened again comes first, and the twenty-first pushes the oldest out", () => {
  const twenty = Array.from({ length: 20 }, (_, i) => i + 1);
  expect(withHit([1, 2, 3], 2)).toEqual([2, 1, 3]);
  expect(withHit(twenty, 21)).toEqual([21, ...twenty.slice(0, 19)]);
});
