import type { Activity, Comment, ThreadKey, UserRef } from "./records";

/** Orders are 1 date, 2 score, 3 votes and 4 affinity; direction 1 turns one round. */
export interface CommentOrder {
  order: number;
  direction: number;
}

export type ReportType = "spoiler" | "offensive" | "spam";

declare module "../app/api/endpoints" {
  interface Endpoints {
    comments: Get<"v1.1", ThreadKey & Partial<CommentOrder> & Paging, Comment[]>;
    user_comments: Get<"v1", { userId: number } & Partial<CommentOrder> & Paging, Comment[]>;
    /** For a reply's id the answer is the comment that holds it. */
    comment: Get<"v1", { commentId: number }, Comment> | Put<"v1", { text: string }, Comment, { query: ThreadKey }>;
    reply_comment: Put<
      "v1.1",
      { text: string },
      { comment: Comment; newComment: Comment },
      { query: { commentId: number; replyTo: string } }
    >;
    rating_comment: Put<"v1", { commentId: number; like: number; forceMark: number }>;
    report_comment: Put<"v1", { message: string }, unknown, { query: { commentId: number; reportType: ReportType } }>;
    delete_comment: Put<"v1", { commentId: number }>;
    /** The result is the stored image's address, which may be relative to the service. */
    upload_comment_image: Put<"v1", { image: Blob }, string>;
    preview_markdown: Put<"v1", { text: string }, string>;
    activity: Get<"v1.2", Paging, Activity[]>;
    user_activity: Get<"v1.2", { userId: number } & Paging, Activity[]>;
    only_activity: Get<"v1.2", { activityId: number }, Activity>;
    delete_activity: Put<"v1", { activityId: number }>;
    friends: Get<"v1", None, UserRef[]>;
  }
}
