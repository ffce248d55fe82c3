/** Handing a tab on: to another member, or as a text. */
import { type Action, action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html, raw } from "../../app/templates/markup";
import { memberRows, wideDialog } from "../../collections/membersDialog";
import type { UserRef } from "../../community/records";
import { platform } from "../../platform";
import { actions } from "../../ui/actions";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import { cancel } from "../../ui/overlays/formDialog";
import { tell } from "../../ui/overlays/tell";
import type { IconName } from "../../ui/styles/icons";
import { fichasJs } from "../fichasJs";
import type { AddedFicha } from "../records";
import { callAbout, isInFront, isOwn, refreshScreen } from "./tabModel";
import { titlesText } from "./tabRules";
import { floatTabs, type Tab } from "./tabState";

/** A row of a menu or of a sheet. */
export const row = (text: string, materialIcon: IconName, tap: Action) => ({ text: html`${text}`, materialIcon, function: tap });
export const separator = { separator: true };

/** Only its owner lets others into a tab. */
export const inviteRows = (tab: Tab) =>
  isOwn(tab) ? [row("Compartir con otro usuario", "person_add", action("shareFloatTab", tab.index))] : [];

/**
 * Leaving and closing are the same action, `closeFloatTab`, under two names. Emptying is offered
 * to the owner alone.
 */
export function endingRows(tab: Tab): MenuItem[] {
  const close = action("closeFloatTab", tab.index);
  if (!isOwn(tab)) return [row("Salir de las pestañas", "exit_to_app", close)];
  return [row("Vaciar fichas", "clear_all", action("removeAllFichasFromTabs", tab.index)), row("Cerrar", "delete", close)];
}

/** All titles of a tab, as the bubble has them. */
export const localTitles = ({ titles }: Tab): AddedFicha[] =>
  [...titles].flatMap(([id, by]) => (fichasJs.fichasData[id] ? { ...fichasJs.fichasData[id], by } : []));

/** On its own screen a tab is what that shows: filtered, ordered and no more than one answer. */
export const meantTitles = (tab: Tab): AddedFicha[] =>
  (isInFront(tab) && pageData("tabs_fichas")?.currentFichas) || localTitles(tab);

/**
 * The rows carry the tab's index and not the tab, so each tap looks it up anew. As an index is
 * never used again, a row that outlives its tab can't reach another one.
 */
function tabsFichasShareSheet(tabIndex: number): void {
  const tab = floatTabs.get(tabIndex);
  if (!tab) return;
  actions.actionSheet({
    title: "Compartir pestañas",
    hideOnclick: true,
    sheets: [
      ...inviteRows(tab).flatMap((invite) => [invite, separator]),
      row("Compartir como lista de texto", "share", action("tabsFichasShare", false, tabIndex)),
      row("Compartir como lista de texto con enlaces", "share", action("tabsFichasShare", true, tabIndex)),
      separator,
      row("Copiar como lista de texto", "content_copy", action("tabsFichasCopy", false, tabIndex)),
      row("Copiar como lista de texto con enlaces", "copy_all", action("tabsFichasCopy", true, tabIndex)),
    ].map((each) => ({ ...each, class: "floatTabShareRow" })),
  });
}

/**
 * Built at the tap, so it has what was added or removed while the sheet was open. A tab that has
 * gone gives an empty text, not an error.
 */
function tabsFichasText(withLinks: boolean, tabIndex: number): string {
  const tab = floatTabs.get(tabIndex);
  return titlesText(tab ? meantTitles(tab) : [], withLinks);
}

function tabsFichasCopy(withLinks: boolean, tabIndex: number): void {
  void mirvela.copyToClipboard(tabsFichasText(withLinks, tabIndex));
}

/** A browser that can't share gets the text on the clipboard. */
function tabsFichasShare(withLinks: boolean, tabIndex: number): void {
  const message = tabsFichasText(withLinks, tabIndex);
  // A share that is rejected ends here without a message. The clipboard stands in where
  // `platform.share` is missing, not after a failure.
  if (platform.share) void platform.share.send({ message, subject: message }).catch(() => {});
  else tabsFichasCopy(withLinks, tabIndex);
}

/** The tab that the member picker is open for. */
let toShare: Tab | undefined;

/**
 * The picker calls `shareToUserFloatTab` by name and hands it just the user, so the tab has to be
 * remembered here. It is the tab itself and not its id: an id that comes while the picker is open
 * still counts.
 */
function shareFloatTab(tabIndex: number): void {
  toShare = floatTabs.get(tabIndex);
  actions.loadSearchUser({ userFriends: true, onclick: "shareToUserFloatTab" });
}

/**
 * Runs twice for one sharing: from the picker, to ask, and then from the dialog's button with
 * `confirmed` set, to send.
 */
function shareToUserFloatTab({ id, name, avatar }: UserRef, confirmed = false): void {
  // Held locally, so that the answer refreshes the tab it is about, even if the picker has been
  // opened for another one since.
  const tab = toShare;
  if (!confirmed) {
    const text = html`<p class="floatTabQuestion">Compartir las pestañas con el siguiente usuario</p>${raw(memberRows([{ id, name, avatar }]))}`;
    const share = steps(cancel.function, action("shareToUserFloatTab", { id, name, avatar }, true));
    wideDialog("Compartir pestañas", text, 236, [cancel, { text: "Compartir", function: share }]);
    return;
  }
  const failed = () => tell("shareToUserFloatTab", html`No se han podido compartir las pestañas con este usuario`, 6);
  // Without an id there is nothing to name in the request: the service hasn't made the tab yet, or
  // its answer is still due. The user gets the same message as after a refusal.
  if (!tab?.id) {
    failed();
    return;
  }
  // The turn that `callAbout` gives is that of the whole tab, so this call waits in line with
  // emptying and closing it. `untilAnswered` comes after the spread because it has to override the
  // value from there.
  ask({
    name: "share_tab_to_user",
    version: "v1",
    // `failed` tells of any refusal.
    vars: { ...callAbout(tab.id), untilAnswered: false, isForm: false },
    params: { userId: id, tabId: tab.id },
    bar: true,
    // The members on the tab's screen come with the answer about its titles, so the screen has to
    // load again to list the new one. If it isn't in front, it is just marked as changed.
    done() {
      tell("shareToUserFloatTab", html`Se han compartido las pestañas con <b>${name}</b>`, 6);
      refreshScreen(tab);
    },
    failed,
  });
}

/**
 * Menus and dialogs reach these functions by the names given to `action`, so renaming one means
 * changing those strings as well.
 */
const operations = { tabsFichasShareSheet, tabsFichasCopy, tabsFichasShare, shareFloatTab, shareToUserFloatTab };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
