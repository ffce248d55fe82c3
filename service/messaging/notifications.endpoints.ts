/*
 * Lists a member's notifications and marks them as viewed. All endpoints start from own(), which
 * joins the notifications given while running with the sample ones and keeps those addressed to
 * the account, so nobody reads or marks another member's. Marking also renews the unread count on
 * the account and sends it to the open apps.
 */
import type { Notification } from "../../src/messaging/records.ts";
import { type Call, get, refuse, set } from "../server/endpoint.ts";
import { sendNotificationCount } from "../server/sockets.ts";
import { notificationsOf, type Stored } from "./notifications.ts";
import { sampleNotifications } from "./sampleNotifications.ts";

const NOT_HIS = 18;

/** The newest first. */
function own({ state, account }: Call): Stored[] {
  // toReversed() copies, so the store keeps its order of oldest first, on which the ids given by
  // notify() rest.
  return [...notificationsOf(state).toReversed(), ...sampleNotifications(state)].filter(({ to }) => to === account);
}

const toNotification = ({ id, unix, viewed, news }: Stored, { state }: Call): Notification => ({
  ...news,
  notificationId: id,
  date: state.clock.date(unix, true),
  user: { viewed },
});

function mark(call: Call, ids?: number[]) {
  const all = own(call);
  // Without ids all are marked. A notification once viewed stays so, and ids that are not his
  // match nothing.
  for (const stored of all) stored.viewed ||= !ids || ids.includes(stored.id);
  // Counted afresh instead of lowered by one, so marking the same one twice does no harm.
  call.account.notifications = all.filter(({ viewed }) => !viewed).length;
  sendNotificationCount(call.account);
  return { result: true };
}

get("notifications", "v1", (call) => {
  const { items, pagination } = call.page(own(call));
  return { result: items.map((stored) => toNotification(stored, call)), pagination };
});

get("notification", "v1", (call) => {
  const stored = own(call).find(({ id }) => id === call.number("notificationId"));
  if (!stored) throw refuse(NOT_HIS);
  return { result: toNotification(stored, call) };
});

set("mark_notification", "v1", (call) => mark(call, [call.number("notificationId")]));
set("mark_notifications", "v1", (call) => mark(call, call.numbers("notificationsId")));
set("mark_all_notifications", "v1", (call) => mark(call));
