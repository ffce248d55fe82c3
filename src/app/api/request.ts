import type { ApiAnswer, ApiFailure, MirvelaVars } from "../types";
import { reactionTo, readAnswer } from "./apiErrors";
import { tellOffline } from "./connection";
import { UnusableAnswer } from "./door";
import { forgetLost, sendLater } from "./lostCalls";
import {
  beginChange,
  type Change,
  endChange,
  endRead,
  letOvertake,
  type Read,
  restoreChange,
  resumeChange,
  startRead,
  takeRead,
} from "./overlaps";
import { isPaused, startPause } from "./pause";
import { endTurn, type Turn, takeTurn } from "./turns";

export interface ServiceRequest {
  method: "GET" | "POST";
  address: string;
  body: string | FormData;
  vars: MirvelaVars;
  /** Asked before the request goes out and when its answer is there; if so, it counts as aborted. */
  isPointless(): boolean;
  /** Asked before a request that had to wait goes out; if so, the user has been told. */
  isRefused(): boolean;
  done(answer: ApiAnswer): void;
  failed(failure: ApiFailure): void;
}

/** Milliseconds without any sign of an answer, after which a call ends as without a network. */
const timeouts = {
  /** What the user changes with a tap is little work, and other calls may wait for it. */
  change: 30_000,
  question: 60_000,
  /** Such as looking for new episodes elsewhere, of which the service's own servers tire earlier. */
  errand: 120_000,
  upload: 600_000,
};

function timeoutOf({ upload, type, changes, subject, inTurn }: MirvelaVars): number {
  if (upload) return timeouts.upload;
  if (type !== "set") return timeouts.question;
  return changes || subject || inTurn ? timeouts.change : timeouts.errand;
}

const aborted: ApiFailure = { status: 0, readyState: 0, statusText: "abort" };
const refused: ApiFailure = { ...aborted, statusText: "refused" };

/** So often does a call of the last run go out to a failing server: what is done to the same thing waits for it. */
const MOST_TRIES = 6;

let awaited = 0;
const waiting: (() => void)[] = [];
/** By subject, how to abort the request under way about it. */
const newest = new Map<string, () => void>();

/** Runs a step once no answer is on its way: at once, or after the last of them. */
export function afterAllAnswers(step: () => void): void {
  if (awaited) waiting.push(step);
  else step();
}

/** Lets an answer count as on its way while it is still being drawn, until the result is called. */
export function keepAnswerOpen(): () => void {
  awaited++;
  return endRequest;
}

/** Ends the request about a subject, if one is under way. */
export const abortAbout = (subject: string): void => newest.get(subject)?.();

function endRequest(): void {
  awaited--;
  if (!awaited) for (const step of waiting.splice(0)) step();
}

/** Ends a call after that time without a sign of its answer; a long one may take its time, as long as it goes on coming. */
function limit(xhr: XMLHttpRequest, timeout: number): void {
  const sentAt = performance.now();
  xhr.timeout = timeout;
  xhr.onprogress = () => {
    xhr.timeout = performance.now() - sentAt + timeout;
  };
}

/** Sends one request; one of its two callbacks follows, also after an abort. When `done` throws, `failed` follows it. */
export function sendRequest(request: ServiceRequest): XMLHttpRequest {
  const { method, address, body, vars, isPointless, failed } = request;
  const { subject, changes, showAgain, brings = [], fillsForm, inTurn = [] } = vars;
  const xhr = vars.xhr ? vars.xhr() : new XMLHttpRequest();
  let isUnderWay = false;
  let isTold = Boolean(vars.keptAs);
  let tries = 0;
  let hasEnded = false;
  const end = (react: () => void) => {
    if (hasEnded) return;
    hasEnded = true;
    try {
      react();
    } finally {
      if (subject && newest.get(subject) === abort) newest.delete(subject);
      forgetLost(send);
      endRead(read);
      if (change) endChange(change);
      endTurn(turn);
      endRequest();
    }
  };
  const fail = (failure: ApiFailure) => end(() => failed(isPointless() ? aborted : failure));
  const abort = () => (isUnderWay ? xhr.abort() : fail(aborted));
  const postpone = () => {
    vars.waits?.();
    if (change) letOvertake(change);
    sendLater(send);
  };
  const send = () => {
    if (vars.untilAnswered && isPaused() && !isPointless()) {
      postpone();
      return;
    }
    if (isPointless() || request.isRefused()) {
      fail(refused);
      return;
    }
    xhr.open(method, address);
    if (!vars.upload && typeof body === "string")
      xhr.setRequestHeader("Content-Type", "application/x-www-form-urlencoded; charset=UTF-8");
    limit(xhr, timeoutOf(vars));
    if (change && vars.keptAs) resumeChange(change);
    vars.goesOut?.();
    isUnderWay = true;
    xhr.send(method === "POST" ? body : null);
  };
  const lose = (failure: ApiFailure) => {
    isUnderWay = false;
    const reaction = reactionTo(failure);
    // Whoever marks something while the server fails is asked to try again. After a new start he wouldn't know what.
    const isToWait = vars.keptAs && ["error500", "error520"].includes(reaction) && ++tries < MOST_TRIES;
    if (!vars.untilAnswered || isPointless() || !(isToWait || reaction === "noNetwork" || reaction === "pause")) {
      fail(failure);
      return;
    }
    // Whoever is asked to try again after a pause would take back what he has marked.
    if (reaction === "pause") startPause(failure.responseJSON);
    else if (!isTold) {
      tellOffline();
      isTold = true;
    }
    postpone();
  };
  const succeed = (answer: ApiAnswer) => {
    if (change) restoreChange(change);
    take(answer, request);
  };
  const change: Change | undefined = changes && { records: changes, showAgain, untilAnswered: vars.untilAnswered, isPointless };
  const read: Read = { records: brings, fillsForm, send };
  const turn: Turn = { things: inTurn, start: () => startRead(read), isPointless };
  xhr.addEventListener("load", () => {
    isUnderWay = false;
    const answer = readAnswer(xhr.responseText);
    const succeeded = xhr.status >= 200 && xhr.status < 300 && answer && !answer.error?.code;
    if (succeeded && !isPointless()) takeRead(read, () => (isPointless() ? fail(aborted) : end(() => succeed(answer))));
    else lose({ responseJSON: answer, status: xhr.status, readyState: 4, statusText: xhr.statusText });
  });
  xhr.addEventListener("abort", () => fail(aborted));
  for (const failure of ["error", "timeout"]) {
    xhr.addEventListener(failure, () => lose({ ...aborted, statusText: failure }));
  }
  awaited++;
  if (subject) {
    // On a bad connection an older request could arrive after the newer one, and undo what that one has changed.
    abortAbout(subject);
    newest.set(subject, abort);
  }
  if (change && !vars.keptAs) beginChange(change);
  takeTurn(turn);
  return xhr;
}

function take(answer: ApiAnswer, { done, failed }: ServiceRequest): void {
  try {
    done(answer);
  } catch (error) {
    // A fault of the app's own is told by the offer to report it.
    const isOwnFault = !(error instanceof UnusableAnswer);
    if (isOwnFault) reportError(error);
    failed({ status: 200, readyState: 4, statusText: isOwnFault ? "reported" : "unusable" });
  }
}
