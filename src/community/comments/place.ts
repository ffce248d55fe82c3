import type { Markup } from "../../app/templates/markup";
import { cardsShown } from "./cards";

/** Puts new cards in the place of the shown ones. What was half written under a comment that comes again is still there. */
export function replaceCards(holder: HTMLElement, markup: Markup): void {
  const drafts = [...holder.querySelectorAll("textarea")].filter((field) => field.value);
  // A field that leaves the document is not told that it has lost the focus.
  holder.querySelector<HTMLElement>("textarea:focus")?.blur();
  holder.innerHTML = markup;
  for (const draft of drafts) {
    const field = holder.querySelector(`textarea[data-key="${draft.dataset.key}"]`);
    field?.closest(".replyForm")?.replaceWith(draft.closest(".replyForm")!);
  }
  cardsShown();
}

/** Adds the cards of a further page. */
export function appendCards(holder: HTMLElement, markup: Markup): void {
  holder.insertAdjacentHTML("beforeend", markup);
  cardsShown();
}

/** Whatever is written meanwhile moves the pages of a list, so that the next one may begin with records that are shown already. */
export function notShown<Entry extends { id: number }>(
  records: Entry[],
  holder: HTMLElement,
  kind: "comment" | "activity",
): Entry[] {
  return records.filter(({ id }) => !holder.querySelector(`:scope > .${kind}--${id}`));
}
