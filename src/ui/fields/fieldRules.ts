import { characters2 } from "../../app/values/text";

export const lineHeight = 24;

/** How many lines a text area shows for a text of this height: its own bounds win, and there is always one. */
export function textareaLines(textHeight: number, most: number, least: number): number {
  const lines = Math.round(textHeight / lineHeight);
  return Math.max(Math.min(lines, most), Math.min(least, most), 1);
}

export interface FieldPlace {
  /** Scroll offset of the page, and the field's box in the window. */
  scroll: number;
  top: number;
  height: number;
  /** What the keyboard, or the banner, leaves of the window. */
  visible: number;
  statusBar: number;
  /** The page has a bar of 48px under its header and the header hides on scroll; from which offset, and how far it is. */
  hides: boolean;
  hidesFrom: number;
  headerHidden: number;
}

/** Where a page has to scroll so that a field stands midway between the bars above it and the keyboard. */
export function alignField(place: FieldPlace): { offset: number; hideHeader: boolean } {
  const offset = (bars: number) => place.scroll + place.top + place.height / 2 - place.visible / 2 - (bars + place.statusBar) / 2;
  if (!place.hides) return { offset: offset(56), hideHeader: false };
  const hideHeader = offset(104) > 56 + place.hidesFrom;
  return { offset: offset(hideHeader || place.headerHidden > 0 ? 48 : 104), hideHeader };
}

/** What a search field does with its text: ask, show what it shows without a question, or that and say why. */
export type Typed = "search" | "idle" | "tooShort";

/** Two letters are enough for somebody who sends them off, but not to search while he is still typing. */
export function readTyped(text: string, isSent: boolean): Typed {
  if (!isSent && text.length <= 2) return "idle";
  return characters2(text) ? "search" : "tooShort";
}
