/*
 * Checks what `api`, `apiMultiple` and `requiresAccount` decide before and after a call, without a
 * network. `sendRequest` is replaced, so a test makes a call, takes the options that were handed
 * over, and plays the service by calling their `done` or `failed`. The state that the tests share
 * lies on `mirvela` and in `time`, and is set anew before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { platform } from "../../platform";
import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";
import type { ApiFailure } from "../types";
import { type ServiceRequest, sendRequest } from "./request";
import "./api";
import "../start/session";

// A sent call returns an empty object here, so `toBeDefined` tells it from a refused one, which
// returns undefined.
vi.mock("./request", () => ({ sendRequest: vi.fn(() => ({})) }));

const logout = vi.fn();
const stopsBar = vi.fn();
const snackbar = vi.fn();
let time = 1000;

beforeEach(() => {
  vi.clearAllMocks();
  time = 1000;
  Object.assign(platform, { app: {} });
  Object.assign(actions, { snackbar });
  // The imports have put their own members on `mirvela` by now, so these values win over them.
  Object.assign(mirvela, {
    domain: "",
    apiKey: "key",
    apiExceed: 0,
    user: { id: 1, sessionId: "first" },
    withoutAccount: null,
    currentPageData: { index: 5, page: "home" },
    hiddenSplashScreen: true,
    // Reads the variable at each call, so that a test can let seconds pass halfway.
    time: () => time,
    linearLoading: stopsBar,
    logout,
  });
});

const lastRequest = (): ServiceRequest => vi.mocked(sendRequest).mock.lastCall![0];
const withCode = (code: number, more = {}): ApiFailure => ({
  responseJSON: { result: null, error: { code }, ...more },
  status: 400,
  readyState: 4,
  statusText: "",
});

test("an answer counts only for the user who asked", () => {
  mirvela.api({}, "genres", "v1", {});
  const { isPointless } = lastRequest();
  expect(isPointless()).toBe(false);
  mirvela.user = { ...mirvela.user!, sessionId: "second" };
  expect(isPointless()).toBe(true);
});

test("a refused session signs the user out", () => {
  mirvela.api({}, "genres", "v1", {});
  lastRequest().failed(withCode(3));
  expect(logout).toHaveBeenCalledExactlyOnceWith(false);
});

test("a caller gets the codes that it lists, and hears of every failure of its own page", () => {
  const listed = vi.fn();
  const all = vi.fn();
  // The current page is 5. Index 0 has to survive although it is falsy, or the wrong bar would be
  // stopped.
  const vars = { index: 0, own: "value" };
  mirvela.api(vars, "logout", "v1", {}, false, [3, 9], listed, all);
  // 3 is listed, so it goes to `listed` instead of `errorAjax`, which would sign out. 10 is not,
  // and has no reaction of its own.
  lastRequest().failed(withCode(3));
  lastRequest().failed(withCode(10));
  expect(listed).toHaveBeenCalledExactlyOnceWith(withCode(3).responseJSON, vars);
  expect(all).toHaveBeenCalledTimes(2);
  expect(stopsBar).toHaveBeenCalledWith(false, 0);
  expect(logout).not.toHaveBeenCalled();
  expect(snackbar).not.toHaveBeenCalled();
});

test("while the service wants a pause, calls are refused", () => {
  mirvela.api({}, "explore", "v2", {});
  lastRequest().failed(withCode(7, { requests: { blockExpiresIn: 30 } }));
  // The pause lasts 30 + 2 = 32 seconds from 1000, and its last second still counts: refused at
  // 1032, sent at 1033.
  time += 32;
  expect(mirvela.api({}, "explore", "v2", {})).toBeUndefined();
  expect(mirvela.apiMultiple([{ page: "genres", version: "v1" }])).toBeUndefined();
  expect(sendRequest).toHaveBeenCalledTimes(1);
  time += 1;
  expect(mirvela.api({}, "explore", "v2", {})).toBeDefined();
});

test("a batch hands out its good entries, the listed codes, and then its end", () => {
  const heard: unknown[] = [];
  const hear = (what: string) => (source: { page: string }) => heard.push([what, source.page]);
  const end = () => heard.push("end");
  mirvela.apiMultiple([{ page: "countries", version: "v1.1" }], {}, hear("good"), end, [5], hear("listed"));
  expect(lastRequest().body).toBe(`pages=${encodeURIComponent('[{"page":"countries","version":"1.1"}]')}`);
  // The code "0" becomes a number before it is checked; as text it would be truthy and count as an
  // error. 5 is listed; 6 is not and is dropped in silence, like the entries without a page or a
  // source.
  const entry = (page: string, code: number | string) => ({ source: { page }, page: { error: { code } } });
  lastRequest().done({
    result: [entry("a", "0"), entry("b", 5), entry("c", 6), { source: { page: "e" }, page: null }, null, entry("d", 0)],
  });
  expect(heard).toEqual([["good", "a"], ["listed", "b"], ["good", "d"], "end"]);
});

test.each<[what: string, state: object, anonymous: boolean]>([
  ["a signed-in user", {}, false],
  ["anonymous mode", { user: null, withoutAccount: true }, true],
  ["a login that was left", { user: null }, true],
  ["the login screen", { user: null, currentPageData: { index: 5, page: "login" } }, false],
])("calls and account checks tell %s apart", (_what, state, anonymous) => {
  Object.assign(mirvela, state);
  // `allowAnonymous` is a mere permission: the address carries it only while `isAnonymous` agrees.
  mirvela.api({ allowAnonymous: true }, "explore", "v2", { start: 0 });
  expect(lastRequest().address.includes("&allowAnonymous=1")).toBe(anonymous);
  expect(lastRequest().address.endsWith("&start=0")).toBe(true);
  expect(mirvela.requiresAccount()).toBe(anonymous);
});
