import { commentSections, type ThreadKey } from "../../src/community/records.ts";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";
import { writeSampleComments } from "./sampleComments.ts";

export { commentSections };

export interface StoredComment extends ThreadKey {
  id: number;
  by: User;
  text: string;
  time: number;
  /** Of a reply: the comment that holds it, and the id of what it answers. */
  parent?: StoredComment;
  replyTo?: number;
  replies: StoredComment[];
  /** Members' votes, true for a like; `likes` and `dislikes` are those of everybody else. */
  votes: Map<User, boolean>;
  likes: number;
  dislikes: number;
  hidden: number;
  deleted: number;
  editions: number;
}

export type NewComment = Pick<StoredComment, "section" | "pageId" | "by" | "text" | "time"> & Partial<StoredComment>;

/** Every comment and reply. */
export class Comments {
  private readonly byId = new Map<number, StoredComment>();
  private readonly threads = new Map<string, StoredComment[]>();
  private lastId = 0;

  /** Replies too, in the order of their ids. */
  get all(): StoredComment[] {
    return [...this.byId.values()];
  }

  withId(id: number): StoredComment | undefined {
    return this.byId.get(id);
  }

  /** The comments on one thing, without their replies. */
  thread(section: number, pageId: number): StoredComment[] {
    return this.threads.get(`${section} ${pageId}`) ?? [];
  }

  add(written: NewComment): StoredComment {
    const untouched = { replies: [], votes: new Map(), likes: 0, dislikes: 0, hidden: 0, deleted: 0, editions: 0 };
    const comment: StoredComment = { id: ++this.lastId, ...untouched, ...written };
    this.byId.set(comment.id, comment);
    this.keep(comment, (others) => [...others, comment]);
    return comment;
  }

  remove(comment: StoredComment): void {
    for (const { id } of [comment, ...comment.replies]) this.byId.delete(id);
    this.keep(comment, (all) => all.filter((other) => other !== comment));
  }

  private keep({ parent, section, pageId }: StoredComment, change: (list: StoredComment[]) => StoredComment[]): void {
    if (parent) parent.replies = change(parent.replies);
    else this.threads.set(`${section} ${pageId}`, change(this.thread(section, pageId)));
  }
}

export const commentsOf = part((state) => {
  const comments = new Comments();
  writeSampleComments(comments, state);
  return comments;
});

/** How many comments a thing has; sections are `commentSections`. */
export const commentCount = (state: State, section: number, pageId: number): number =>
  commentsOf(state).thread(section, pageId).length;

export function votesOf({ likes, dislikes, votes }: StoredComment): { likes: number; dislikes: number } {
  const liked = [...votes.values()].filter(Boolean).length;
  return { likes: likes + liked, dislikes: dislikes + votes.size - liked };
}

export function scoreOf(comment: StoredComment): number {
  const { likes, dislikes } = votesOf(comment);
  return likes - dislikes;
}

/** A member's comments without his replies, the latest first. */
export const commentsBy = (state: State, member: User): StoredComment[] =>
  commentsOf(state)
    .all.filter(({ by, parent }) => by === member && !parent)
    .sort((one, other) => other.time - one.time);

/** The counters of a member's profile. */
export function commentStats(state: State, member: User) {
  const own = commentsOf(state).all.filter(({ by }) => by === member);
  const replies = own.filter(({ parent }) => parent).length;
  const received = (kind: "likes" | "dislikes") => own.reduce((sum, comment) => sum + votesOf(comment)[kind], 0);
  return { comments: own.length - replies, replies, receivedUpVotes: received("likes"), receivedDownVotes: received("dislikes") };
}
