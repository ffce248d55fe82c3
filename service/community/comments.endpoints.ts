/*
 * Registers the calls that read, write, rate, delete and preview comments and that take their
 * pictures. Reading a thread or a comment first asks for its subject, so a closed list or wall
 * ends the call before any text is sent. Both ways of writing check for blocks themselves, because
 * the person who may have blocked the writer differs, and then share one function that checks,
 * stores and notifies in that order.
 */
import { IMAGE_HOST } from "../pictures/images.ts";
import { keepUpload, measured } from "../pictures/uploads.ts";
import { type Call, codes, found, get, refuse, set } from "../server/endpoint.ts";
import { visited } from "../users/visit.ts";
import { tellOfComment } from "./commentNews.ts";
import { authorScore, subjectOf, toComment, toCommentWithSubject } from "./commentRecords.ts";
import {
  commentsBy,
  commentsOf,
  type NewComment,
  type StoredComment,
  scoreOf,
  commentSections as sections,
  votesOf,
} from "./comments.ts";
import { renderMarkdown } from "./markdown.ts";

const refusals = {
  noPermission: 22,
  blockedByAuthor: 23,
  blockedByOwner: 24,
  noImage: 37,
  tooLarge: 38,
  wrongFormat: 39,
  forbiddenLink: 40,
};

/** Links to this site are refused, as the real service refuses those to pirate sites. */
const FORBIDDEN_SITE = "descargas.example";

/** By date, score, number of votes or affinity, which here is how near the author's score is to the reader's. */
function ordered(call: Call<"order" | "direction">, comments: StoredComment[]): StoredComment[] {
  const { user } = call;
  // Heavier comes first. An order without an entry here weighs everything 0, which leaves the
  // sorting to the date.
  const weights: Record<number, (comment: StoredComment) => number> = {
    2: scoreOf,
    3: (comment) => votesOf(comment).likes + votesOf(comment).dislikes,
    // Affinity is the negated distance between two scores: an author's 9 against the reader's 6
    // weighs -3, and an exact match weighs 0, the top. The copy with the reader as its author
    // makes the same lookup find his score; without one he counts as 7. Authors without a score,
    // or a call without a user, weigh -10.
    4: (comment) =>
      user && authorScore(comment) ? -Math.abs(authorScore(comment) - (authorScore({ ...comment, by: user }) || 7)) : -10,
  };
  const weight = weights[call.number("order")] ?? (() => 0);
  // Sorts a copy, because the array passed in may be the stored thread itself. Equal weights fall
  // back to the newer comment and then to the higher id; ids are unique, so pages do not shift
  // between calls.
  const sorted = [...comments].sort((one, other) => weight(other) - weight(one) || other.time - one.time || other.id - one.id);
  return call.flag("direction") ? sorted.reverse() : sorted;
}

const named = (call: Call<"commentId">): StoredComment => found(commentsOf(call.state).withId(call.number("commentId")));
const threadOf = (call: Call<"section" | "pageId">) => ({ section: call.number("section"), pageId: call.number("pageId") });

get("comments", "v1.1", (call) => {
  const { section, pageId } = threadOf(call);
  found(subjectOf({ section, pageId }, call));
  const { items, pagination } = call.page(ordered(call, commentsOf(call.state).thread(section, pageId)), 10);
  return { result: items.map((comment) => toComment(comment, call)), pagination };
});

get("user_comments", "v1", (call) => {
  const all = commentsBy(call.state, visited(call, call.number("userId")));
  // Activity and wall comments are left out, and so is whatever this viewer may not see. It
  // happens before paging, so that the pages are cut from visible comments only.
  const reviews = all.filter(
    (comment) => ![sections.activity, sections.wall].includes(comment.section) && subjectOf(comment, call),
  );
  const { items, pagination } = call.page(ordered(call, reviews), 10);
  return { result: items.map((comment) => toCommentWithSubject(comment, call)), pagination };
});

get("comment", "v1", (call) => {
  const comment = named(call);
  found(subjectOf(comment, call));
  // The id of a reply opens the comment that holds it, so the reader gets the whole exchange.
  return { result: toCommentWithSubject(comment.parent ?? comment, call) };
});

/**
 * Nothing is stored until both checks have passed, and the news goes out last because it needs the
 * stored comment with its id.
 */
function write(call: Call<"text">, place: Omit<NewComment, "by" | "text" | "time">): StoredComment {
  const text = call.text("text");
  if (!subjectOf(place, call)) throw refuse(refusals.noPermission);
  if (text.includes(FORBIDDEN_SITE)) throw refuse(refusals.forbiddenLink);
  const comment = commentsOf(call.state).add({ ...place, by: call.account, text, time: call.state.clock.now() });
  tellOfComment(comment, call.state);
  return comment;
}

set("comment", "v1", (call) => {
  const { users, relations } = call.state;
  const thread = threadOf(call);
  const owner = thread.section === sections.wall ? users.withId(thread.pageId) : undefined;
  if (owner && relations.blocks.has(owner, call.account)) throw refuse(refusals.blockedByOwner);
  return { result: toComment(write(call, thread), call) };
});

set("reply_comment", "v1.1", (call) => {
  const parent = named(call);
  if (call.state.relations.blocks.has(parent.by, call.account)) throw refuse(refusals.blockedByAuthor);
  const reply = write(call, { section: parent.section, pageId: parent.pageId, parent, replyTo: call.number("replyTo") });
  // The parent is converted after the reply was added to it, so its replies already include the
  // new one.
  return { result: { comment: toComment(parent, call), newComment: toComment(reply, call) } };
});

set("rating_comment", "v1", (call) => {
  const { votes } = named(call);
  // Each member has one entry, so a second vote replaces the first. Without forceMark the vote is
  // withdrawn, whatever like says.
  if (call.flag("forceMark")) votes.set(call.account, call.flag("like"));
  else votes.delete(call.account);
  return { result: true };
});

set("report_comment", "v1", (call) => ({ result: Boolean(call.account && named(call)) }));

set("delete_comment", "v1", (call) => {
  const comment = named(call);
  if (comment.by !== call.account) throw refuse(codes.notFound);
  commentsOf(call.state).remove(comment);
  return { result: true };
});

set("preview_markdown", "v1", (call) => ({ result: renderMarkdown(call.text("text"), call.state) }));

set("upload_comment_image", "v1", (call) => {
  const image = call.account && call.file("image");
  if (!image?.size) throw refuse(refusals.noImage);
  // A file that was never measured gets an empty format and is refused as a wrong one. The limit
  // is inclusive: 5000 by 5000 is exactly 25,000,000 pixels and passes.
  const { format = "", pixels = 0 } = measured.get(image) ?? {};
  if (!["jpeg", "png", "gif"].includes(format)) throw refuse(refusals.wrongFormat);
  if (pixels > 25_000_000) throw refuse(refusals.tooLarge);
  return { result: keepUpload(call.state, image).replace(IMAGE_HOST, "./") };
});
