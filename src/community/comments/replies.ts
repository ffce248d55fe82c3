/** Moving about in a conversation: unfolding it, following "En respuesta a", and choosing whom to answer. */
import { animateScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { onScreen } from "../../app/pages/onPage";
import { actions } from "../../ui/actions";
import { fieldBeside } from "../composer/forms";
import { hideLongComments } from "../text/folding";

/** The header and some air. */
const ABOVE_HIGHLIGHT = 56 + 16;
const TAB_BAR = 48;

/** The key is a comment's id, or that of an activity item's thread. */
function showCommentReplies(key: number | string): void {
  for (const reply of onScreen(`.comment--${key} .reply`)) reply.classList.remove("hidden");
  for (const bar of onScreen(`.comment--${key} .commentRepliesMore`)) bar.remove();
  hideLongComments();
}

function highlightComment(id: number): void {
  for (const card of onScreen(".highlight")) card.classList.remove("highlight");
  for (const card of onScreen(`.comment--${id}`)) card.classList.add("highlight");
  goToHighlight(300);
}

export function goToHighlight(duration = 0): void {
  // A featured comment has a copy in another tab.
  const card = onScreen(".highlight").at(-1);
  const { currentScroll } = mirvela.currentPageData;
  if (!card || !currentScroll) return;
  const above = (mirvela.statusBarHeight || 0) + ABOVE_HIGHLIGHT + (onScreen(".tabButtons").length ? TAB_BAR : 0);
  const top = currentScroll.scrollTop + card.getBoundingClientRect().top - above;
  if (duration) animateScroll(currentScroll, { top }, duration);
  else currentScroll.scrollTop = top;
}

/** Goes to the marked comment, and keeps it in place while pictures above it come, until the user takes the page in hand. */
export function stayAtHighlight(): void {
  goToHighlight();
  const { currentScroll } = mirvela.currentPageData;
  const cards = currentScroll && currentScroll.firstElementChild;
  if (!cards) return;
  const growth = new ResizeObserver(() => {
    if (cards.isConnected && mirvela.currentPageData.currentScroll === currentScroll) goToHighlight();
    else growth.disconnect();
  });
  growth.observe(cards);
  mirvela.event(currentScroll, "pointerdown wheel keydown", () => growth.disconnect(), { once: true, passive: true });
}

function focusReplyForm(element: HTMLElement, replyId: number | false = false, name = ""): void {
  const field = element.closest(".comment")?.querySelector("textarea");
  if (!field) return;
  if (replyId) answerTo(field, String(replyId), name);
  field.focus();
}

function replyToRemove(element: HTMLElement): void {
  const field = fieldBeside(element);
  answerTo(field);
  field.focus();
}

/** Notes and shows which reply the text in a field answers; without one it answers the comment. */
export function answerTo(field: HTMLTextAreaElement, replyId = "", name = ""): void {
  const line = field.closest(".composer")?.querySelector(".replyToForm");
  if (!line) return;
  field.dataset.replyTo = replyId;
  line.classList.toggle("hidden", !replyId);
  line.querySelector("span")!.textContent = name;
}

export const answeredIn = (field: HTMLTextAreaElement) => ({
  replyTo: field.dataset.replyTo ?? "",
  replyToName: field.closest(".composer")?.querySelector(".replyToForm span")?.textContent ?? "",
});

const members = { showCommentReplies, highlightComment, goToHighlight, focusReplyForm, replyToRemove };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
