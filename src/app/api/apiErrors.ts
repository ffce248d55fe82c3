import type { ApiAnswer, ApiFailure } from "../types";
import { isRecord, optional, type Rule, recordOf } from "./door";

export type Reaction = "signOut" | "pause" | "oldVersion" | "noNetwork" | "error500" | "error520" | "log" | "nothing";

/** The service no longer serves such a call. */
export const oldVersionCodes = [2, 4, 49];

const byCode: Record<number, Reaction> = {
  3: "signOut",
  7: "pause",
  ...Object.fromEntries(oldVersionCodes.map((code) => [code, "oldVersion"])),
};

/** What every call does about a failure that its caller doesn't handle. One of a form that the user has sent is always told. */
export function reactionTo({ responseJSON, status, readyState, statusText }: ApiFailure, isForm = false): Reaction {
  const code = responseJSON?.error?.code;
  if (code) return byCode[code] ?? (isForm ? "error500" : "nothing");
  // Whoever aborts knows, and a refusal during a pause has been told, like a fault of the app's own.
  if (["abort", "refused", "reported"].includes(statusText)) return "nothing";
  if (readyState === 0) return "noNetwork";
  if (status === 500 || statusText === "unusable") return "error500";
  if ((status >= 502 && status <= 504) || (status >= 520 && status <= 559)) return "error520";
  return isForm ? "error500" : "log";
}

/** Seconds from now during which the service must not be asked again. */
export function pauseSeconds(answer: ApiAnswer | undefined): number {
  return (Number(answer?.requests?.blockExpiresIn) || 0) + 2;
}

/** A word is a refusal, too: one that nobody knows. */
const toCode: Rule<number> = (code) => (Number.isNaN(Number(code ?? 0)) ? -1 : Number(code ?? 0));

/** Puts the envelope right that the answer of each endpoint comes in; its `result` is left to the caller. */
export const rightAnswer = recordOf<ApiAnswer>({ error: optional(recordOf({ code: toCode })) });

/** The service's answer, or undefined when the text is none. */
export function readAnswer(text: string): ApiAnswer | undefined {
  try {
    const answer = JSON.parse(text);
    return isRecord(answer) ? rightAnswer(answer) : undefined;
  } catch {
    return undefined;
  }
}
