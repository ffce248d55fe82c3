/** What a user does to a comment other than answering it. */

import { action } from "../../app/actions/action";
import { ask } from "../../app/api/ask";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { everywhere, onScreen } from "../../app/pages/onPage";
import { html } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { type Option, selectOne, textOf } from "../../ui/menus/selectOne";
import { askToConfirm } from "../../ui/overlays/confirm";
import { cancel, formDialog, inDialog } from "../../ui/overlays/formDialog";
import { keepForm, keptForm } from "../../ui/overlays/keptForms";
import { tell } from "../../ui/overlays/tell";
import type { ReportType } from "../endpoints";
import { hideLongComments } from "../text/folding";
import { type Votes, vote } from "./cardRules";

/** A vote shows at once on every copy of the comment, and stays also when the service doesn't get it. */
function ratingComment(commentId: number, like: boolean): void {
  // The first copy on screen supplies the votes to count from. Without one, or when an account is
  // required first, nothing is changed or sent.
  const [shown] = onScreen(`.commentActions--${commentId}`);
  if (!shown || mirvela.requiresAccount(true)) return;
  // With 4 likes, 1 dislike and the user's own like, a tap on dislike gives 3 likes and 2
  // dislikes.
  const votes = vote(readVotes(shown), like);
  // Writes the finished numbers instead of adding to the shown ones, so it can run again on
  // redrawn cards without counting the vote twice.
  const showAgain = () => {
    for (const bar of everywhere(`.commentActions--${commentId}`)) showVotes(bar, votes);
  };
  showAgain();
  // `like` tells which thumb was tapped and `forceMark` whether a vote remains: tapping like a
  // second time sends like 1 with forceMark 0.
  ask({
    name: "rating_comment",
    version: "v1",
    params: { commentId, like: Number(like), forceMark: Number(votes.user.like || votes.user.dislike) },
    vars: { type: "set", subject: `vote ${commentId}`, untilAnswered: true, changes: ["comment"], showAgain },
  });
}

function readVotes(bar: HTMLElement): Votes {
  // The bar itself holds the votes: the counts are its texts, and the colour classes say what the
  // user chose. `showVotes` has to keep writing plain numbers and these same classes, or the next
  // tap counts from wrong values.
  const count = (selector: string) => Number(bar.querySelector(selector)!.textContent);
  const has = (selector: string) => Boolean(bar.querySelector(selector));
  return {
    likes: count(".likes"),
    dislikes: count(".dislikes"),
    user: { like: has(".like.green"), dislike: has(".dislike.red") },
  };
}

function showVotes(bar: HTMLElement, { likes, dislikes, user }: Votes): void {
  const part = (name: string) => bar.querySelector(`.${name}`)!;
  const average = likes - dislikes;
  for (const [name, count] of Object.entries({ average, likes, dislikes })) part(name).textContent = String(count);
  // An average of 0 gets neither colour.
  part("average").classList.toggle("green", average > 0);
  part("average").classList.toggle("red", average < 0);
  part("like").classList.toggle("green", user.like);
  part("dislike").classList.toggle("red", user.dislike);
  // The keys of `user` double as the class names of the two thumbs.
  for (const [name, pressed] of Object.entries(user)) part(name).setAttribute("aria-pressed", String(pressed));
}

const reasons: Option<ReportType>[] = [
  ["spoiler", "El comentario contiene spoilers"],
  ["offensive", "El comentario es ofensivo"],
  ["spam", "El comentario contiene spam"],
];

/** The chosen reason stands at its box: a report that another page has covered goes on with its own. */
const reasonIn = (box: HTMLElement | null) => (box?.dataset.reason ?? "spoiler") as ReportType;
const reasonBox = () => inDialog(".reportComment--report");
const formOf = (commentId: number): string => `report of comment ${commentId}`;

function reportComment(commentId: number, confirmed = false): void {
  // Checked on both passes, before the form opens and again before the report is sent.
  if (mirvela.requiresAccount(true)) return;
  if (confirmed) sendReport(commentId);
  else askForReason(commentId);
}

