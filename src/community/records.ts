import type { DateRecord, Ficha, Season } from "../titles/records";

/** A user as the service names him wherever he did something. */
export interface UserRef {
  id: number;
  name: string;
  avatar: string;
}

/** What a comment can be about. `member` is no section of the service: it stands for all comments of one member. */
export const commentSections = {
  title: 1,
  episode: 2,
  news: 3,
  person: 4,
  list: 5,
  activity: 6,
  wall: 7,
  season: 9,
  member: 999,
};

/** Names a thread: what kind of thing it is about, and that thing's id. */
export interface ThreadKey {
  section: number;
  pageId: number;
}

export interface CommentAuthor extends UserRef {
  /** His own score of what he comments on; 0 or absent without one. */
  rating?: number;
  /** The signed-in user has blocked him. */
  blocked?: boolean;
}

export interface NewsRef {
  title: string;
  image: string;
}

/** A title, with the episode or season of it that is meant. */
export type TitlePart = Ficha & { season?: Season };

/** What a comment is about; its section says which of these it has. */
export interface CommentSubject {
  ficha?: TitlePart;
  news_item?: NewsRef;
  person?: { id: number; name: string; image: string };
  list?: { id: number; name: string; images: string[] };
  /** Whose activity item, and whose wall. */
  userActivity?: UserRef;
  userProfile?: UserRef;
}

/** A comment or a reply. Section and subject come only where a comment stands outside its thread. */
export interface Comment extends CommentSubject {
  id: number;
  section?: number;
  by: CommentAuthor;
  date: DateRecord;
  /** The service's rendering; it enters the document through `processCommentText` only. */
  htmlText: string;
  plainText: string;
  urlShort: string;
  likes: number;
  dislikes: number;
  /** The signed-in user's vote. */
  user: { like: boolean; dislike: boolean };
  /** 0, or the code of the reason. */
  hidden: number;
  deleted: number;
  editions: number;
  haveReplies?: boolean;
  /** Lets a comment on an activity item be shared. */
  disable?: boolean;
  /** The comment or reply that a reply answers. */
  replyTo?: number;
  replies: Comment[];
  /** The activity item that a wall post has made. */
  activityId?: number;
}

export const activitySections = { mark: 1, rating: 2, comment: 3 };

/** Something that a member did. */
export interface Activity {
  id: number;
  section: number;
  /** The kind within the section; for a comment its own section, or 0 once it is deleted. */
  type: number;
  by: UserRef;
  date: DateRecord;
  /** The service's own sentence, for the kinds that the app has none for. */
  htmlText: string;
  plainText: string;
  data: Pick<CommentSubject, "ficha" | "person" | "list"> & {
    rating?: number;
    news?: NewsRef;
    user?: UserRef;
    comment?: Comment;
  };
  /** What was written on the item itself. */
  comments: Comment[];
}
