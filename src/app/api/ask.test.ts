/*
 * Runs `ask` and `askTogether` through the real `api` down to a fake `XMLHttpRequest`, to check
 * when calls go out, wait, are repeated or given up, and who hears of it. Each sending lands in
 * `sent`, in order, and a test plays the service by answering an entry or firing a network event
 * on it. Tests often empty `sent` with `splice`, so that later lengths count new sendings only.
 * The user is not reset before each test, so a test that sets one has to remove it at its end,
 * just as fake timers have to be given back.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { platform } from "../../platform";
import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";
import { offerReload } from "../pages/offerReload";
import { ask, askTogether } from "./ask";
import { required } from "./door";
import "./api";

vi.mock("../pages/offerReload");

/**
 * Endpoints for the type checker alone: merged into the interface, they let the tests send a file
 * and a small change without naming real ones.
 */
declare module "./endpoints" {
  interface Endpoints {
    test_picture: Put<"v1", { image: Blob; tags: number[] }>;
    test_choice: Put<"v1", { id: number }>;
  }
}

/**
 * Stands in for the browser's request. A repeated call reuses its object, which therefore appears
 * in `sent` once for each sending and can be answered again.
 */
class FakeRequest extends EventTarget {
  upload = new EventTarget();
  status = 200;
  responseText = "";
  body: unknown;
  open() {}
  setRequestHeader() {}
  send(body: unknown) {
    this.body = body;
    sent.push(this);
  }
  abort() {
    this.dispatchEvent(new Event("abort"));
  }
  /**
   * The status stays 200 whatever the code, so a refusal shows in the body alone.
   */
  answer(result: unknown, code = 0) {
    this.responseText = JSON.stringify({ result, error: { code } });
    this.dispatchEvent(new Event("load"));
  }
}

let sent: FakeRequest[];
const [bar, snackbar, report, failed] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()];
vi.stubGlobal("XMLHttpRequest", FakeRequest);
vi.stubGlobal("reportError", report);
vi.spyOn(console, "error").mockImplementation(() => {});

beforeEach(() => {
  vi.clearAllMocks();
  sent = [];
  Object.assign(platform, { app: {} });
  Object.assign(actions, { snackbar });
  Object.assign(mirvela, {
    apiExceed: 0,
    currentPageData: { index: 0 },
    hiddenSplashScreen: true,
    // The clock stands still even under fake timers, so tests start and end a pause by setting
    // `apiExceed`.
    time: () => 1000,
    linearLoading: bar,
  });
});

const genres = { name: "genres", version: "v1", bar: true, fillsPage: true, failed } as const;

// Three ways to fail, at different stages: before sending, on checking the answer, and on drawing
// it. Each has to clean up the page in the same way and be told through one channel, not both.
test.each<[what: string, call: () => void, told: typeof report]>([
  [
    "a refusal during a pause",
    () => {
      mirvela.apiExceed = 1010;
      ask(genres);
    },
    snackbar,
  ],
  ["an answer that lacks what is required", () => ask({ ...genres, done: ({ result }) => required(result) }), snackbar],
  ["an answer that can't be drawn", () => ask({ ...genres, done: ({ result }) => result.length }), report],
])("%s ends like a failure", (_what, call, told) => {
  call();
  // The refused call never reached `sent`, hence the optional access.
  sent[0]?.answer(null);
  expect(failed).toHaveBeenCalledOnce();
  expect(bar).toHaveBeenLastCalledWith(false, 0);
  expect(offerReload).toHaveBeenCalledExactlyOnceWith(0);
  expect(told).toHaveBeenCalledOnce();
  expect(snackbar.mock.calls.length + report.mock.calls.length).toBe(1);
});

