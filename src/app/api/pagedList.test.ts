/*
 * Drives the paged-list loader against a stubbed `mirvela.api` that only records its calls, so
 * each test decides when, in what order and how a request ends. `calls` holds the requests in
 * sending order, and `shown` what was drawn from their answers. The loader keeps its state in the
 * page's data, which `beforeEach` replaces, so no list outlives its test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";
import { offerReload } from "../pages/offerReload";
import type { PageData } from "../types";
import { continueList, loadList, type PagedList } from "./pagedList";

vi.mock("../pages/offerReload");

interface Call {
  start: number;
  answer(results: number, next: number): void;
  fail(): void;
}

let calls: Call[];
let refuses: boolean;
let shown: [start: number, more: boolean][];
const armed = vi.fn();
const freed = vi.fn();
const stopsBar = vi.fn();

// Fake timers are needed because a failed list frees its scroll trigger only after a pause, which
// the tests skip with `runAllTimers`.
beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  [calls, refuses, shown] = [[], false, []];
  const page = { index: 0, data: {} } as PageData;
  Object.assign(mirvela, {
    currentPageData: page,
    getPageData: (index: number) => (index === 0 ? page : undefined),
    activeInfiniteScroll: armed,
    freeInfiniteScroll: freed,
    linearLoading: stopsBar,
    // The stub picks its arguments by position: `params` is the fourth, the answer's callback the
    // fifth and the failure's the eighth. A refused call returns undefined and is not recorded.
    api: (...[vars, , , params, callback, , , failed]: any[]) => {
      if (refuses) return undefined;
      const answer = (results: number, next: number) => callback({ result: [], pagination: { results, next } }, vars);
      calls.push({ start: params.start, answer, fail: () => failed({ status: 0, readyState: 0, statusText: "error" }, vars) });
      return {};
    },
  });
});

const list: PagedList<"explore"> = {
  name: "explore",
  version: "v2",
  show: (_answer, { start, more }) => shown.push([start, more]),
};

test("a list goes on where its last answer ended, one part at a time", () => {
  loadList(list);
  // Another tab of the page looks where it goes on, before anything has come.
  continueList(0);
  loadList(list, true);
  calls[0]!.answer(90, 40);
  loadList(list, true);
  loadList(list, true);
  calls[1]!.answer(90, 90);
  // Five loads make two requests: those with `more` are ignored while a part is under way, and the
  // second part starts at 40, the `next` of the first answer.
  expect(calls.map(({ start }) => start)).toEqual([0, 40]);
  expect(shown).toEqual([
    [0, false],
    [40, true],
  ]);
  // The trigger is armed only while `results` exceeds `next`: not for the missing pagination, then
  // 90 > 40, then not 90 > 90.
  expect(armed.mock.calls).toEqual([
    [0, false, undefined],
    [0, true, undefined],
    [0, false, undefined],
  ]);
});

test("the answer to an older question is dropped, whether it asked for the first part or a later one", () => {
  loadList(list);
  calls[0]!.answer(90, 40);
  loadList(list, true);
  loadList(list);
  loadList(list);
  // The answers to the second part and to the first of the two new questions come late, so neither
  // is drawn nor moves `next`.
  calls[1]!.answer(90, 80);
  calls[2]!.answer(7, 7);
  calls[3]!.answer(60, 40);
  loadList(list, true);
  expect(shown).toEqual([
    [0, false],
    [0, false],
  ]);
  // 40 comes from the last question's answer; a dropped one would have left 80 or 7.
  expect(calls[4]!.start).toBe(40);
});

test("a part that fails or is refused can be asked for again at the end of the list", () => {
  loadList(list);
  calls[0]!.answer(90, 40);
  loadList(list, true);
  calls[1]!.fail();
  vi.runAllTimers();
  refuses = true;
  loadList(list, true);
  vi.runAllTimers();
  refuses = false;
  loadList(list, true);
  // The refused request leaves no entry, and the failure kept `next` at 40, so the retry begins
  // there again.
  expect(calls.map(({ start }) => start)).toEqual([0, 40, 40]);
  expect(freed).toHaveBeenCalledTimes(2);
  expect(stopsBar).toHaveBeenLastCalledWith(false, 0);
});

test("after a failed new question the end of the old list asks it again from its start", () => {
  loadList(list);
  calls[0]!.answer(90, 40);
  loadList(list);
  calls[1]!.fail();
  // Without filters to go back to, the failed first part has set `next` to 0. So even `more` asks
  // from 0 and is drawn as a whole list, not as a continuation.
  loadList(list, true);
  calls[2]!.answer(5, 5);
  expect(shown).toEqual([
    [0, false],
    [0, false],
  ]);
});

test("a page with filters keeps those of the list that it still shows, and that list goes on", () => {
  const { data } = mirvela.currentPageData;
  const ask = (currentFilters: object) => {
    Object.assign(data, { currentFilters });
    loadList(list);
  };
  const [films, series] = [{ fichaType: 2 }, { fichaType: 1 }];
  const [filmsTab, backToTab] = ["movies", vi.fn()];
  Object.assign(actions, { filteringTab: () => filmsTab, backToTab });
  ask(films);
  calls[0]!.answer(90, 40);
  ask(series);
  calls[1]!.fail();
  // The mocked `offerReload` returns undefined, which counts as a page that still shows something;
  // so the filters and tab noted with the last drawn answer come back, and `next` stays 40.
  expect(data.currentFilters).toBe(films);
  expect(backToTab).toHaveBeenCalledExactlyOnceWith(0, filmsTab);
  loadList(list, true);
  expect(calls[2]!.start).toBe(40);
  // A page that shows nothing yet goes on with what was chosen last.
  vi.mocked(offerReload).mockReturnValueOnce(true);
  ask(series);
  calls[3]!.fail();
  expect(data.currentFilters).toBe(series);
});

test("a kept answer goes on as if it had just come, and lists of one page don't meet", () => {
  // Noting the pagination is enough for `more` to work without an earlier request. The list under
  // "other" has no state, so its `more` asks nothing.
  continueList(0, { results: 50, next: 20 }, { key: "notifications" });
  loadList({ ...list, key: "notifications" }, true);
  loadList({ ...list, key: "other" }, true);
  expect(calls.map(({ start }) => start)).toEqual([20]);
});
