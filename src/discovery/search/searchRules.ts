import { characters2 } from "../../app/values/text";

/** What a search field does with its text: ask, show what it shows without a question, or that and say why. */
export type Typed = "search" | "idle" | "tooShort";

/** Two letters are enough for somebody who sends them off, but not to search while he is still typing. */
export function readTyped(text: string, isSent: boolean): Typed {
  if (!isSent && text.length <= 2) return "idle";
  return characters2(text) ? "search" : "tooShort";
}

/** The titles opened from searches, the latest first. */
export const withHit = (ids: number[], id: number): number[] => [id, ...ids.filter((other) => other !== id)].slice(0, 20);
