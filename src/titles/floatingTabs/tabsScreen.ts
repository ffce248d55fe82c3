/*
 * Runs the screen of one floating tab: it draws the titles that the device has, then replaces them
 * with the service's answer. Both pass through `keepTitles`, which applies the user's latest
 * changes and stores the result as the page's `currentFichas`; the menu's list actions and later
 * removals work on that. The tab is found through the index in the page's parameters. It may have
 * been closed, or may have no id yet, so the code has to cope with both.
 */
import { layOutTitles } from "../grid/layOut";
import "./tabsScreen.css";
import "./tabs";
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf, recordOf, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { leavePage } from "../../app/pages/leavePage";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { collectionOrders } from "../../collections/collectionOrders";
import { listsNew } from "../../collections/list/listForm";
import { membersDialog } from "../../collections/membersDialog";
import type { UserRef } from "../../community/records";
import { type FilterChanges, isFiltered } from "../../filters/engine/filterRecord";
import { filters } from "../../filters/filters";
import { applyWith } from "../../filters/lists/applyWith";
import { applyFilters, type FilteredPage, openFilters, titleCatalogues } from "../../filters/lists/filteredPage";
import { openOrderSheet, titleOrders } from "../../filters/lists/orderSheet";
import { returnToTitles, showTitles, type TitleList, titlesLoader } from "../../filters/lists/titleList";
import { typeTabs } from "../../filters/lists/typeTabs";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { tell } from "../../ui/overlays/tell";
import type { TitleRecord } from "../cards/cardModel";
import { fichasJs } from "../fichasJs";
import type { AddedFicha } from "../records";
import { rightAdded } from "../rightRecords";
import type { TabTitles } from "./endpoints";
import { callAbout, isOwn, removeTitle } from "./tabModel";
import { endingRows, inviteRows, localTitles, meantTitles, row, separator } from "./tabSharing";
import { floatTabs, type Tab } from "./tabState";
import template from "./tabs_fichas.page.hbs";

const NO_SUCH_TAB = 22;
const MOST_TITLES = 40;

const apply = applyWith("loadApiTabsFichas");
const orders = [...collectionOrders, ...titleOrders("real_rand")];

const filtered: FilteredPage = {
  panel: "tabs_fichas_filters",
  defaults: { order: "first_added" },
  ignored: ["fichaType", "order"],
  catalogues: titleCatalogues,
};

/** Undefined once the tab has been closed. */
const tabOf = (index: PageIndex = mirvela.currentPageData.index): Tab | undefined =>
  floatTabs.get(Number((mirvela.getPageData(index)?.parameters || {}).tabIndex));

/**
 * The page's index is fixed when the request is made, so an answer that comes after the user has
 * moved on still lands on the page that asked.
 */
const titlesOf = (index: PageIndex): TitleList<TabTitles> => ({
  name: "tabs_fichas",
  version: "v1",
  answered({ sharedUsers }) {
    // Kept on the page for `usersInTabs`, which makes no request of its own.
    pageData("tabs_fichas", index)!.sharedUsers = listOf(recordOf<UserRef>({ id: toNumber }))(sharedUsers);
  },
  prepare: (titles) => keepTitles(index, rightAdded(titles)),
  errors: {
    [NO_SUCH_TAB]() {
      tell("tabsFichasError", html`Las pestañas no existen o no tienes acceso a ellas`, 6);
      leavePage(index);
    },
  },
});

