import { expect, test } from "vitest";
import { decodeValue, encodeValue } from "./storedValue";

test.each<[value: unknown, text: string, afterRestart: unknown]>([
  [5, "5", "5"],
  [0.653, "0.653", "0.653"],
  [false, "false", "false"],
  ["ñandú", "ñandú", "ñandú"],
  ["", "", ""],
  [null, "json:stringnull", null],
  [{ a: [1, "b"] }, 'json:string{"a":[1,"b"]}', { a: [1, "b"] }],
  ["json:string{", 'json:string"json:string{"', "json:string{"],
])("%j is stored as %s", (value, text, afterRestart) => {
  expect(encodeValue(value)).toBe(text);
  expect(decodeValue(text)).toEqual(afterRestart);
});

test("a damaged text has no value", () => {
  expect(decodeValue("json:string{broken")).toBeUndefined();
});
