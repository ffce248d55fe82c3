import { required } from "../../app/api/door";
import { isSending, sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { everywhere, onPage } from "../../app/pages/onPage";
import { escape, type Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { actions } from "../../ui/actions";
import { tell } from "../../ui/overlays/tell";
import { activityCards } from "../activity/activityCards";
import { cardsShown, comments, replyCard } from "../comments/cards";
import { answerTo } from "../comments/replies";
import { activitySections, type Comment, commentSections, type UserRef } from "../records";
import { rightComment } from "../rightRecords";
import { fieldBeside, formKey, isUploading } from "./forms";
import { objection, refusals } from "./sendRules";
import { isWritingElsewhere } from "./write";

const errors = Object.fromEntries(
  Object.entries(refusals).map(([code, text]) => [
    code,
    () => tell("errorComment", escape(text), 8, { bottom: text.length > 50 }),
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
  const { index } = mirvela.currentPageData;
  const key = formKey(sectionOrId, pageId);
  const field = fieldBeside(button);
  const text = field.value;
  if (mirvela.requiresAccount(true) || isSending("comment", key) || isSending("reply_comment", key)) return;
  const problem = objection(text, isUploading(field));
  if (problem) {
    tell("errorComment", escape(problem), 8, { bottom: true });
    return;
  }
  const form = { key, params: { text }, errors };
  const sent = () => {
    clear(field, text);
    cardsShown();
  };
  if (pageId === false) {
    const replyTo = field.dataset.replyTo ?? "";
    sendForm({
      ...form,
      name: "reply_comment",
      version: "v1.1",
      vars: { getVars: { commentId: sectionOrId, replyTo }, changes: ["comment"] },
      done({ result }) {
        addReply(key, replyCard(rightComment(required(required(result).newComment)), rightComment(result.comment)));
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
      if (sectionOrId === commentSections.wall) addWallPost(index, comment, profile);
      else if (repliesAsComment) addReply(key, replyCard(comment, { id: pageId, replies: [] }));
      else for (const list of everywhere(`.commentComments--${key}`)) addFirst(list, comments([comment]));
      sent();
    },
  });
}

function addReply(key: string, card: Markup): void {
  for (const replies of everywhere(`.comment--${key} .commentReplies`)) replies.insertAdjacentHTML("beforeend", card);
}

function addFirst(list: HTMLElement, card: Markup): void {
  list.querySelector(":scope > .emptyContent")?.remove();
  list.insertAdjacentHTML("afterbegin", card);
}

function addWallPost(index: PageIndex, comment: Comment, user?: UserRef): void {
  const { activityId: id = 0, by, date } = comment;
  const kind = { section: activitySections.comment, type: commentSections.wall, htmlText: "", plainText: "" };
  const list = onPage(index, ".activityItems");
  if (list) addFirst(list, activityCards([{ ...kind, id, by, date, data: { user, comment }, comments: [] }]));
}

/** What the user has written since he sent it stays. */
function clear(field: HTMLTextAreaElement, sent: string): void {
  if (field.value !== sent) return;
  field.value = "";
  answerTo(field);
  actions.formInputSize(field);
  actions.inputBlur(field);
}

/** "Enviar" took the focus; a conversation goes on in the same field, unless the user has turned to something else. */
function keepWriting(field: HTMLTextAreaElement): void {
  if (field.closest(".mainPage") && !isWritingElsewhere(field)) field.focus({ preventScroll: true });
}

const members = { sendComment };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