/** The titles of one floating tab. */
export default {
  template,

  // A reload keeps the layout, the filters and the titles on show, and just asks again.
  load(_, reload = false) {
    const tab = tabOf();
    if (!reload) {
      const markup = mirvela.template("tabs_fichas", { tabs: typeTabs(apply) }, false);
      mirvela.content("tabs_fichas", markup)?.classList.add("fichasScroll");
      openFilters(filtered);
      // Has to follow `openFilters`, as `keepTitles` reads the page's current and empty filters.
      // The user sees his titles before the service has answered.
      showTabsFichas(tab ? localTitles(tab).slice(0, MOST_TITLES) : []);
    }
    // Cleared before the request, so that a change during it can set the mark again. It must
    // become false rather than undefined, which `goBack` takes for a tab that is gone.
    if (tab) tab.isChanged = false;
    loadApiTabsFichas({}, false, true);
    mirvela.scrollEvents();
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack(info) {
    returnToTitles(info, filtered);
    // With the tab closed the mark is undefined, which counts as changed: the page reloads instead
    // of showing old titles.
    if (tabOf()?.isChanged ?? true) mirvela.reloadPage();
  },
} satisfies PageScript<"tabs_fichas">;

function loadApiTabsFichas(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  const { index, data } = mirvela.currentPageData;
  // A closed tab is no longer in `floatTabs`; the id in the page's filters then lets the screen
  // ask all the same, and `NO_SUCH_TAB` leads the user off it.
  const tabId = tabOf()?.id ?? data.currentFilters?.tabId;
  if (tabId) {
    titlesLoader(filtered, titlesOf(index))({ ...values, tabId }, scrollToTop, force);
  } else {
    // The page is reloaded when the tab's id has come.
    applyFilters(filtered, values);
    // No request goes out here, so no answer would end the loading bar.
    mirvela.linearLoading(false, index);
  }
}

/** Keeps a page's titles, as the user has changed them since, and gives them their crosses. */
function keepTitles(index: PageIndex, titles: AddedFicha[]): TitleRecord[] {
  // If the service lists 1, 2 and 3 while 2 is held as removed and 5 as added, the page gets 1, 3
  // and 5. Without a tab the list stays as it came, apart from the limit.
  const [tab, data] = [tabOf(index), pageData("tabs_fichas", index)!];
  // Whether a filter lets a title through that the service doesn't know of yet, only the service can tell.
  const isWhole = !isFiltered(data.currentFilters!, filters.pageEmptyFilters[index]!, { order: true });
  const isNew = ({ id }: AddedFicha) => tab!.held.get(id) && !titles.some((title) => title.id === id);
  const added = tab && isWhole ? localTitles(tab).filter(isNew) : [];
  // Added titles go last, so they are the first to fall to the limit: 39 listed and 3 added make
  // 40, and two of the added aren't shown.
  const kept = [...titles.filter(({ id }) => tab?.held.get(id) !== false), ...added].slice(0, MOST_TITLES);
  data.currentFichas = kept;
  // The owner may take out any title, another member just those that he has added himself.
  const mayRemove = (by: number) => tab && (isOwn(tab) || by === mirvela.user?.id);
  return kept.map((title) => ({
    ...title,
    cross: mayRemove(title.by) ? { function: action("removeFichaFromTabs", title.id) } : undefined,
  }));
}

/**
 * Also called by name with an empty list once a tab has been emptied. Nothing comes back then,
 * because `emptyTab` has cleared the tab's titles before.
 */
function showTabsFichas(titles: AddedFicha[]): void {
  const { index } = mirvela.currentPageData;
  showTitles(index, keepTitles(index, titles));
}

/**
 * Takes out the one card and lays out the rest, without a request for the list. `currentFichas`
 * has to shrink along with it, or the menu's actions would still include the title. When the last
 * one goes, the list is drawn anew as empty.
 */
function removeFichaFromTabs(titleId: number): void {
  const [tab, data] = [tabOf(), pageData("tabs_fichas")!];
  if (!tab) return;
  removeTitle(tab, titleId);
  data.currentFichas = data.currentFichas?.filter(({ id }) => id !== titleId);
  document.querySelector(`.mainPage .ficha--${titleId}`)?.remove();
  if (data.currentFichas?.length) layOutTitles();
  else showTabsFichas([]);
}

function tabMenu(): void {
  const tab = tabOf();
  if (!tab) return;
  const rows = [
    row("Usuarios en las pestañas", "people", action("usersInTabs")),
    ...inviteRows(tab),
    separator,
    row("Añadir fichas a una lista", "playlist_add_check", action("tabsFichasAddToList")),
    row("Crear lista con las fichas", "playlist_add", action("tabsFichasAddToList", true)),
    separator,
    ...endingRows(tab),
  ];
  actions.dropdownMenu(".mainPage .headerButtonMore", rows, false, true);
}

/**
 * Works on what the screen shows: of 60 titles with 12 passing the filter, 12 go to the list. An
 * empty screen counts as empty, even if the tab has titles that the filter hides.
 */
function tabsFichasAddToList(toNewList = false): void {
  const tab = tabOf();
  const titleIds = tab ? meantTitles(tab).map(({ id }) => id) : [];
  if (!titleIds.length) tell("tabsFichasAddToList", html`Tiene que haber al menos 1 ficha`, 6);
  else if (toNewList) listsNew(titleIds);
  else fichasJs.addFichasToLists(titleIds);
}

function usersInTabs(): void {
  const tab = tabOf();
  // Until the first answer has come there are no members to show, and the dialog has its text for
  // none. Just the owner gets the buttons to remove somebody.
  const rows = (pageData("tabs_fichas")?.sharedUsers ?? []).map((member) => ({
    ...member,
    button:
      tab && isOwn(tab)
        ? { icon: "close" as const, label: "Retirar a", onclick: action("removeUserFromFloatTab", member.id) }
        : undefined,
  }));
  membersDialog("Usuarios en las pestañas", rows, "No hay ningún usuario");
}

/**
 * The first call asks, and the dialog repeats it with `confirmed` set. The tab's id is looked up
 * both times, so nothing is sent if the tab has been closed in between.
 */
function removeUserFromFloatTab(userId: number, confirmed = false): void {
  const [tabId, data] = [tabOf()?.id, pageData("tabs_fichas")];
  if (!tabId || !data) return;
  if (!confirmed) {
    const question = "¿Seguro que quiere retirar este usuario de las pestañas compartidas?";
    askToConfirm({
      header: "Retirar usuario de las pestañas",
      text: question,
      verb: "Retirar",
      confirmed: action("removeUserFromFloatTab", userId, true),
      height: 232,
    });
    return;
  }
  ask({
    name: "remove_user_from_tab",
    version: "v1",
    vars: { ...callAbout(tabId), untilAnswered: false },
    params: { tabId, userId },
    bar: true,
    // `data` is that of the page the call was made from, even if another is in front by now. The
    // dialog reads the shortened list when it is next opened.
    done() {
      data.sharedUsers = data.sharedUsers?.filter(({ id }) => id !== userId);
    },
  });
}

const tabsFichasFichaOrder = (): void => openOrderSheet("Orden de las fichas", orders, apply);
const tabsFichasFichaFilter = (): void => mirvela.rightMenu(true, apply);

/**
 * The menu rows, the crosses and the script of the tabs call these by name, so a key here can't
 * change without those strings.
 */
const operations = {
  loadApiTabsFichas,
  showTabsFichas,
  removeFichaFromTabs,
  tabMenu,
  tabsFichasAddToList,
  usersInTabs,
  removeUserFromFloatTab,
  tabsFichasFichaOrder,
  tabsFichasFichaFilter,
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
