import { type Activity, activitySections } from "../../src/community/records.ts";
import type { Mark } from "../../src/titles/records.ts";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import type { Viewer } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { activityId } from "./activityIds.ts";
import { subjectOf, toComment } from "./commentRecords.ts";
import { commentsBy, commentsOf, type StoredComment, commentSections as sections } from "./comments.ts";

/** Something that a member did, as it is read from his marks, scores and comments. */
export interface Deed {
  id: number;
  by: User;
  time: number;
  section: number;
  type: number;
  /** What it was done to, named like a thread. */
  about: { section: number; pageId: number };
  rating?: number;
  comment?: StoredComment;
}

/** When each deleted item had been done: doing it again makes a new one. */
export const deletedActivity = part(() => new Map<number, number>());

const markOrder: Mark[] = ["following", "pending", "favorite", "viewed"];

/** Of the marks that a member starts with, only those of well-known titles are news. */
const WELL_KNOWN = 600;

export function deedsOf(state: State, member: User): Deed[] {
  const all = [...marksOf(state, member), ...scoresOf(state, member), ...commentsBy(state, member).flatMap(commentDeed)];
  return all.filter(({ id, time }) => deletedActivity(state).get(id) !== time);
}

const isNews = ({ catalogue }: State, titleId: number, time: number): boolean =>
  time >= catalogue.today || catalogue.title(titleId)!.popularity > WELL_KNOWN;

function marksOf(state: State, by: User): Deed[] {
  const marks = [...by.library.marks].filter(([titleId, { time }]) => isNews(state, titleId, time));
  return marks.map(([pageId, { mark, time }]) => {
    const { kind } = state.catalogue.title(pageId)!;
    const type = mark === "abandoned" ? 12 + kind : (kind - 1) * 4 + markOrder.indexOf(mark) + 1;
    return {
      id: activityId("mark", by, pageId),
      by,
      time,
      section: activitySections.mark,
      type,
      about: { section: sections.title, pageId },
    };
  });
}

function scoresOf(state: State, by: User): Deed[] {
  const { titleScores, seasonScores, scoreTimes, marks } = by.library;
  const deeds = (kind: "title" | "season", scores: Map<number, number>, firstType: number) =>
    [...scores].flatMap(([pageId, rating]): Deed[] => {
      const given = scoreTimes.get(`${kind} ${pageId}`);
      // The scores that he starts with came with their marks.
      const marked = kind === "title" ? marks.get(pageId)?.time : undefined;
      const time = given?.time ?? (marked && marked < state.catalogue.today && isNews(state, pageId, marked) && marked + 1);
      const type = firstType + Number(given?.isUpdate ?? false);
      const about = { section: sections[kind], pageId };
      return time ? [{ id: activityId(kind, by, pageId), by, time, section: activitySections.rating, type, about, rating }] : [];
    });
  return [...deeds("title", titleScores, 1), ...deeds("season", seasonScores, 3)];
}

/** Comments on activity items show under those, and are no items themselves. */
export function commentDeed(comment: StoredComment): Deed[] {
  const { id, by, time, section, deleted } = comment;
  if (section === sections.activity) return [];
  const type = deleted ? 0 : section;
  return [{ id: activityId("comment", by, id), by, time, section: activitySections.comment, type, about: comment, comment }];
}

export function toActivity(deed: Deed, viewer: Viewer): Activity {
  const { id, by, time, section, type, rating, comment } = deed;
  const { userProfile, ...subject } = subjectOf(deed.about, viewer) ?? {};
  return {
    id,
    section,
    type,
    by: by.ref,
    date: viewer.state.clock.date(time),
    htmlText: "",
    plainText: "",
    data: { ...subject, user: userProfile, rating, comment: comment && toComment(comment, viewer) },
    comments: commentsOf(viewer.state)
      .thread(sections.activity, id)
      .map((written) => ({ ...toComment(written, viewer), disable: true })),
  };
}