test("an unknown refusal is told of what the user has sent, and of nothing else", () => {
  // 77 has no reaction of its own. The first call is told because it both changes something and
  // shows a bar; the second lacks the bar, and the third only reads.
  const choice = { name: "test_choice", version: "v1", vars: { type: "set" }, params: { id: 4 } } as const;
  ask({ ...choice, bar: true });
  ask(choice);
  ask(genres);
  for (const call of sent) call.answer(null, 77);
  expect(snackbar).toHaveBeenCalledOnce();
});

test("a newer call about the same subject keeps the page waiting", () => {
  ask({ ...genres, vars: { subject: "genres" } });
  ask({ ...genres, vars: { subject: "genres" } });
  // The older call is the one that fails. Its end must not stop the bar or offer a reload, since
  // the newer call still serves the page.
  expect(failed).toHaveBeenCalledOnce();
  expect(bar).toHaveBeenLastCalledWith(true, 0);
  expect(offerReload).not.toHaveBeenCalled();
});

test("an answer that a change has overtaken is asked for again after the change; one about something else is not", () => {
  const [mine, other] = [vi.fn(), vi.fn()];
  ask({ ...genres, vars: { brings: ["list"] }, done: mine });
  ask({ ...genres, vars: { brings: ["note 4"] }, done: other });
  ask({ ...genres, vars: { changes: ["list 4"] } });
  // "list" covers "list 4", so the change overtakes the first read but not the one of "note 4".
  const [read, foreign, change] = sent as [FakeRequest, FakeRequest, FakeRequest];
  foreign.answer("other");
  expect(other).toHaveBeenCalledOnce();
  // This answer may predate the change, so it is held back. The change's answer then sends the
  // same read again as the fourth entry.
  read.answer("old");
  expect([sent.length, mine.mock.calls.length]).toEqual([3, 0]);
  change.answer(null);
  expect(sent.splice(3)).toEqual([read]);
  read.answer("new");
  expect(mine).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ result: "new" }));
});

test("a change without an answer holds reads up for a few seconds, and is shown again where they didn't know of it", () => {
  vi.useFakeTimers();
  const [drawn, showAgain] = [vi.fn(), vi.fn()];
  const read = () => ask({ ...genres, vars: { brings: ["list"] }, done: drawn });
  ask({ ...genres, vars: { changes: ["list 4"], showAgain } });
  read();
  expect(sent).toHaveLength(1);
  // A read waits a second at most for the change, then goes out anyway.
  vi.advanceTimersByTime(1000);
  sent[1]!.answer("old");
  expect(drawn).not.toHaveBeenCalled();
  // Four seconds after the change the old answer is drawn after all, and `showAgain` puts the
  // change back on top of it.
  vi.advanceTimersByTime(3000);
  expect([drawn.mock.calls.length, showAgain.mock.calls.length]).toEqual([1, 1]);
  // From now on it holds up nothing.
  read();
  sent[2]!.answer("old");
  expect([drawn.mock.calls.length, showAgain.mock.calls.length]).toEqual([2, 2]);
  read();
  // The late answer to the change shows it once more, making three; the read that was already out
  // then brings the fourth.
  sent[0]!.answer(null);
  expect(showAgain).toHaveBeenCalledTimes(3);
  // The service may have written this answer before it took the change.
  sent[3]!.answer("old");
  expect([drawn.mock.calls.length, showAgain.mock.calls.length]).toEqual([3, 4]);
  vi.useRealTimers();
});

test("an answer that comes while a change is under way waits for that, and is asked for again", () => {
  vi.useFakeTimers();
  const drawn = vi.fn();
  ask({ ...genres, vars: { changes: ["list"] } });
  ask({ ...genres, vars: { brings: ["list 4"] }, done: drawn });
  vi.advanceTimersByTime(1000);
  const [change, read] = sent as [FakeRequest, FakeRequest];
  read.answer("old");
  change.answer(null);
  expect([sent.length, drawn.mock.calls.length]).toEqual([3, 0]);
  read.answer("new");
  expect(drawn).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ result: "new" }));
  vi.useRealTimers();
});

