/*
 * Pins down, without making a call, how a failure becomes a `Reaction`, how long a pause lasts and
 * which texts count as an answer. The three helpers build failures that differ in what decides: a
 * code, a status, or a request that never got through.
 */
import { expect, test } from "vitest";
import type { ApiFailure } from "../types";
import { pauseSeconds, type Reaction, reactionTo, readAnswer } from "./apiErrors";

const withCode = (code: number, status = 400): ApiFailure => ({
  responseJSON: { result: null, error: { code } },
  status,
  readyState: 4,
  statusText: "",
});
const withStatus = (status: number): ApiFailure => ({ status, readyState: 4, statusText: "" });
const unsent = (statusText: string): ApiFailure => ({ status: 0, readyState: 0, statusText });

// The order of the checks shows here: code 7 pauses despite status 500, while 0 is falsy and
// leaves the decision to the status. The range of server trouble ends at 559, so 560 is merely
// logged.
test.each<[what: string, failure: ApiFailure, reaction: Reaction, isForm?: boolean]>([
  ["a refused session", withCode(3), "signOut"],
  ["too many requests", withCode(7, 500), "pause"],
  ["an old app", withCode(49), "oldVersion"],
  ["an unlisted code", withCode(12, 500), "nothing"],
  ["code 0 counts as none", withCode(0, 500), "error500"],
  ["an abort", unsent("abort"), "nothing"],
  ["no network", unsent("error"), "noNetwork"],
  ["a time-out", unsent("timeout"), "noNetwork"],
  ["a failing server", withStatus(500), "error500"],
  ["a server out of reach", withStatus(521), "error520"],
  ["a bad gateway", withStatus(502), "error520"],
  ["a gateway that timed out", withStatus(504), "error520"],
  ["an answer without what it is for", { ...withStatus(200), statusText: "unusable" }, "error500"],
  ["past the last such status", withStatus(560), "log"],
  ["an answer that is no JSON", withStatus(200), "log"],
  ["a fault of the app's own", { ...withStatus(200), statusText: "reported" }, "nothing"],
  ["a form with an unlisted code", withCode(12), "error500", true],
  ["a form that the server won't have", withStatus(413), "error500", true],
  ["a form that a newer one has ended", unsent("abort"), "nothing", true],
  ["a form whose answer has been reported", { ...withStatus(200), statusText: "reported" }, "nothing", true],
])("%s", (_what, failure, reaction, isForm?) => {
  expect(reactionTo(failure, isForm)).toBe(reaction);
});

test("the service's pause has a default", () => {
  expect(pauseSeconds({ result: null, requests: { blockExpiresIn: 30 } })).toBe(32);
  expect(pauseSeconds({ result: null })).toBe(2);
});

// A word becomes -1, which is truthy and so still a refusal; null becomes 0. An error that is no
// record has no code at all.
test.each([
  [{ code: "0" }, 0],
  [{ code: "9" }, 9],
  [{ code: "closed" }, -1],
  [{ code: null }, 0],
  [null, undefined],
  [[], undefined],
])("the error %j has the code %j", (error, code) => {
  expect(readAnswer(JSON.stringify({ result: 1, error }))?.error?.code).toBe(code);
});

// `null` and `[1]` parse well but are no records; the others make `JSON.parse` throw.
test.each(["", "null", "[1]", '{"result": [', "<html>"])("%j is no answer", (text) => {
  expect(readAnswer(text)).toBeUndefined();
});
