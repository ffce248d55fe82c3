/*
 * Pins the report's text down to its blank lines, with and without an error, and the dialog's size
 * at three window heights.
 */
import { expect, test } from "vitest";
import { reportSize, reportText } from "./reportText";

const facts = {
  platformName: "android",
  device: { model: "Pixel", version: "13" },
  appVersion: "1.2",
  vendor: "Google Inc.",
  userAgent: "Mozilla",
  page: "ficha",
  parameters: { id: 1 },
  debugLines: [],
};

test("the report says what happened where", () => {
  const error = { message: "Uncaught x", filename: "main.js", lineno: 3, colno: 7, error: { stack: "x\n  at y" } };
  expect(reportText({ ...facts, debugLines: ["db ok", "db read"] }, error)).toBe(
    `Android 13 (Pixel), Mirvela v1.2
Google Inc., Mozilla

Truncated error
Error: Uncaught x at linenumber 3:7 of file main.js

Full error
x
  at y

Mirvela page: ficha
{"id":1}

Mirvela debug data
db ok
db read`,
  );
  // With no debug lines the empty line after the parameters comes last, hence the trailing line
  // break.
  expect(reportText({ ...facts, platformName: "ios" })).toBe(
    `iOS 13 (Pixel), Mirvela v1.2\nGoogle Inc., Mozilla\n\nMirvela page: ficha\n{"id":1}\n`,
  );
});

// 700 leaves 700 - 2 * 80 - 16 = 524; 900 would leave 724 and is capped; 330 - 24 is below 340, so
// 330 - 32 - 48 = 250.
test.each([
  [700, 524],
  [900, 600],
  [330, 250],
])("in a window %d px high the dialog has %d px", (height, expected) => {
  expect(reportSize({ width: 390, height, statusBar: 24, banner: 0 })).toEqual({ width: 350, height: expected });
});
