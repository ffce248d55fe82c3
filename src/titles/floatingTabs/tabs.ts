/** The script of the floating tabs: adding to them, and what the bubble's preview and a tab's screen both offer. */
import "./newTabs";
import "./preview";
import "./tabSharing";
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { leavePage } from "../../app/pages/leavePage";
import { html } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import type { ActionSheetRow } from "../../ui/overlays/actionSheet";
import { tell } from "../../ui/overlays/tell";
import { titleHeader } from "../sheet/offers";
import { addTitle, closeTab, emptyTab, isInFront, isOwn, openTab } from "./tabModel";
import { floatTabs, type Tab } from "./tabState";
import { openFloatTabs } from "./tabSync";

export { noteChange, openWhenKnown, takeTabs } from "./tabSync";

/**
 * `chosen` is a tab's index, false for a new tab of the user's own, or null if he hasn't been
 * asked yet. He is asked when there are several tabs or the single one is another member's.
 * Without tabs `every` is true, so null goes on and a tab is opened.
 */
export function addToTab(titleId: number, chosen: number | false | null, from?: DOMRect): void {
  const all = [...floatTabs.values()];
  if (chosen === null && (all.length > 1 || !all.every(isOwn))) {
    setTimeout(() => floatTabsSelectUser(titleId), 150);
    return;
  }
  // Compared with false and not tested for truth, since the first tab has index 0. If the chosen
  // tab has been closed meanwhile, the lookup finds nothing and a new one is opened.
  const tab = chosen === null ? all[0] : chosen !== false && floatTabs.get(chosen);
  addTitle(tab || openTab({ owner: mirvela.user!.id, titles: new Map() }), titleId, from);
}

/** Asks whose tab a title is to go into. */
function floatTabsSelectUser(titleId: number): void {
  const all = [...floatTabs.values()];
  // Of several own tabs the one with the highest id is offered: 9 before 4. One without an id
  // counts as newer than those.
  const age = ({ id = Number.POSITIVE_INFINITY }: Tab) => id;
  const own = all.filter(isOwn).sort((one, other) => age(other) - age(one))[0];
  const row = (text: ActionSheetRow["text"], image: string | undefined, tab?: Tab): ActionSheetRow => ({
    text,
    image,
    imageBorderRadius: 24,
    function: action("fichasJs.addToFloatTab", titleId, tab?.index ?? false),
  });
  const shared = all
    .filter((tab) => !isOwn(tab))
    .map((tab) => {
      const { name = "", avatar } = actions.usersData[tab.owner] ?? {};
      return row(html`Abrir en las pestañas de <b>${name}</b>`, avatar, tab);
    });
  actions.actionSheet({
    ...titleHeader(titleId),
    sheets: [row(html`Abrir en mis pestañas`, mirvela.user?.avatar, own), ...shared],
  });
}

function removeAllFichasFromTabs(tabIndex: number): void {
  const tab = floatTabs.get(tabIndex);
  if (!tab) return;
  emptyTab(tab);
  // Called by name, because the screen's script imports this one. A screen further back gets the
  // mark that makes it reload on return.
  if (isInFront(tab)) mirvela.globalEval(action("showTabsFichas", []));
  else tab.isChanged = true;
  tell("tabsFichasAddToList", html`Se han quitado todas las fichas`, 6);
}

function closeFloatTab(tabIndex: number): void {
  const tab = floatTabs.get(tabIndex);
  if (!tab) return;
  // The tab is looked up first, as this takes it out of `floatTabs`. The check after it still
  // works, since it needs just the index.
  closeTab(tab);
  if (isInFront(tab)) leavePage(mirvela.currentPageData.index);
}

const operations = { openFloatTabs, removeAllFichasFromTabs, closeFloatTab };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
