/*
 * Lets a user subscribe to the calendar or the coming releases from another program. The header
 * button opens `feedMenu`, a chosen row calls `showFeed`, which asks the service for the user's
 * key, and `feedDialog` shows the finished address to select or copy. The steps are linked by
 * action names, so both operations have to be in the scope.
 */
import { action, steps } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { ask } from "../../../app/api/ask";
import { required } from "../../../app/api/door";
import { dialogSize } from "../../../app/frame/dialogSize";
import { mirvela } from "../../../app/mirvela";
import { html } from "../../../app/templates/markup";
import { settings } from "../../../settings";
import { actions } from "../../../ui/actions";
import { closeButton } from "../../../ui/overlays/dialog";
import type { FeedPage } from "./records";

/**
 * The order here is that of the menu, and each key ends the path of the feed's address. `height`
 * is the least height of the dialog's text in pixels.
 */
const formats = {
  atom: {
    name: "RSS Feed",
    icon: "rss_feed",
    help: "Copie esta URL y úsala en su lector de RSS favorito.",
    height: 180,
  },
  ics: {
    name: "iCal Feed",
    icon: "event",
    help: "Copie esta URL y úsala en Google Calendar, Apple iCal, Outlook o en cualquier otro calendario.",
    height: 200,
  },
} as const;

type Format = keyof typeof formats;

/** A feed follows its user's own filters, so there is none without an account. */
function feedMenu(page: FeedPage): void {
  // A true answer means that there is no account to go on with, so no menu opens.
  if (mirvela.requiresAccount(true)) return;
  // `Object.entries` widens the keys to strings, hence the cast back to `Format`.
  const rows = Object.entries(formats).map(([format, { name, icon }]) => ({
    text: html`${name}`,
    materialIcon: icon,
    function: action("showFeed", page, format as Format),
  }));
  actions.dropdownMenu(".mainPage .headerButtonFeed", rows, false, true);
}

/**
 * The page is remembered before asking, because the user may have moved on when the answer
 * arrives.
 */
function showFeed(page: FeedPage, format: Format): void {
  const { index } = mirvela.currentPageData;
  ask({
    name: "feed_ukfp",
    version: "v1",
    params: { page },
    vars: { subject: "feed key" },
    bar: true,
    done({ result }) {
      // Encoded because it becomes a query value, where a character such as `&` would cut it
      // short.
      const key = encodeURIComponent(required(result?.ukfp));
      // On another page the answer is dropped, so no dialog opens over something unrelated.
      if (mirvela.currentPageData.index === index)
        feedDialog(`${settings.apiAddress}/feed/v1/${page}.${format}?ukfp=${key}`, format);
    },
  });
}

/**
 * The dialog is 132 higher than its text: 180 for RSS asks for 312, and 200 for iCal for 332.
 * Copying comes before closing in the button's steps.
 */
function feedDialog(address: string, format: Format): void {
  const { name, help, height } = formats[format];
  actions.dialog({
    header: html`${name}`,
    text: html`<div style="min-height: ${height}px">${help}<br><br><a class="feedAddress isSelectable" href="${address}">${address}</a></div>`,
    width: dialogSize(innerWidth, [height, height, height]).width,
    ...actions.dialogHeight(height + 132),
    buttons: [closeButton, { text: "Copiar", function: steps(action("mirvela.copyToClipboard", address), closeButton.function) }],
  });
}

const operations = { feedMenu, showFeed };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
