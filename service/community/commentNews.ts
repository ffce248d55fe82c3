/*
 * Works out whom a new comment concerns and sends each of those members one notification. The
 * candidates come as a list of pairs, a member and a phrase, ordered from the most direct link to
 * the loosest. The loop takes the first usable pair of a member and drops his later ones, so the
 * order of the list decides which phrase he reads. The comment must already be stored, since its
 * id goes into the notification.
 */
import { html } from "../../src/app/templates/markup.ts";
import { truncateText } from "../../src/app/values/text.ts";
import { listsOf } from "../collections/lists.ts";
import { notify } from "../messaging/notifications.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";
import { readActivityId } from "./activityIds.ts";
import { subjectOf } from "./commentRecords.ts";
import { type StoredComment, commentSections as sections } from "./comments.ts";
import { plainText } from "./markdown.ts";

/** A notification of this type leads to the activity item that its comment stands on. */
const ON_ACTIVITY = 13;

/** Notifies everybody whom a new comment concerns, each of them once. */
export function tellOfComment(comment: StoredComment, state: State): void {
  const { id, by, section, pageId } = comment;
  const activity = section === sections.activity ? { id: pageId } : undefined;
  // Starts with the author, who thus hears nothing when he answers or mentions himself.
  const told = new Set([by]);
  for (const [member, deed] of concerned(comment, state)) {
    if (!member || told.has(member) || state.relations.blocks.has(member, by)) continue;
    told.add(member);
    notify(state, member, {
      section: 1,
      type: activity ? ON_ACTIVITY : 1,
      title: html`${by.name}`,
      text: html`${deed}: «${truncateText(plainText(comment.text), 140)}»`,
      comment: { id, by: by.ref, ficha: subjectOf(comment, { state })?.ficha, activity },
    });
  }
}

function concerned({ parent, replyTo, section, pageId, text }: StoredComment, state: State): [User | undefined, string][] {
  const { users } = state;
  const list = listsOf(state).get(pageId);
  const owners: Record<number, [User | undefined, string]> = {
    [sections.wall]: [users.withId(pageId), "Ha comentado en tu perfil"],
    [sections.activity]: [users.withId(readActivityId(pageId).userId), "Ha comentado en tu actividad"],
    [sections.list]: [list?.notifications ? list.owner : undefined, "Ha comentado en tu lista"],
  };
  const isMentioned = ({ name, login }: User) =>
    [name, login].some((word) => text.toLowerCase().includes(`'@${word.toLowerCase()}'`));
  return [
    [parent?.replies.find(({ id }) => id === replyTo)?.by, "Te ha respondido"],
    [parent?.by, "Ha respondido a tu comentario"],
    owners[section] ?? [undefined, ""],
    ...users.all.filter(isMentioned).map((member): [User, string] => [member, "Te ha mencionado"]),
  ];
}
