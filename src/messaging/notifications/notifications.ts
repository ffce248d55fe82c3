/*
 * Shows the user's notifications in pages and reports to the service which he has seen. Rows come
 * from the service through loadNotifications, or from the kept first page while it is recent and
 * nothing unread is counted; show draws them in both cases. What the service brings waits as
 * `unseen` in the data of the page that asked, until markShown finds that page current: at once,
 * or when the user comes back to it. Both ways of marking go through setUnread, which keeps the
 * badge and the header's button in step.
 */
import { type Action, action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf } from "../../app/api/door";
import { continueList, type ListPlace, loadList } from "../../app/api/pagedList";
import { dialogSize } from "../../app/frame/dialogSize";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageScript, Pagination } from "../../app/types";
import { actions } from "../../ui/actions";
import { pictureStyle } from "../../ui/content/picture";
import { askToConfirm } from "../../ui/overlays/confirm";
import { closeButton } from "../../ui/overlays/dialog";
import { tell } from "../../ui/overlays/tell";
import type { Notification } from "../records";
import { showRows } from "../showRows";
import { notificationPictures } from "./notificationPictures";
import "./notifications.css";
import template from "./notifications.page.hbs";
import { toNotification } from "./toNotification";

registerComponents(import.meta.glob("./notifications.hbs", { eager: true }));

/**
 * A kept page that is 299 seconds old is shown again; at 300 the service is asked.
 */
const KEEP_SECONDS = 300;

/** The last first page. */
let notificationsCache: { list: Notification[]; pagination?: Pagination; time: number } | undefined;

// Otherwise the next user to sign in could be shown the list of the one before him.
mirvela.onLogout.notifications = () => {
  notificationsCache = undefined;
};

/** The user's notifications; what it shows counts as seen. */
export default {
  template,

  load(_parameters, reload) {
    if (!reload) mirvela.content("notifications", mirvela.template("notifications", false));
    const kept = notificationsCache;
    // A count above zero means that there may be notifications which the kept page doesn't have,
    // so its age doesn't matter then.
    if (reload || !kept || mirvela.time() - kept.time >= KEEP_SECONDS || mirvela.currentNotifications > 0) {
      loadNotifications(false);
      return;
    }
    const { index } = mirvela.currentPageData;
    show(kept.list, { index, more: false });
    // Only the first page is kept, so its pagination goes along with it for loading what follows.
    continueList(index, kept.pagination);
  },

  goBack: markShown,
} satisfies PageScript<"notifications">;

function loadNotifications(more: boolean): void {
  const { user } = mirvela;
  loadList(
    {
      name: "notifications",
      version: "v1",
      params: { limit: 20 },
      vars: { brings: ["notification"] },
      show({ result, pagination }, place) {
        // The user who asked may have signed out since.
        if (user !== mirvela.user) return;
        const list = listOf(toNotification)(result);
        // A further page must not replace the kept one, or the list would open in its middle next
        // time.
        if (!place.more) notificationsCache = { list, pagination, time: mirvela.time() };
        show(list, place);
        // The data of the page that asked, which needn't be the current one any more. markShown
        // looks at the current page, so rows for one in the background stay unseen.
        const data = pageData("notifications", place.index)!;
        // Added to what is there, since earlier rows may still be waiting for the user to come
        // back.
        data.unseen = [...(data.unseen ?? []), ...list];
        markShown();
      },
    },
    more,
  );
}

/**
 * The notice of an empty list is for a first page only. A further page without rows adds nothing,
 * so the notice can't end up below notifications.
 */
function show(list: Notification[], place: Pick<ListPlace, "index" | "more">): void {
  const empty = { message: "No tiene ninguna notificación.", top: mirvela.safeAreaCss["header-half"] };
  const rows =
    list.length || place.more
      ? mirvela.component("notifications", { notifications: list.map(processNotification) }, false)
      : mirvela.component("empty_content", empty, false);
  showRows(rows, place);
}

/**
 * At the left a person's avatar goes before the picture of a site, at the right a title's poster
 * before the record's own image. Only the poster goes through posterCC.
 */
function processNotification(notification: Notification) {
  const { avatar, site, poster, image } = notificationPictures(notification);
  return {
    title: withoutLinks(notification.title),
    text: withoutLinks(notification.text),
    nowDiff: notification.date?.nowDiff,
    viewed: notification.user.viewed,
    onclick: tapOf(notification),
    avatar,
    secondaryImage: pictureStyle({ image: avatar || site }),
    image: pictureStyle({ image: poster ? mirvela.posterCC(poster) : image }),
  };
}

/**
 * An action within the app goes first. A target with only a link gets the dialog that offers the
 * web, and one with neither leaves the row without a tap.
 */
function tapOf(notification: Notification): Action | undefined {
  const target = mirvela.notificationAction(notification);
  if ("action" in target) return target.action;
  return "link" in target ? action("openNotWeb", target.link) : undefined;
}

/** A tap anywhere on a row is the row's. */
function withoutLinks(markup: string): Markup {
  // The content of a template element is inert: its pictures don't load while the links are being
  // changed.
  const holder = document.createElement("template");
  holder.innerHTML = cleanMarkup(markup);
  for (const link of holder.content.querySelectorAll("a")) link.removeAttribute("href");
  return holder.innerHTML as Markup;
}

/** Counts what has come for the current page as seen. What comes for a page that was left first is never shown. */
function markShown(): void {
  const data = pageData("notifications");
  if (!data?.unseen) return;
  // The badge counts unread notifications, so those that came as viewed must not be taken off it.
  // With 5 on the badge and 20 rows of which 3 are new, 2 remain.
  const notificationsId = data.unseen.filter(({ user }) => !user.viewed).map(({ notificationId }) => notificationId);
  // Emptied at once, so that coming back to the page doesn't subtract the same rows again.
  data.unseen = undefined;
  setUnread(mirvela.currentNotifications - notificationsId.length);
  if (!notificationsId.length) return;
  const vars = { type: "set", method: "POST", changes: ["notification"] } as const;
  ask({ name: "mark_notifications", version: "v1", params: { notificationsId }, vars });
}

function setUnread(count: number): void {
  mirvela.notificationBadge(count);
  for (const button of document.querySelectorAll(".markAllNots")) button.classList.toggle("active", count > 0);
}

const loadMoreNots = (): void => loadNotifications(true);

/**
 * The header's button calls it without an argument, the dialog's with true. The badge then drops
 * to zero without waiting for the answer.
 */
function markAllNots(confirmed = false): void {
  if (confirmed) {
    setUnread(0);
    ask({ name: "mark_all_notifications", version: "v1", vars: { type: "set", changes: ["notification"] } });
    tell("markAllNots", html`Se han marcado todas las notificaciones`, 6);
    return;
  }
  askToConfirm({
    header: "Marcar todas las notificaciones",
    text: "¿Seguro que quiere marcar todas las notificaciones como vistas?",
    verb: "Marcar",
    confirmed: action("markAllNots", true),
    ...dialogSize(innerWidth, [180, 208, 232]),
  });
}

/**
 * The button has two steps: the dialog closes before the link is opened.
 */
function openNotWeb(link: string): void {
  actions.dialog({
    header: html`Abrir en la Web`,
    text: html`Todavía no es posible abrir esta notificación desde la App.`,
    height: 180,
    buttons: [closeButton, { text: "Abrir en la Web", function: steps(closeButton.function, action("mirvela.openUrl", link)) }],
  });
}

const operations = { loadMoreNots, markAllNots, openNotWeb };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
