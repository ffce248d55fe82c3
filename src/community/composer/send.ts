import { required } from "../../app/api/door";
import { isSending, sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { everywhere } from "../../app/pages/onPage";
import { escape, type Markup } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { giveUpForm, startSending } from "../../ui/overlays/sentForms";
import { withdrawObjections } from "../../ui/overlays/snackbar";
import { objectTo, tell } from "../../ui/overlays/tell";
import { noteOverlayChange } from "../../ui/touch/secondTap";
import { activityCards } from "../activity/activityCards";
import type { Conversation } from "../comments/cardRules";
import { cardsShown, comments, replyCard } from "../comments/cards";
import { fieldsOf } from "../comments/place";
import { answeredIn, answerTo } from "../comments/replies";
import { activitySections, type Comment, commentSections, type UserRef } from "../records";
import { rightComment } from "../rightRecords";
import { fieldBeside, formKey, isUploading, keptUnder, type Written } from "./forms";
import { FORBIDDEN_LINKS, objection, refusals } from "./sendRules";
import { isWritingElsewhere } from "./write";

/** The refusal of a text ends with that; whoever has written on meanwhile is to read it, until he sends again. */
const errorsOf = (field: HTMLTextAreaElement, button: HTMLElement, sent: string) =>
  Object.fromEntries(
    Object.entries(refusals).map(([code, text]) => [
      code,
      () => {
        const isAboutText = Number(code) === FORBIDDEN_LINKS;
        const objectsTo = isAboutText ? (field.value === sent ? field : button) : undefined;
        tell("errorComment", escape(text), 8, { bottom: text.length > 50, objectsTo });
      },
    ]),
  );

/** Sends the form whose button was tapped: without `pageId` it is the reply form of the comment with that id. */
function sendComment(
  button: HTMLElement,
  sectionOrId: number,
  pageId: number | false = false,
  repliesAsComment = false,
  { profile }: { profile?: UserRef } = {},
): void {
  const key = formKey(sectionOrId, pageId);
  const field = fieldBeside(button);
  const text = field.value;
  if (mirvela.requiresAccount(true) || isSending("comment", key) || isSending("reply_comment", key)) return;
  const problem = objection(text, isUploading(field));
  if (problem) {
    objectTo("errorComment", escape(problem), 8);
    return;
  }
  const written: Written = { text, ...answeredIn(field) };
  const sending = startSending(keptUnder(key), written);
  if (!sending) return;
  withdrawObjections(button);
  const form = { key, params: { text }, errors: errorsOf(field, button, text), failed: sending.failed };
  const sent = () => {
    sending.taken();
    // The second of two quick taps would else send the emptied form.
    noteOverlayChange();
    // The page may have been opened again meanwhile.
    for (const copy of fieldsOf(key)) clear(copy, text);
    cardsShown();
  };
  if (pageId === false) {
    sendForm({
      ...form,
      name: "reply_comment",
      version: "v1.1",
      vars: { getVars: { commentId: sectionOrId, replyTo: written.replyTo }, changes: ["comment"] },
      done({ result }) {
        addReply(key, rightComment(required(required(result).newComment)), rightComment(result.comment));
        sent();
        keepWriting(field);
      },
    });
    return;
  }
  sendForm({
    ...form,
    name: "comment",
    version: "v1",
    vars: { getVars: { section: sectionOrId, pageId }, changes: ["comment"] },
    done({ result }) {
      const comment = rightComment(required(result));
      if (sectionOrId === commentSections.wall) addWallPost(key, comment, profile);
      else if (repliesAsComment) addReply(key, comment, { id: pageId, replies: [] });
      else
        for (const list of everywhere(`.commentComments--${key}`)) addFirst(list, `comment--${comment.id}`, comments([comment]));
      sent();
    },
  });
}

/** A list that was loaded since the form was sent may have its comment already. */
function addReply(key: string, reply: Comment, conversation: Conversation): void {
  for (const replies of everywhere(`.comment--${key} .commentReplies`)) {
    const shown = replies.querySelector(`.comment--${reply.id}`);
    if (!shown) replies.insertAdjacentHTML("beforeend", replyCard(reply, conversation));
    else if (shown.matches(".hidden")) actions.showCommentReplies(key);
  }
}

function addFirst(list: HTMLElement, name: string, card: Markup): void {
  if (list.querySelector(`:scope > .${name}`)) return;
  list.querySelector(":scope > .emptyContent")?.remove();
  list.insertAdjacentHTML("afterbegin", card);
}

/** Every page that shows the form has the wall's posts below it. */
function addWallPost(key: string, comment: Comment, user?: UserRef): void {
  const { activityId: id = 0, by, date } = comment;
  const kind = { section: activitySections.comment, type: commentSections.wall, htmlText: "", plainText: "" };
  for (const form of everywhere(`.textarea--${key}`)) {
    const list = form.closest(".page")?.querySelector<HTMLElement>(".activityItems");
    const post = { ...kind, id, by, date, data: { user, comment }, comments: [] };
    if (list) addFirst(list, `activity--${id}`, activityCards([post]));
  }
}

/** What the user has written since he sent it stays. */
function clear(field: HTMLTextAreaElement, sent: string): void {
  if (field.value !== sent) return;
  field.defaultValue = field.value = "";
  answerTo(field);
  actions.formInputSize(field);
  actions.inputBlur(field);
}

/** "Enviar" took the focus; a conversation goes on in the same field, unless the user has turned to something else. */
function keepWriting(field: HTMLTextAreaElement): void {
  if (field.closest(".mainPage") && !isWritingElsewhere(field)) field.focus({ preventScroll: true });
}

function giveUpComment(field: HTMLTextAreaElement): void {
  if (!field.value) giveUpForm(keptUnder(field.dataset.key!));
}

const members = { sendComment, giveUpComment };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
