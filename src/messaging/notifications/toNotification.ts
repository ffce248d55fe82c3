/*
 * Turns a notification as the service sends it into the record that the screens work with.
 */
import { ifGiven, optional, recordOf, toFlag, toList, toNumber, toText } from "../../app/api/door";
import type { Notification } from "../records";

const toTitles = (titles: unknown) => toList(titles as { id: number; poster: string }[]);

export const toNotification = recordOf<Notification>({
  notificationId: toNumber,
  // The switch over sections compares numbers, so "4" has to become 4. Zero counts as no section.
  section: (section) => toNumber(section) || undefined,
  type: ifGiven(toNumber),
  title: toText,
  text: toText,
  user: recordOf({ viewed: toFlag }),
  recommendation: optional(recordOf<NonNullable<Notification["recommendation"]>>({ fichas: toTitles })),
  list: optional(recordOf<NonNullable<Notification["list"]>>({ addedFichas: toTitles })),
});
