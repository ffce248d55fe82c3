/*
 * Checks the rules of home on plain numbers and records, without a page: where slides rest and how
 * they follow a finger, how many TV cards fit, what a toggle leaves chosen and which message is
 * due. The slide cases share a window 400 wide with three slides, so half of it is 200 and the
 * last index is 2.
 */
import { expect, test } from "vitest";
import { dragged, dueMessage, slideAfter, toggled, tvColumns } from "./homeRules";

const at = (current: number) => ({ current, total: 3, width: 400 });

test.each([
  ["a short flick to the left", 1, -20, -300, 2],
  ["a flick back after a long drag", 1, -250, 300, 0],
  ["a slow drag up to half the window", 1, -200, -100, 1],
  ["a slow drag past it", 1, 201, 0, 0],
  ["a flick beyond the last", 2, -90, -900, 2],
  ["a flick before the first", 0, 90, 900, 0],
])("%s", (_what, current, distance, speed, rests) => {
  expect(slideAfter(at(current), distance, speed)).toBe(rests);
});

test("the slides follow the finger, but only a part of the way beyond their ends", () => {
  expect([dragged(at(1), 100, 400), dragged(at(0), 300, 100), dragged(at(2), 100, 300)]).toEqual([300, -200, 200]);
  // From 100 there are 300 to the right edge, so the limit is 0.8 * 300 = 240; a drag of 300
  // exceeds it and is capped there.
  expect(dragged(at(0), 100, 400)).toBeCloseTo(0.403 * 240, 1);
  expect(dragged(at(2), 300, 0)).toBeCloseTo(-0.403 * 240, 1);
  expect(dragged(at(0), 400, 401)).toBe(0);
});

test("TV cards stand at least two in a row", () => {
  expect([280, 400, 700].map(tvColumns)).toEqual([2, 2, 4]);
});

test("taking the last kind of mark away chooses all", () => {
  const all = ["0-1", "0-2", "1-2"];
  expect([toggled(["0-2"], "0-1", all), toggled(["0-2", "0-1"], "0-2", all), toggled(["0-2"], "0-2", all)]).toEqual([
    ["0-2", "0-1"],
    ["0-1"],
    all,
  ]);
});

test.each<[string, Record<string, number>, string[], number | undefined]>([
  ["the first that asks to be shown", {}, [], 3],
  ["once in a run", { 3: 1 }, ["3"], 4],
  ["again in the next run", { 3: 1 }, [], 3],
  ["never more often than it asks for", { 3: 2, 4: 1 }, [], undefined],
])("a system message is due: %s", (_what, counts, shownNow, id) => {
  // Ids 1 to 4 ask for undefined, 0, 2 and 1 showings. Undefined becomes NaN, which no count is
  // below, so id 1 is never due.
  const messages = [undefined, 0, 2, 1].map((times, i) => ({ id: i + 1, times, title: "", text: "" }));
  expect(dueMessage(messages, counts, new Set(shownNow))?.id).toBe(id);
});
