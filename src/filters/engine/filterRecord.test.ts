/*
 * Checks the pure rules for filter records: when a page counts as filtered, what a reset writes,
 * and how single values and half-open spans are normalised for lists and controls.
 */
import { expect, test } from "vitest";
import { closeSpans, type FilterChanges, isFiltered, resetChanges, startRecord, withLists } from "./filterRecord";

/**
 * Only the keys matter; the code tests them with `in`.
 */
const ignored = { fichaType: true, order: true };

test.each<[what: string, changes: FilterChanges, filtered: boolean]>([
  ["nothing", {}, false],
  ["a switch that went on and off again", { onlyPending: 0 }, false],
  ["a list whose values were taken out again", { genres: [] }, false],
  ["a field that the page doesn't have", { trailerLang: 2 }, false],
  ["fields that the page has other controls for", { fichaType: 1, order: "newer" }, false],
  ["an upper end alone", { toYear: 1999 }, true],
  ["values that are left out", { withoutGenres: ["3"] }, true],
])("%s: whether the page tells that it is filtered", (_what, changes, filtered) => {
  // `trailerLang` isn't among these defaults, and only their fields are compared.
  const defaults = startRecord({ order: "more_popular" });
  expect(isFiltered({ ...defaults, ...changes }, defaults, ignored)).toBe(filtered);
});

test("fields that a record lacks hold nothing back", () => {
  expect(isFiltered({ order: "newer" }, startRecord(), ignored)).toBe(false);
});

test("records don't share their lists with the defaults, nor with each other", () => {
  const [first, second] = [startRecord(), startRecord()];
  // A shared list would carry these pushes into the fresh record compared below.
  first.genres.push(1);
  resetChanges(second, second, {}).country!.push(2);
  expect(second).toEqual(startRecord());
});

test("a reset of everything leaves the page's own controls and fields alone", () => {
  // `genres` is the only field left: two are ignored, and the defaults lack `onlyFriends`.
  const record = { fichaType: 1, genres: ["3"], onlyFriends: 1, order: "newer" };
  expect(resetChanges(record, startRecord(), ignored)).toEqual({ genres: [] });
});

test("a single value of a list counts as a list of it", () => {
  const record = { fichaType: 2, country: ["1"], genres: [], rating: 7 };
  expect(withLists(record)).toEqual({ ...record, fichaType: [2] });
});

test("a span with an open end is shown up to the end of its scale", () => {
  // The row without a key is no step, so the scale runs from 2000 to 2020.
  const years = [{ value: "Desde", empty: true }, ...[2020, 2010, 2000].map((key) => ({ key, value: String(key) }))];
  const options = { fromYear: years };
  expect(closeSpans({ fromYear: 2010, toYear: false }, options)).toEqual({ fromYear: 2010, toYear: 2020 });
  expect(closeSpans({ fromYear: false, toYear: 2010 }, options)).toEqual({ fromYear: 2000, toYear: 2010 });
  // "0" counts as empty and is replaced, while the chosen "2010" stays a text.
  expect(closeSpans({ fromYear: "0", toYear: "2010" }, options)).toEqual({ fromYear: 2000, toYear: "2010" });
  expect(closeSpans({ fromYear: false, toYear: false }, options)).toEqual({ fromYear: false, toYear: false });
  // Without steps there is no end to reach.
  expect(closeSpans({ fromYear: 2010 }, {})).toEqual({ fromYear: 2010 });
});