test("what another user has changed isn't shown again over an answer that comes after him", () => {
  vi.useFakeTimers();
  const [drawn, showAgain] = [vi.fn(), vi.fn()];
  mirvela.user = { ...mirvela.user!, sessionId: "first" };
  // Two changes, so that the read's answer still has one to wait for when the user leaves.
  for (const name of ["list 1", "list 2"] as const) ask({ ...genres, vars: { changes: [name], showAgain } });
  ask({ ...genres, vars: { brings: ["list"] }, done: drawn });
  vi.advanceTimersByTime(1000);
  sent[0]!.answer(null);
  sent[2]!.answer("old");
  mirvela.user = null;
  vi.advanceTimersByTime(3000);
  expect([drawn.mock.calls.length, showAgain.mock.calls.length]).toEqual([0, 0]);
  vi.useRealTimers();
});

test("changes of the same thing go out one after the other, and wait for nothing of another user's", () => {
  // The second waits for the first because of "2", and the fourth for the second because of "3",
  // although that one has not gone out itself. "4" is free.
  const change = (...inTurn: string[]) => ask({ ...genres, vars: { changes: ["list"], inTurn } });
  change("1", "2");
  change("2", "3");
  change("4");
  change("3");
  const [first, other] = sent.splice(0) as [FakeRequest, FakeRequest];
  other.answer(null);
  expect(sent).toHaveLength(0);
  // A time-out ends a turn as an answer does, so the second goes out, and the failure is told.
  first.dispatchEvent(new Event("timeout"));
  expect(sent).toHaveLength(1);
  expect(snackbar).toHaveBeenCalledOnce();
  mirvela.user = { ...mirvela.user!, sessionId: "next" };
  ask({ ...genres, vars: { brings: ["list"] } });
  change("3");
  // The old user's change, the new user's read and the new user's change: the last two did not
  // wait. The old one's failure is then no longer told.
  expect(sent).toHaveLength(3);
  sent[0]!.dispatchEvent(new Event("timeout"));
  expect(snackbar).toHaveBeenCalledOnce();
  mirvela.user = null;
});

test("a change of a whole waits for those of its parts, and they for it, but not for each other", () => {
  // 5, 6 and "tab 12 7" go out at once; "tab 1" waits for its parts 5 and 6, and 7 waits for "tab
  // 1". Names are compared by whole words, or "tab 12 7" would count as a part of "tab 1".
  for (const thing of ["tab 1 5", "tab 1 6", "tab 1", "tab 1 7", "tab 12 7"]) ask({ ...genres, vars: { inTurn: [thing] } });
  expect(sent).toHaveLength(3);
  for (const part of sent.splice(0, 2)) part.answer(null);
  expect(sent).toHaveLength(2);
  sent[1]!.answer(null);
  expect(sent).toHaveLength(3);
});

