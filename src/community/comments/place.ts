import { everywhere } from "../../app/pages/onPage";
import type { Markup } from "../../app/templates/markup";
import { isUploading } from "../composer/forms";
import { cardsShown } from "./cards";

/** Puts new cards in the place of the shown ones. */
export function replaceCards(holder: HTMLElement, markup: Markup): void {
  redrawKeepingDrafts(holder, markup);
  cardsShown();
}

/** By their list: drafts whose comments it doesn't show now, such as since another order has brought others to its top. */
const outOfSight = new WeakMap<HTMLElement, HTMLTextAreaElement[]>();

/** Every field of the form of that name, also where its list keeps it out of sight. */
export const fieldsOf = (key: string): HTMLTextAreaElement[] => [
  ...everywhere<HTMLTextAreaElement>(`.textarea--${key}`),
  ...everywhere(".keepsDrafts").flatMap((holder) => outOfSight.get(holder)!.filter((field) => field.dataset.key === key)),
];

/** A form may have been drawn with a text that the service hasn't taken. */
const isDraft = (field: HTMLTextAreaElement): boolean => field.value !== field.defaultValue || isUploading(field);

/** What was half written under a comment is there again as soon as that is. */
export function redrawKeepingDrafts(holder: HTMLElement, markup: Markup): void {
  const fields = [...holder.querySelectorAll("textarea"), ...(outOfSight.get(holder) ?? [])];
  // A field that leaves the document is not told that it has lost the focus.
  holder.querySelector<HTMLElement>("textarea:focus")?.blur();
  holder.innerHTML = markup;
  restoreDrafts(holder, fields);
}

function restoreDrafts(holder: HTMLElement, fields: HTMLTextAreaElement[]): void {
  const isRestored = (draft: HTMLTextAreaElement) => {
    // The same comment may be shown twice, with something written in both places.
    const places = [...holder.querySelectorAll("textarea")].filter((field) => field.dataset.key === draft.dataset.key);
    const free = places.find((field) => !isDraft(field));
    free?.closest(".replyForm")?.replaceWith(draft.closest(".replyForm")!);
    return free ? true : restoreFirstComment(holder, draft);
  };
  const drafts = fields.filter((field) => isDraft(field) && !isRestored(field));
  outOfSight.set(holder, drafts);
  holder.classList.toggle("keepsDrafts", drafts.length > 0);
}

/** An activity item that nobody has commented on comes without a form. */
function restoreFirstComment(holder: HTMLElement, draft: HTMLTextAreaElement): boolean {
  const thread = draft.closest(".repliesAsComment");
  const item = draft.closest<HTMLElement>(".activity");
  const place = thread && item && holder.querySelector(`.activity[data-id="${item.dataset.id}"] .activityComment`);
  place?.append(thread!);
  return Boolean(place);
}

/** Adds the cards of a further page. */
export function appendCards(holder: HTMLElement, markup: Markup): void {
  holder.insertAdjacentHTML("beforeend", markup);
  restoreDrafts(holder, outOfSight.get(holder) ?? []);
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
