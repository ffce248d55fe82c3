/*
 * Turns stored comments into the records that a reader gets, and finds out what a thread is about.
 * The viewer goes through all of it, because votes, blocks and access to lists and walls depend on
 * who is reading. A comment brings its replies along by recursion. The subject lookup is also the
 * access check: callers take undefined as a refusal, whether the thing does not exist or is merely
 * closed to this viewer.
 */
import type { Comment, CommentSubject, ThreadKey, TitlePart } from "../../src/community/records.ts";
import { listsOf, maySeeList, toList } from "../collections/lists.ts";
import { personImage } from "../pictures/images.ts";
import { WEB } from "../server/webSite.ts";
import { toEpisode, toFicha, type Viewer } from "../titles/fichas.ts";
import { activityId, readActivityId } from "./activityIds.ts";
import { commentsOf, type StoredComment, scoreOf, commentSections as sections, votesOf } from "./comments.ts";
import { plainText, renderMarkdown } from "./markdown.ts";

/** A comment as its thread carries it. */
export function toComment(comment: StoredComment, viewer: Viewer): Comment {
  const { state, user } = viewer;
  const { id, by, hidden, deleted, editions, replyTo, replies, section } = comment;
  // Blanked before both renderings below, so the words of a deleted comment do not leave the
  // server. The record itself still goes out, since replies may hang from it.
  const text = deleted ? "" : comment.text;
  // Has three outcomes: true, false, or undefined without a user or a vote. That is why both flags
  // below compare strictly; undefined leaves the two of them false.
  const vote = user && comment.votes.get(user);
  return {
    id,
    by: { ...by.ref, rating: authorScore(comment), blocked: user !== undefined && state.relations.blocks.has(user, by) },
    date: state.clock.date(comment.time),
    htmlText: renderMarkdown(text, state),
    plainText: plainText(text),
    urlShort: `${WEB}/comment${id}`,
    ...votesOf(comment),
    user: { like: vote === true, dislike: vote === false },
    hidden,
    deleted,
    editions,
    haveReplies: replies.length > 0,
    replyTo,
    replies: replies.map((reply) => toComment(reply, viewer)),
    activityId: section === sections.wall ? activityId("comment", by, id) : undefined,
  };
}

/** A comment outside its thread, with what it is about: for a member's comments and the latest reviews. */
export const toCommentWithSubject = (comment: StoredComment, viewer: Viewer): Comment => ({
  ...toComment(comment, viewer),
  section: comment.section,
  ...subjectOf(comment, viewer),
});

/** The best liked comments on a title, a season or an episode, without their replies. */
export function featuredComments(section: number, pageId: number, viewer: Viewer): Comment[] {
  const thread = commentsOf(viewer.state).thread(section, pageId);
  // The filter also makes a new array, so the sort below leaves the stored thread in its own
  // order. With 24 likes and 1 dislike the score is 23 and the comment stays; 6 against 2 gives 4
  // and it goes.
  const liked = thread.filter((comment) => !comment.hidden && !comment.deleted && scoreOf(comment) >= 5);
  // Blocked authors are dropped before the cut to three, so they do not use up a place that
  // another comment could fill.
  return liked
    .sort((one, other) => scoreOf(other) - scoreOf(one))
    .map((comment) => ({ ...toComment(comment, viewer), replies: [] }))
    .filter(({ by }) => !by.blocked)
    .slice(0, 3);
}

/** What the author thinks of the thing itself; 0 without a score. */
export function authorScore({ by, section, pageId, parent }: StoredComment): number {
  // A reply carries the section and page of its thread, so without this line it would show its
  // author's score too.
  if (parent) return 0;
  if (section === sections.title) return by.library.titleScores.get(pageId) ?? 0;
  if (section === sections.season) return by.library.seasonScores.get(pageId) ?? 0;
  return section === sections.episode ? (by.library.episodeScores.get(pageId) ?? 0) : 0;
}

/** What a thread is about; undefined when there is no such thing, or none that the viewer may see. */
export function subjectOf({ section, pageId }: ThreadKey, viewer: Viewer): CommentSubject | undefined {
  const { state, user } = viewer;
  switch (section) {
    case sections.person: {
      const person = state.catalogue.people.person(pageId);
      return person && { person: { id: person.id, name: person.name, image: personImage(person.id) } };
    }
    case sections.list: {
      const list = listsOf(state).get(pageId);
      return list && maySeeList(list, user) ? { list: toList(list, viewer) } : undefined;
    }
    case sections.activity: {
      const member = state.users.withId(readActivityId(pageId).userId);
      return member && { userActivity: member.ref };
    }
    case sections.wall: {
      const member = state.users.withId(pageId);
      return member && state.relations.maySee(user, member) ? { userProfile: member.ref } : undefined;
    }
    default: {
      const ficha = fichaOf(section, pageId, viewer);
      return ficha && { ficha };
    }
  }
}

function fichaOf(section: number, pageId: number, viewer: Viewer): TitlePart | undefined {
  const { catalogue } = viewer.state;
  const episode = section === sections.episode ? catalogue.episode(pageId) : undefined;
  const season = section === sections.season ? catalogue.season(pageId) : undefined;
  // For a title the page id is the title's own. For an episode or a season it belongs to that
  // part, and the title is reached through its titleId.
  const title = catalogue.title(section === sections.title ? pageId : ((episode ?? season)?.titleId ?? 0));
  if (!title) return undefined;
  return {
    ...toFicha(title, viewer),
    episode: episode && toEpisode(episode, title, viewer),
    season: season && {
      id: season.id,
      season: season.number,
      name: season.name,
      rating: season.rating,
      votes: season.votes,
      episodes: [],
    },
  };
}
