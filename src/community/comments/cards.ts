/** Comment cards with all that can be done on them. What writes, and what shares, is fetched when it is first used. */
import { listOf } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { comesWith } from "../../app/start/comesWith";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import { replyComposer, threadComposer } from "../composer/forms";
import type { Comment, ThreadKey } from "../records";
import { rightComment } from "../rightRecords";
import { hideLongComments } from "../text/folding";
import { processCommentText } from "../text/markdown";
import { type Conversation, deletedText, editionsText, getCommentsReplyTo, hiddenText } from "./cardRules";
import "./cards.css";
import "./reactions";
import "./replies";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));
comesWith(actions, ["commentShare"], () => import("../share/commentShare"));

export interface CommentRenderOptions {
  /** How many replies show before the rest is folded; 3 when absent. */
  visibleReplies?: number;
  allReplies?: boolean;
  /** The id of the reply to mark. */
  highlight?: number;
  notAvatar?: boolean;
  /** A link to the comment's own page takes the place of the reply form. */
  notForm?: boolean;
  /** What an empty list says. */
  emptyText?: string;
}

/** The cards of these comments. They have no side insets of their own; `cardsShown` follows once they are in the document. */
export function comments(list: Comment[], options: CommentRenderOptions = {}): Markup {
  const { notAvatar, notForm, emptyText } = options;
  const cards = listOf(rightComment)(list).map((comment) => ({
    ...cardOf(comment),
    ...repliesOf(comment, options),
    blocked: comment.by.blocked && !comment.deleted,
    notAvatar,
    notForm,
    composer: replyComposer(comment.id),
  }));
  return mirvela.component("comments_comments", { comments: cards, emptyText }, false);
}

/** The comments on an activity item: drawn like replies, with one form under them all. */
export function repliesAsComments(thread: ThreadKey, list: Comment[], options: CommentRenderOptions = {}): Markup {
  const { replies, repliesToShow } = repliesOf({ id: thread.pageId, replies: list }, options);
  const values = {
    replies: replies.map((reply) => ({ ...reply, shareable: reply.disable })),
    repliesToShow,
    composer: threadComposer(thread, { inActivity: true }),
  };
  return mirvela.component("comments_comments_min", values, false);
}

/** The card of a reply that has just been sent. */
export function replyCard(reply: Comment, comment: Conversation): Markup {
  return mirvela.component("comments_comments_reply", { ...cardOf(reply), replyTo: getCommentsReplyTo(comment, reply) }, false);
}

/** Binds the fields of the current page's new cards and folds their long texts. */
export function cardsShown(): void {
  actions.formEvents();
  hideLongComments();
}

/** What comments and replies show alike. */
export function cardOf(comment: Comment) {
  const { by, likes, dislikes } = comment;
  actions.setUsersData([{ ...by }]);
  return {
    ...comment,
    htmlText: processCommentText(comment.htmlText),
    hiddenText: hiddenText[comment.hidden],
    deletedText: deletedText[comment.deleted],
    editionsText: editionsText(comment.editions),
    rating: likes - dislikes,
    own: by.id === Number(mirvela.user?.id),
  };
}

function repliesOf(comment: Conversation, { visibleReplies = 3, allReplies, highlight }: CommentRenderOptions) {
  const visible = allReplies ? comment.replies.length : visibleReplies;
  return {
    replies: comment.replies.map((reply, i) => ({
      ...cardOf(reply),
      replyTo: getCommentsReplyTo(comment, reply),
      hiddenReply: i >= visible,
      highlight: reply.id === highlight,
    })),
    repliesToShow: Math.max(0, comment.replies.length - visible),
  };
}

const members = { comments };
type Own = typeof members;
declare module "../../ui/actions" {
  interface Actions extends Own {}
}
Object.assign(actions, members);
