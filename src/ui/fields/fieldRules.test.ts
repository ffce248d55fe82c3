/*
 * Checks three pure rules for fields: the lines of a text area, the scroll offset that centres a
 * field, and what a search does with typed text.
 */
import { expect, test } from "vitest";
import { alignField, type FieldPlace, readTyped, textareaLines } from "./fieldRules";

// A line is 24px, so 61px is 2.54 lines and rounds to 3.
test.each([
  ["an empty one shows a line", 0, 5, 1, 1],
  ["it grows with its text", 72, 5, 1, 3],
  ["a height between two counts is rounded", 61, 5, 1, 3],
  ["no further than its most", 400, 5, 1, 5],
  ["and never below its least", 24, 5, 3, 3],
  ["the most wins over a greater least", 24, 2, 3, 2],
])("lines of a text area: %s", (_, textHeight, most, least, lines) => {
  expect(textareaLines(textHeight, most, least)).toBe(lines);
});

/** A field 400px down a phone's window of which the keyboard leaves 460px (less the 40px kept free above it). */
const place: FieldPlace = {
  scroll: 0,
  top: 400,
  height: 56,
  visible: 420,
  statusBar: 24,
  hides: false,
  hidesFrom: 0,
  headerHidden: 0,
};

// The first offset is 400 + 28 - 210 - (56 + 24) / 2 = 178. With a header that can hide, the bars
// count 104 and give 154; that exceeds 56, so the header hides and the offset is recomputed with
// 48, which gives 182.
test.each([
  ["below a plain header", {}, 178, false],
  ["a scrolled page counts from where it is", { scroll: 100, top: 300 }, 178, false],
  ["a header that can hide does so for a low field", { hides: true }, 182, true],
  ["and stays for a high one", { hides: true, top: 250 }, 4, false],
  ["one that hides late stays longer", { hides: true, hidesFrom: 277 }, 154, false],
  ["unless it is hidden already", { hides: true, top: 250, headerHidden: 56 }, 32, false],
] as const)("scrolling to a field: %s", (_, change, offset, hideHeader) => {
  expect(alignField({ ...place, ...change })).toEqual({ offset, hideHeader });
});

test.each([
  ["up", false, "idle"],
  ["up", true, "search"],
  ["mar", false, "search"],
  ["a b c", false, "tooShort"],
  ["", true, "tooShort"],
])("a search for %j, sent off: %s", (text, isSent, outcome) => {
  expect(readTyped(text, isSent)).toBe(outcome);
});