function askForReason(commentId: number): void {
  // A report kept by `sendReport` is looked up under the same name, so its reason and message fill
  // the form again. Without one the form opens with the spoiler reason, the same default that
  // `reasonIn` uses for a box without a stored reason.
  const { reason, message } = keptForm<{ reason: ReportType; message: string }>(formOf(commentId)) ?? {};
  const attributes = { class: "reportComment--message", maxlength: 1024 };
  const form = mirvela.component("report_comment", { reason: textOf(reasons, reason ?? "spoiler"), message, attributes }, false);
  const report = { text: "Reportar", function: action("actions.reportComment", commentId, true) };
  formDialog(html`Reportar comentario`, form, 336, [cancel, report]);
  // Has to follow `formDialog`, because the reason is stored on a box that exists only once the
  // dialog is open.
  if (reason) reportCommentReason(reason);
}

function reportCommentSelect(box: HTMLElement): void {
  // The choice comes back as an action that stores the reason on the dialog's box, where
  // `sendReport` reads it.
  selectOne(box, reasons, reasonIn(box), (reason) => action("actions.reportCommentReason", reason));
}

function reportCommentReason(reason: ReportType): void {
  reasonBox()!.dataset.reason = reason;
}

function sendReport(commentId: number): void {
  // Message and reason are read before the dialog is closed, since both live in its elements.
  const message = inDialog<HTMLTextAreaElement>(".reportComment--message")?.value ?? "";
  const reason = reasonIn(reasonBox());
  const sent = html`Su reporte ha sido enviado, recibirá una notificación cuando se haya solucionado.`;
  // The form is kept until `done` calls `taken`; a report that doesn't get that far leaves its
  // text for the next try.
  const taken = keepForm(formOf(commentId), { reason, message });
  actions.closeDialog();
  sendForm({
    name: "report_comment",
    version: "v1",
    key: commentId,
    params: { message },
    vars: { getVars: { commentId, reportType: reason } },
    done() {
      taken();
      tell("reportComment", sent, 8, { bottom: true });
    },
  });
}

/** Each notice reveals what it stands for and no more: behind that of a blocked author a spoiler stays hidden. */
const notices = { 1: ".commentBlocked", 3: ".commentHiddenText", 4: ".replyHiddenText", 5: ".commentBlocked" };

function showHiddenComment(id: number, mode: keyof typeof notices): void {
  for (const card of onScreen(`.comment--${id}`)) {
    // The card's own notice comes before those of its replies.
    const notice = card.querySelector(notices[mode]);
    // The first notice found may belong to a reply inside the card. Such a card is skipped, so
    // that opening a comment doesn't reveal one of its replies.
    if (notice?.closest(".comment, .reply") !== card) continue;
    // The hidden content must directly follow its notice in the markup, and it is reached before
    // the notice is removed.
    notice.nextElementSibling!.classList.remove("hidden");
    notice.remove();
    card.querySelector(".replyForm")?.classList.remove("hidden");
  }
  // Folding runs again because the revealed texts have only now become visible.
  hideLongComments();
}

function deleteComment(commentId: number, reply: boolean, confirmed = false): void {
  // The confirming button repeats the call with `confirmed` set. `reply` only chooses the wording
  // of the question; the request is the same for both.
  const deletion = { verb: "Borrar", confirmed: action("actions.deleteComment", commentId, reply, true) };
  const withReplies = "¿Seguro que quiere borrar su comentario? Todas las respuestas también serán borradas.";
  if (confirmed) sendDeletion(commentId);
  else if (reply) askToConfirm({ ...deletion, header: "Borrar respuesta", text: "¿Seguro que quiere borrar su respuesta?" });
  else askToConfirm({ ...deletion, header: "Borrar comentario", text: withReplies, height: 228 });
}

function sendDeletion(commentId: number): void {
  sendForm({
    name: "delete_comment",
    version: "v1",
    key: commentId,
    params: { commentId },
    vars: { method: "GET", changes: ["comment"] },
    done() {
      for (const card of everywhere(`.comment--${commentId}`)) {
        // A wall post is all that its activity item shows, and a header says what its one comment is about.
        if (card.previousElementSibling?.matches(".userCommentSection")) card.previousElementSibling.remove();
        // The header above goes first, because a card that has left the document no longer has a
        // previous sibling.
        (card.parentElement!.matches(".activitProfileComment") ? card.closest(".activity")! : card).remove();
      }
    },
  });
}

const members = { ratingComment, reportComment, reportCommentSelect, reportCommentReason, showHiddenComment, deleteComment };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
