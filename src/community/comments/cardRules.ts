import type { Comment, CommentAuthor } from "../records";

export const hiddenText: Record<number, string> = {
  1: "Este comentario ha sido ocultado por contener spoilers, pulse en este mensaje para mostrarlo",
  2: "Este comentario ha sido ocultado por ser ofensivo, pulse en este mensaje para mostrarlo",
  3: "Este comentario ha sido ocultado por contener spam, pulse en este mensaje para mostrarlo",
  4: "Este comentario podría contener spoilers, pulse en este mensaje para mostrarlo",
};

export const deletedText: Record<number, string> = {
  1: "Comentario eliminado por el usuario",
  2: "Comentario eliminado por un moderador",
  3: "Comentario eliminado por contener spoilers",
  4: "Comentario eliminado por ser ofensivo",
  5: "Comentario eliminado por contener spam",
  6: "Comentario eliminado por incumplimiento de las normas",
};

export function editionsText(editions: number): string {
  if (editions < 1) return "";
  return editions === 1 ? "Editado 1 vez" : `Editado ${editions} veces`;
}

/** A comment with its replies, or the comments of an activity item, which have no author above them. */
export type Conversation = Pick<Comment, "id" | "replies"> & { by?: CommentAuthor };

/** Whom a reply answers, if that is its comment or another of its replies. */
export function getCommentsReplyTo(comment: Conversation, { replyTo }: Comment): { id: number; by: CommentAuthor } | undefined {
  const answered = [comment, ...comment.replies].find(({ id }) => id === replyTo);
  return answered?.by && { id: answered.id, by: answered.by };
}

export type Votes = Pick<Comment, "likes" | "dislikes" | "user">;

/** The votes after a tap on a thumb: it takes the same vote back, and replaces the opposite one. */
export function vote({ likes, dislikes, user }: Votes, like: boolean): Votes {
  const now = { like: like && !user.like, dislike: !like && !user.dislike };
  return {
    likes: likes + Number(now.like) - Number(user.like),
    dislikes: dislikes + Number(now.dislike) - Number(user.dislike),
    user: now,
  };
}
