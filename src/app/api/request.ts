import type { ApiAnswer, ApiFailure, MirvelaVars } from "../types";
import { readAnswer } from "./apiErrors";
import { UnusableAnswer } from "./door";

export interface ServiceRequest {
  method: "GET" | "POST";
  address: string;
  body: string | FormData;
  vars: MirvelaVars;
  /** Asked when the answer is there; if so, the request counts as aborted. */
  isPointless(): boolean;
  done(answer: ApiAnswer): void;
  failed(failure: ApiFailure): void;
}

const uploadTimeout = 600_000;

const aborted: ApiFailure = { status: 0, readyState: 0, statusText: "abort" };

let awaited = 0;
const waiting: (() => void)[] = [];
/** The request under way about each subject. */
const newest = new Map<string, XMLHttpRequest>();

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
export const abortAbout = (subject: string): void => newest.get(subject)?.abort();

/** On a bad connection an older request could arrive after the newer one, and undo what that one has changed. */
function replaceOlder(subject: string, xhr: XMLHttpRequest): void {
  abortAbout(subject);
  newest.set(subject, xhr);
  xhr.addEventListener("loadend", () => newest.get(subject) === xhr && newest.delete(subject));
}

function endRequest(): void {
  awaited--;
  if (!awaited) for (const step of waiting.splice(0)) step();
}

/** Sends one request; one of its two callbacks follows, also after an abort. When `done` throws, `failed` follows it. */
export function sendRequest({ method, address, body, vars, isPointless, done, failed }: ServiceRequest): XMLHttpRequest {
  const xhr = vars.xhr ? vars.xhr() : new XMLHttpRequest();
  xhr.open(method, address);
  if (vars.upload) xhr.timeout = uploadTimeout;
  else if (typeof body === "string") xhr.setRequestHeader("Content-Type", "application/x-www-form-urlencoded; charset=UTF-8");
  xhr.addEventListener("load", () => {
    if (isPointless()) {
      failed(aborted);
      return;
    }
    const answer = readAnswer(xhr.responseText);
    const succeeded = xhr.status >= 200 && xhr.status < 300 && answer && !answer.error?.code;
    if (!succeeded) {
      failed({ responseJSON: answer, status: xhr.status, readyState: 4, statusText: xhr.statusText });
      return;
    }
    try {
      done(answer);
    } catch (error) {
      // A fault of the app's own is told by the offer to report it.
      const isOwnFault = !(error instanceof UnusableAnswer);
      if (isOwnFault) reportError(error);
      failed({ status: xhr.status, readyState: 4, statusText: isOwnFault ? "reported" : "unusable" });
    }
  });
  for (const end of ["error", "timeout", "abort"] as const) {
    xhr.addEventListener(end, () => failed({ status: 0, readyState: 0, statusText: end }));
  }
  awaited++;
  xhr.addEventListener("loadend", endRequest);
  if (vars.subject) replaceOlder(vars.subject, xhr);
  xhr.send(method === "POST" ? body : null);
  return xhr;
}
