import { mirvela } from "../../app/mirvela";
import { type NotificationRecord, type NotificationTarget, notificationTarget, targetOfId } from "./notificationTargets";

const members = {
  notificationAction(record?: NotificationRecord | false): NotificationTarget {
    return notificationTarget(record);
  },

  notificationActionNotId(id: string, pageId?: string): NotificationTarget {
    return targetOfId(String(id), pageId);
  },

  /** Opens the notification's screen; answers false when it did, else what there is instead of a screen. */
  openNotification(record?: NotificationRecord | false): boolean | { link: string | false } {
    const target = notificationTarget(record);
    if ("link" in target) return target;
    if ("emptyLink" in target) return { link: false };
    if ("notAction" in target) return true;
    mirvela.globalEval(target.action);
    return false;
  },

  /** The same for an id that carries its target, which then takes the place of the current page. */
  openNotificationNotId(id: string, pageId?: string): boolean {
    const target = targetOfId(String(id), pageId);
    if (!("action" in target)) return true;
    mirvela.openInstead(target.action);
    return false;
  },
};

export type NotificationRouting = typeof members;
Object.assign(mirvela, members);
