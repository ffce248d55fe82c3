/*
 * Runs `writePath` over a table of targets, paths and modes, and compares the record it returns,
 * since an undefined target cannot be changed in place.
 */
import { expect, test } from "vitest";
import { type WriteMode, writePath } from "./pathWrites";

test("a value is written at its path", () => {
  // Appending needs a list that holds something: `[1, 2]` grows to `[1, 2, 4, 5]`, while an empty
  // list gives way even to a string.
  const cases: [target: unknown, path: string[], value: unknown, mode: WriteMode, expected: unknown][] = [
    [{ list: { items: [1, 2] } }, ["list", "items"], [4, 5], { append: true }, { list: { items: [1, 2, 4, 5] } }],
    [{ list: { items: [1] } }, ["list", "items"], 4, { append: true }, { list: { items: [1, 4] } }],
    [{}, ["list", "items"], [4, 5], { append: true }, { list: { items: [4, 5] } }],
    [{ list: { items: [] } }, ["list", "items"], "none", { append: true }, { list: { items: "none" } }],
    [{ user: { id: 1, name: "Ana" } }, ["user"], { name: "Eva" }, { merge: true }, { user: { id: 1, name: "Eva" } }],
    [{ user: { id: 1 } }, ["user"], { name: "Eva" }, {}, { user: { name: "Eva" } }],
    [{ user: false }, ["user", "name"], "Eva", {}, { user: { name: "Eva" } }],
    [undefined, ["a", "b"], 0, {}, { a: { b: 0 } }],
  ];
  for (const [target, path, value, mode, expected] of cases) {
    // The message tells which row failed, as all share one test.
    expect(writePath(target, path, value, mode), JSON.stringify([path, value, mode])).toEqual(expected);
  }
});
