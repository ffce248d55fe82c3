/*
 * Puts together the rules that bring raw answers into the shapes of `records.ts`, field by field.
 * `user` and `subjects` are spread into the larger rules, so a change to `subjects` reaches
 * comments and activity alike.
 */
import { ifGiven, listOf, optional, type Rule, recordOf, toFlag, toNumber, toText } from "../app/api/door";
import { rightFicha } from "../titles/rightRecords";
import type { Activity, Comment, CommentAuthor, CommentSubject, TitlePart, UserRef } from "./records";

/** The door for members, comments and activity. Whatever draws them passes them through it. */

const user = { id: toNumber, name: toText, avatar: toText };

export const rightUser = recordOf<UserRef>(user);

/**
 * An image that is null in a list becomes an empty text before `toText` sees it.
 */
const subjects = {
  ficha: optional(rightFicha as Rule<TitlePart>),
  person: optional(recordOf<NonNullable<CommentSubject["person"]>>({ id: toNumber })),
  list: optional(recordOf<NonNullable<CommentSubject["list"]>>({ id: toNumber, images: listOf((image) => toText(image || "")) })),
};

/**
 * The type is written out because the rule refers to itself, and TypeScript could not infer it.
 * `replies` calls it through an arrow, since the constant has no value yet while this object is
 * being built.
 */
export const rightComment: Rule<Comment> = recordOf<Comment>({
  ...subjects,
  id: toNumber,
  section: ifGiven(toNumber),
  by: recordOf<CommentAuthor>({ ...user, rating: toNumber, blocked: toFlag }),
  date: recordOf({}),
  htmlText: toText,
  plainText: toText,
  urlShort: toText,
  likes: toNumber,
  dislikes: toNumber,
  user: recordOf({ like: toFlag, dislike: toFlag }),
  hidden: toNumber,
  deleted: toNumber,
  editions: toNumber,
  haveReplies: toFlag,
  disable: toFlag,
  replyTo: toNumber,
  replies: listOf((reply) => rightComment(reply)),
  activityId: ifGiven(toNumber),
  userActivity: optional(rightUser),
  userProfile: optional(rightUser),
});

export const rightActivity = recordOf<Activity>({
  id: toNumber,
  section: toNumber,
  type: toNumber,
  by: rightUser,
  date: recordOf({}),
  htmlText: toText,
  plainText: toText,
  data: recordOf<Activity["data"]>({ ...subjects, user: optional(rightUser), comment: optional(rightComment) }),
  comments: listOf(rightComment),
});
