/*
 * Pins down how the helpers for lists and records treat empty values, copying, merging,
 * membership, saved orders and sorting. Besides equal content it compares identity, with `toBe`,
 * to tell what is made new from what is shared with the input. The test of saved orders depends on
 * its sequence: `combine` extends the `saved` list that its last lines read.
 */
import { expect, test } from "vitest";
import { combine, combineDefault, copy, empty, extend, inArray, joinEnd, sortObj } from "./values";

test("empty values", () => {
  for (const value of [undefined, null, false, 0, "", "0", [], {}]) expect(empty(value), JSON.stringify(value)).toBe(true);
  for (const value of [" ", "00", "0.0", true, -1, [0], { a: null }]) expect(empty(value), JSON.stringify(value)).toBe(false);
});

test("copy makes lists and records new at every depth and keeps other objects", () => {
  const date = new Date();
  const source = { list: [{ a: 1 }], none: null, date };
  const made = copy(source);
  expect(made).toEqual(source);
  expect(made.list).not.toBe(source.list);
  expect(made.list[0]).not.toBe(source.list[0]);
  expect(made.date).toBe(date);
});

test("extend merges records at every depth, and lists replace lists", () => {
  const base = { a: { x: 1, y: 2 }, list: [{ id: 1 }], kept: null };
  const made = extend(base, { list: [{ id: 2 }], a: { y: 3 } }, { a: { z: [4] } });
  expect(made).toEqual({ a: { x: 1, y: 3, z: [4] }, list: [{ id: 2 }], kept: null });
  expect(Object.keys(made)).toEqual(["a", "list", "kept"]);
  expect(base.a).toEqual({ x: 1, y: 2 });
  expect(extend(base).list).not.toBe(base.list);
  // The list is new but its item is shared, so changing that item in the result changes the base
  // too.
  expect(extend(base).list[0]).toBe(base.list[0]);
});

test("inArray takes a number and its text for the same", () => {
  // "02" matches 2 as a number, but the empty text doesn't match 0, as loose equality would have
  // it.
  const cases: [unknown[] | Record<string, unknown>, unknown, boolean][] = [
    [["1", "2"], 2, true],
    [["02"], 2, true],
    [{ a: 2 }, "2", true],
    [[""], 0, false],
    [[], 1, false],
    [["a"], "b", false],
  ];
  for (const [list, value, expected] of cases) expect(inArray(list, value), JSON.stringify([list, value])).toBe(expected);
});

test("saved orders are completed from the defaults", () => {
  const defaults = ["following", "pending", "favorite"].map((key) => ({ key, on: true }));
  const saved = [
    { key: "pending", on: false },
    { key: "gone", on: false },
    { key: "pending", on: false },
  ];
  // The saved list gives only the order: unknown and repeated keys drop out, `on` comes from the
  // defaults, and missing keys follow.
  expect(combineDefault(defaults, saved).map(({ key, on }) => `${key} ${on}`)).toEqual([
    "pending true",
    "following true",
    "favorite true",
  ]);
  // `combine` adds the missing keys to `saved` itself and keeps its repeated and unknown entries.
  expect(combine(defaults, saved)).toBe(saved);
  expect(saved.map(({ key }) => key)).toEqual(["pending", "gone", "pending", "following", "favorite"]);
  expect(saved[0]).toEqual({ key: "pending", on: false });
});

test("joins and sorts", () => {
  expect([[], ["a"], ["a", "b", "c"]].map((texts) => joinEnd(texts, ", ", " y "))).toEqual(["", "a", "a, b y c"]);
  const votes = { a: 2, b: 3, c: 2 };
  expect(sortObj(votes).map(([key]) => key)).toEqual(["a", "c", "b"]);
  // Equal votes keep their order in both directions, so descending is not simply ascending
  // reversed.
  expect(sortObj(votes, true).map(([key]) => key)).toEqual(["b", "a", "c"]);
});