test("a call that may go out twice does so until the service has answered, for this user only, and is told once", () => {
  vi.useFakeTimers();
  vi.stubGlobal("navigator", { onLine: true });
  mirvela.user = { ...mirvela.user!, sessionId: "first" };
  const goesOut = vi.fn();
  const mark = (subject: string) => ask({ ...genres, vars: { subject, untilAnswered: true, goesOut } });
  mark("older");
  mark("other");
  const [older, other] = sent.splice(0) as [FakeRequest, FakeRequest];
  for (const call of [older, other]) call.dispatchEvent(new Event("timeout"));
  // A newer mark of the same subject replaces the older one, which ends as an abort and is not
  // repeated.
  mark("older");
  const [newer] = sent.splice(0) as [FakeRequest];
  expect(failed).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ statusText: "abort" }));
  newer.dispatchEvent(new Event("error"));
  // During a pause nothing goes out, and nothing is given up.
  mirvela.apiExceed = 1000;
  vi.advanceTimersByTime(10_000);
  expect(sent).toHaveLength(0);
  mirvela.apiExceed = 0;
  vi.advanceTimersByTime(10_000);
  expect(sent.splice(0)).toEqual([other, newer]);
  // Three failures were told, but not the repeats; `goesOut` counts the repeats as well: three
  // first sendings and two more.
  expect([snackbar.mock.calls.length, goesOut.mock.calls.length]).toEqual([3, 5]);
  // A pause that the service asks for is no answer, and what is marked during it waits, too.
  newer.answer(null, 7);
  expect(mirvela.apiExceed).toBeGreaterThan(1000);
  mark("other still");
  expect(sent).toHaveLength(0);
  mirvela.apiExceed = 0;
  vi.advanceTimersByTime(10_000);
  expect(sent.splice(0)).toEqual([newer, expect.any(FakeRequest)]);
  newer.dispatchEvent(new Event("error"));
  // A refusal is an answer too, so this call is given up, the second to reach `failed`.
  other.answer(null, 77);
  expect(failed).toHaveBeenCalledTimes(2);
  mirvela.user = { ...mirvela.user, sessionId: "next" };
  vi.advanceTimersByTime(20_000);
  expect(sent).toHaveLength(0);
  mirvela.user = null;
  vi.useRealTimers();
});

test("a form waits for every change under way, but for none that may yet take long", () => {
  vi.useFakeTimers();
  vi.stubGlobal("navigator", { onLine: true });
  const drawn = vi.fn();
  const form = () => ask({ ...genres, vars: { brings: ["list"], fillsForm: true }, done: drawn });
  ask({ ...genres, vars: { changes: ["list 4"] } });
  form();
  // An ordinary read would have gone out after one second; a form keeps waiting, as it would
  // otherwise be filled with old values.
  vi.advanceTimersByTime(20_000);
  expect(sent).toHaveLength(1);
  sent.splice(0)[0]!.answer(null);
  sent.splice(0)[0]!.answer("new");
  expect(drawn).toHaveBeenCalledOnce();
  ask({ ...genres, vars: { changes: ["list 4"], untilAnswered: true } });
  form();
  // The change will be repeated, perhaps much later, so its first failure is enough to let the
  // form go.
  sent.splice(0)[0]!.dispatchEvent(new Event("error"));
  expect(sent).toHaveLength(1);
  vi.useRealTimers();
});

test("a file among the parameters makes an upload, which tells its progress", () => {
  const progress = vi.fn();
  // `tags` becomes one field per entry, such as `tags[0]`, and progress is a fraction: 1 of 4
  // bytes gives 0.25.
  ask({ name: "test_picture", version: "v1", vars: { type: "set" }, params: { image: new Blob(["abc"]), tags: [4] }, progress });
  const form = sent[0]!.body as FormData;
  expect([form.get("tags[0]"), (form.get("image") as Blob).size]).toEqual(["4", 3]);
  sent[0]!.upload.dispatchEvent(Object.assign(new Event("progress"), { loaded: 1, total: 4 }));
  expect(progress).toHaveBeenCalledWith(0.25);
});

test("each part of a batch gets its own answer, whatever became of the others", () => {
  const heard: unknown[] = [];
  askTogether({
    parts: [
      { page: "genres", version: "v1", done: () => heard.push("never") },
      { page: "channels", version: "v1", done: ({ result }) => result.length },
      { page: "genres", version: "v1", done: ({ result }) => heard.push(result) },
    ],
    done: () => heard.push("end"),
  });
  const entry = (name: string, page: unknown) => ({ source: { page: name }, page });
  // Two parts ask for `genres`, so the name alone cannot match answers to parts: the null belongs
  // to the first, [6] to the third. The part between them throws on its null result, which is
  // reported without stopping the rest.
  sent[0]!.answer([entry("genres", null), entry("channels", { result: null }), entry("genres", { result: [6] })]);
  expect(heard).toEqual([[6], "end"]);
  expect(report).toHaveBeenCalledOnce();
});
