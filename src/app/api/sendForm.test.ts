/*
 * Checks the lock that lets a form go out once at a time, and that each way of ending releases it.
 * The stubbed `mirvela.api` keeps the callbacks of every accepted call in `sent`, so a test ends a
 * form when it chooses.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { mirvela } from "../mirvela";
import { isSending, sendForm } from "./sendForm";

type Callback = (...values: unknown[]) => void;
let sent: { answer: Callback; refuseWith: Callback; fail: Callback }[];
let refuses: boolean;
const bar = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  [sent, refuses] = [[], false];
  Object.assign(mirvela, {
    currentPageData: { index: 0 },
    linearLoading: bar,
    api: (...[, , , , answer, , refuseWith, fail]: any[]) => {
      if (!refuses) sent.push({ answer, refuseWith, fail });
      return refuses ? undefined : {};
    },
  });
});

const form = { name: "delete_fcm_token", version: "v1", params: { token: "t" } } as const;

test("a form goes out once at a time, beside others of its page", () => {
  expect(sendForm({ ...form, key: 1 })).toBe(true);
  expect(sendForm({ ...form, key: 1 })).toBe(false);
  expect(sendForm({ ...form, key: 2 })).toBe(true);
  expect([isSending(form.name, 1), isSending(form.name, 3)]).toEqual([true, false]);
  // The locks live in the module and `beforeEach` does not clear them, so a form left unanswered
  // here would stay locked in later tests.
  sent[0]!.answer({ result: 1 });
  sent[1]!.answer({ result: 1 });
  expect([isSending(form.name, 1), isSending(form.name, 2)]).toEqual([false, false]);
});

test("a failure and a refusal end the wait like an answer", () => {
  const failed = vi.fn();
  const taken = vi.fn();
  sendForm({ ...form, failed, errors: { 40: taken } });
  sent[0]!.refuseWith({ error: { code: 40 } });
  sent[0]!.fail({ status: 400 });
  refuses = true;
  expect(sendForm({ ...form, failed })).toBe(false);
  expect(taken).toHaveBeenCalledOnce();
  // The first form fails with the status it was given, the second with undefined, since a refused
  // request never had an answer.
  expect(failed.mock.calls).toEqual([[{ status: 400 }], [undefined]]);
  expect(isSending(form.name)).toBe(false);
  expect(bar).toHaveBeenLastCalledWith(false, 0);
});
