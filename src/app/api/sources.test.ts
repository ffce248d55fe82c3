/*
 * Checks when catalogues are fetched, stored and fetched again. The stubs stand for storage, a
 * fixed clock and the batch call. A test fills a batch through `answer` and hands it over with
 * `end`, or lets it `fail`, then looks at which names were asked for.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { mirvela } from "../mirvela";
import type { BatchItem } from "./endpoints";
import { isStale, type SourceName } from "./sources";

const now = 2_000_000_000;
const hour = 3600;

// The age limit depends on the catalogue: genres are still fresh at exactly 24 hours and stale at
// 25, while `year_range` is fresh after 72 and stale after 169.
test.each<[name: SourceName, age: number, stale: boolean]>([
  ["year_range", 72 * hour, false],
  ["year_range", 169 * hour, true],
  ["genres", 24 * hour, false],
  ["genres", 25 * hour, true],
])("%s of %i seconds ago", (name, age, stale) => {
  expect(isStale(name, now - age, now)).toBe(stale);
});

let sent: { items: BatchItem[]; answer: (name: string, result: unknown) => void; end: () => void; fail: () => void }[];
let refused: boolean;

// Storage and the notes on sources are new for each test, so a catalogue kept by one is not fresh
// in the next.
beforeEach(() => {
  const stored: Record<string, unknown> = {};
  sent = [];
  refused = false;
  Object.assign(mirvela, {
    apiSources: {},
    getApiSourcesCurrent: {},
    time: () => now,
    // The fallback is returned only for a key that was never set; a stored null comes back as
    // null.
    getData: (key: string, otherwise: unknown = null) => (key in stored ? stored[key] : otherwise),
    setData: (key: string, value: unknown) => {
      stored[key] = value;
    },
    currentPageData: { index: 0 },
    apiMultiple: (...[items, vars, , end, , , fail]: any[]) => {
      if (refused) return undefined;
      const entries: unknown[] = [];
      // Entries gathered by `answer` reach the loader only with `end`, so a batch can also end
      // without a catalogue that it was asked for.
      sent.push({
        items,
        answer: (name, result) => entries.push({ source: { page: name }, page: { result } }),
        end: () => end(entries, vars),
        fail,
      });
      return {};
    },
  });
});

const drama = { id: 6, name: "Drama" };
const asked = () => sent.map(({ items }) => items.map(({ page }) => page));

test("a catalogue is asked for once, stored, and then fresh", () => {
  const callback = vi.fn();
  mirvela.getApiSources(["genres", "countries"], callback);
  mirvela.getApiSources(["genres"], callback);
  sent[0]!.answer("genres", [drama]);
  sent[0]!.answer("countries", [{ id: 1, name: "España" }]);
  sent[0]!.end();
  mirvela.getApiSources(["genres", "countries"], callback);
  expect(asked()).toEqual([["genres", "countries"]]);
  // Three calls lead to one batch and one callback: the second call finds genres already under
  // way, the third finds both fresh.
  expect(callback).toHaveBeenCalledTimes(1);
  expect(mirvela.getSource("genres")).toEqual([drama]);
  expect(mirvela.getSource("channels")).toBeNull();
  // With true as third argument genres are asked for although they are fresh.
  mirvela.getApiSources(["genres"], callback, true);
  expect(asked()[1]).toEqual(["genres"]);
});

// Neither ending may leave the catalogue marked as under way or fresh, or the second call would
// send nothing.
test.each<[what: string, end: () => void]>([
  ["failed", () => sent[0]!.fail()],
  ["answered without it", () => sent[0]!.end()],
])("a catalogue whose batch %s is asked for again", (_what, end) => {
  mirvela.getApiSources(["genres"]);
  end();
  mirvela.getApiSources(["genres"]);
  expect(asked()).toEqual([["genres"], ["genres"]]);
});

// Each result has a wrong shape: null, a record instead of a list, a list with a null entry, and
// an empty list for `year_range`.
test.each<[name: SourceName, result: unknown]>([
  ["genres", null],
  ["genres", { 6: "Drama" }],
  ["genres", [drama, null]],
  ["year_range", []],
])("%s as %j is neither kept nor fresh", (name, result) => {
  mirvela.getApiSources([name]);
  sent[0]!.answer(name, result);
  sent[0]!.end();
  expect(mirvela.getSource(name)).toBeNull();
  mirvela.getApiSources([name]);
  expect(asked()).toEqual([[name], [name]]);
});

test("a wrong catalogue that an earlier run has stored is asked for again", () => {
  mirvela.setData("source--genres", { wrong: true });
  // By its time the entry would be fresh, so only the check of the stored value itself can cause
  // the new request.
  mirvela.setData("source--genres--time", now);
  mirvela.getApiSources(["genres"]);
  expect(asked()).toEqual([["genres"]]);
});

test("a refused batch leaves the catalogue to the next call", () => {
  refused = true;
  mirvela.getApiSources(["genres"]);
  refused = false;
  mirvela.getApiSources(["genres"]);
  // The refused batch is not recorded in `sent`, so the single entry is that of the second call.
  expect(asked()).toEqual([["genres"]]);
});
