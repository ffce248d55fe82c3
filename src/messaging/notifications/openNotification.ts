/*
 * Fetches one notification by its id, marks it as seen and goes on to what it is about. The answer
 * and the refusal both lead to openNotification, but only while the page that asked is still
 * current. The notification kept in the page's data steers the rest: with it the template is drawn
 * as loaded, and a page that is filled again doesn't ask once more.
 */
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import type { PageScript } from "../../app/types";
import template from "./open_notification.page.hbs";
import { toNotification } from "./toNotification";

/**
 * The error code after which the page still leads on, though without a notification.
 */
const REFUSED = 18;

/** Where a tapped push lands. It leads on to the screen that the notification is about, or else to the list of all. */
export default {
  template,

  load({ id, pageId }) {
    const { index } = mirvela.currentPageData;
    const data = pageData("open_notification")!;
    draw();
    // A page that is filled again, far back in the history, has led on already.
    if (data.notification || !mirvela.openNotificationNotId(id, pageId)) return;
    // Who has left the page meanwhile must not be pulled away from where he is now.
    const openIfShown = () => {
      if (mirvela.currentPageData.index === index) openNotification();
    };
    ask({
      name: "notification",
      version: "v1",
      params: { notificationId: id },
      fillsPage: true,
      done({ result }) {
        // Stored even if he has left, so that goBack can draw the page as loaded.
        data.notification = toNotification(required(result));
        openIfShown();
      },
      errors: { [REFUSED]: openIfShown },
    });
  },

  goBack() {
    if (pageData("open_notification")?.notification) draw();
  },
} satisfies PageScript<"open_notification">;

function draw(): void {
  const openNotificationLoaded = Boolean(pageData("open_notification")?.notification);
  mirvela.content("open_notification", mirvela.template("open_notification", { openNotificationLoaded }, false));
}

/**
 * After a refusal there is no notification: nothing is marked, and mirvela.openNotification gets
 * undefined. Its result decides whether the list opens instead.
 */
function openNotification(): void {
  const notification = pageData("open_notification")?.notification;
  const notificationId = notification?.notificationId;
  const vars = { type: "set", changes: ["notification"] } as const;
  if (notificationId) ask({ name: "mark_notification", version: "v1", params: { notificationId }, vars });
  if (mirvela.openNotification(notification)) mirvela.loadPage("notifications");
}

const operations = { openNotification };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
