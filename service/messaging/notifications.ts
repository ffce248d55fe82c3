import type { Markup } from "../../src/app/templates/markup.ts";
import type { Notification } from "../../src/messaging/records.ts";
import { part } from "../server/part.ts";
import { sendNotificationCount } from "../server/sockets.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";

/** A notification as its cause tells it. Title and text are written with the tag `html`, which escapes the names in them. */
export type News = Omit<Notification, "notificationId" | "date" | "user" | "title" | "text"> & { title: Markup; text: Markup };

export interface Stored {
  id: number;
  to: User;
  unix: number;
  viewed: boolean;
  news: News;
}

/** Oldest first. */
export const notificationsOf = part((): Stored[] => []);

/** Ids below are those of the notifications that were there from the start. */
const FIRST_ID = 1000;

/**
 * Gives a member a notification, and lights the bell of his open apps:
 *
 *     notify(state, member, { section: 3, type: 1, title: html`${user.name} quiere ser tu amigo`, text: html`…`, friendRequest: { by: user.ref } });
 */
export function notify(state: State, to: User, news: News): void {
  const all = notificationsOf(state);
  all.push({ id: FIRST_ID + all.length, to, unix: state.clock.now(), viewed: false, news });
  to.notifications++;
  sendNotificationCount(to);
}
