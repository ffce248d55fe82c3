import type { Markup } from "../../app/templates/markup";
import { cardsShown } from "./cards";

/** Puts new cards in the place of the shown ones. */
export function replaceCards(holder: HTMLElement, markup: Markup): void {
  redrawKeepingDrafts(holder, markup);
  cardsShown();
}

/** A picture that is on its way will enter the text. */
const isDraft = (field: HTMLTextAreaElement): boolean =>
  Boolean(field.value || field.closest(".composer")?.querySelector(".uploadImage:not(.finalized)"));

/** What was half written under a comment that comes again is still there. */
export function redrawKeepingDrafts(holder: HTMLElement, markup: Markup): void {
  const drafts = [...holder.querySelectorAll("textarea")].filter(isDraft);
  // A field that leaves the document is not told that it has lost the focus.
  holder.querySelector<HTMLElement>("textarea:focus")?.blur();
  holder.innerHTML = markup;
  for (const draft of drafts) {
    const field = holder.querySelector(`textarea[data-key="${draft.dataset.key}"]`);
    if (field) field.closest(".replyForm")?.replaceWith(draft.closest(".replyForm")!);
    else restoreFirstComment(holder, draft);
  }
}

/** An activity item that nobody has commented on comes without a form. */
function restoreFirstComment(holder: HTMLElement, draft: HTMLTextAreaElement): void {
  const thread = draft.closest(".repliesAsComment");
  const item = draft.closest<HTMLElement>(".activity");
  if (thread && item) holder.querySelector(`.activity[data-id="${item.dataset.id}"] .activityComment`)?.append(thread);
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
