/*
 * Drives the queue of titles whose next episode must be asked for, through a fake `mirvela.api`
 * that records each request. The tests answer or fail requests by hand, and so decide what happens
 * while one is still open.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";

// The module registers its logout handler here while loading, so the object must exist first; a
// static import would run before this assignment.
mirvela.onLogout = {};
await import("./pendingEpisodes");

interface Asked {
  titleId: number;
  answer(result?: object | null): void;
  fail(): void;
}
let asked: Asked[] = [];
const askedTitles = () => asked.map(({ titleId }) => titleId);

beforeEach(() => {
  asked = [];
  // The module is loaded once, so its own logout handler resets what an earlier test left behind.
  mirvela.onLogout.pendingEpisodes!();
  mirvela.user = { sessionId: "first" } as typeof mirvela.user;
  fichasJs.fichasData = {};
  Object.assign(mirvela, { currentPageData: { index: 0 } });
  mirvela.api = vi.fn((vars, _name, _version, parameters, done, _codes, _error, failed) => {
    const { fichaId: titleId } = parameters as { fichaId: number };
    asked.push({
      titleId,
      answer(result = {}) {
        if (done) done({ result }, vars);
      },
      fail() {
        if (failed) failed({ status: 500, readyState: 4, statusText: "" }, vars);
      },
    });
    return {} as XMLHttpRequest;
  });
  // Integer-like keys are enumerated in ascending order, so 20 comes before 500 however they are
  // written, and a later 30 goes between them.
  fichasJs.updatePendingEpisodeQueue = { 500: true, 20: true };
});

test("waiting titles are asked for one after the other, however often the user comes back", () => {
  fichasJs.prosessUpdatePendingEpisodeQueue();
  fichasJs.prosessUpdatePendingEpisodeQueue();
  expect(askedTitles()).toEqual([20]);
  fichasJs.updatePendingEpisodeQueue[30] = true;
  asked[0]!.answer();
  // Null doesn't trigger the default `{}`, so this is an answer without a result; the queue must
  // still move on.
  asked[1]!.answer(null);
  asked[2]!.answer();
  expect(askedTitles()).toEqual([20, 30, 500]);
  expect(fichasJs.updatePendingEpisodeQueueRunning).toBe(false);
});

test("after a failure the others wait for the next return", () => {
  fichasJs.prosessUpdatePendingEpisodeQueue();
  asked[0]!.fail();
  expect(askedTitles()).toEqual([20]);
  fichasJs.prosessUpdatePendingEpisodeQueue();
  expect(askedTitles()).toEqual([20, 500]);
});

test("nothing that waits for one user is asked for the next", () => {
  fichasJs.prosessUpdatePendingEpisodeQueue();
  mirvela.onLogout.pendingEpisodes!();
  mirvela.user = { sessionId: "second" } as typeof mirvela.user;
  asked[0]!.answer();
  fichasJs.prosessUpdatePendingEpisodeQueue();
  expect(askedTitles()).toEqual([20]);
});
