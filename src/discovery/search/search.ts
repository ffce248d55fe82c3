/*
 * Runs the search page. What is typed leads, through the callbacks given to followSearchField, to
 * a waiting state, a request for the current tab, or the idle view. The tab kept in the page's
 * data picks an entry of `sections`, which names the field of the answer to read and turns it into
 * markup. showRows then replaces the content with that markup, or adds a further page of rows to
 * it. Changing the tab, or the view while titles are shown, goes through searchAgain, which asks
 * anew with the text in the field.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { required, toList } from "../../app/api/door";
import { type ListPlace, loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { pageData } from "../../app/pages/pageData";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { characters2 } from "../../app/values/text";
import { listCards } from "../../collections/lists/listCards";
import { platform } from "../../platform";
import { fichasJs } from "../../titles/fichasJs";
import { layOutTitles } from "../../titles/grid/layOut";
import { actions } from "../../ui/actions";
import { usersList } from "../../ui/content/usersList";
import { personRows } from "../people/personsList";
import { addNewFicha } from "./addTitle";
import type { SearchResult, SearchSection } from "./endpoints";
import {
  cleanRecentlySearch,
  isIdle,
  loadRecentlySearched,
  searchAddFichasFunction,
  searchContent,
  searchFichaHit,
} from "./idleView";
import "./search.css";
import { cleanSearchField, followSearchField, searchField } from "../../ui/fields/searchField";
import template from "./search.page.hbs";
import { searchFichasInListView, viewButton } from "./viewMode";

// The page's own template is left out, since it is imported by itself and handed over in the page
// script.
registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const TITLES = 1;

/** What each tab searches: its field of the answer, and how that is drawn. */
const sections: Record<SearchSection, { name: string; field: keyof SearchResult; draw(result: SearchResult): Markup }> = {
  1: {
    name: "Fichas",
    field: "ficha",
    draw({ ficha }) {
      const titles = toList(ficha?.fichas);
      fichasJs.setFichasData(titles);
      // Read once, so that the layout and the shown type can't disagree within one drawing.
      const listView = searchFichasInListView();
      return fichasJs.fichasToHtml(searchAddFichasFunction(titles), { listView, showFichaType: listView });
    },
  },
  2: {
    name: "Usuarios",
    field: "user",
    draw({ user }) {
      const users = toList(user?.users);
      actions.setUsersData(users);
      // The spread makes copies, so the users handed to setUsersData don't get the `onclick`.
      return usersList(users.map((each) => ({ ...each, onclick: action("actions.loadUser", each.id) })));
    },
  },
  4: {
    name: "Personas",
    field: "person",
    draw({ person }) {
      const persons = toList(person?.persons);
      actions.setPersonsData(persons);
      return mirvela.component("persons_list", { personsList: personRows(persons) }, false);
    },
  },
  5: { name: "Listas", field: "list", draw: ({ list }) => listCards(list?.lists) },
};

/** Searches titles, members, people and lists while the user types. */
export default {
  template,

  load() {
    const { index } = mirvela.currentPageData;
    const data = pageData("search")!;
    // A tab chosen earlier is kept; only a missing one becomes the titles.
    data.tab ??= TITLES;
    // Object.entries gives the codes as strings, hence Number, and puts integer keys in ascending
    // order: the tabs stand as 1, 2, 4, 5 however `sections` is written.
    const tabs = Object.entries(sections).map(([code, { name, field }]) => ({
      name,
      tab: field,
      active: Number(code) === data.tab,
      function: action("seatchTab", Number(code) as SearchSection),
    }));
    mirvela.linearLoading(false, index);
    mirvela.content("search", mirvela.template("search", { tabs }, false))?.classList.add("fichasScroll");
    // The element comes with the template, so this has to follow the line above.
    searchContent(index)?.addEventListener("touchstart", searchHideKeyboard, { passive: true });
    const idle = () => loadRecentlySearched(index);
    if (!followSearchField({ wait: () => showWaiting(index), ask: () => searchApi(index), idle })) idle();
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack({ windowSizeChanged, fichasLoadedInAnotherIndex }) {
    const { index } = mirvela.currentPageData;
    // Recent searches are loaded again; results stay as they are unless their layout may no longer
    // fit.
    if (isIdle(index)) loadRecentlySearched(index, true);
    else if (windowSizeChanged || fichasLoadedInAnotherIndex) layOutTitles(index);
  },
} satisfies PageScript<"search">;

/**
 * A `.searchWaiting` with a button in it doesn't count as a spinner and is drawn over.
 */
function showWaiting(index: PageIndex): void {
  const content = searchContent(index);
  // A spinner that was drawn anew at every key would never turn.
  if (content && !content.querySelector(":scope > .searchWaiting:not(:has(button))"))
    content.innerHTML = mirvela.component("search_results", false);
}

/**
 * The tab is fixed when the request starts: its answer is read and drawn by that tab, even if
 * another has been chosen since.
 */
function searchApi(index: PageIndex, more = false): void {
  const tab = pageData("search", index)?.tab;
  if (!tab) return;
  const { field } = sections[tab];
  loadList(
    {
      name: "search",
      version: "v1.2",
      params: { sections: [tab], query: searchField(index)?.value ?? "", limit: 20 },
      vars: { index, allowAnonymous: true },
      show: ({ result }, place) => showRows(sections[tab].draw(required(result)), tab, place),
      pagination: ({ result }) => required(result[field]).pagination,
      // Also after a failed further page, the button starts again from the first one, since
      // searchAgain doesn't pass `more`.
      failed: () => offerReload(index, ".searchContent", action("searchAgain")),
    },
    more,
  );
}

function showRows(rows: Markup, tab: SearchSection, { index, more }: ListPlace): void {
  const content = searchContent(index);
  if (more) content?.querySelector(".cb")?.insertAdjacentHTML("beforebegin", rows);
  else if (content) {
    // Tab 2 gives "rows"; tab 1 gives "titleRows" in the list view and "cards" otherwise.
    const layout = tab !== TITLES ? "rows" : searchFichasInListView() ? "titleRows" : "cards";
    content.innerHTML = mirvela.component("search_results", { rows, layout, isEmpty: !rows.trim() }, false);
  }
  // Needs the new rows in the page, so it comes after both ways of putting them there.
  if (tab === TITLES) layOutTitles(index);
}

function searchAgain(): void {
  const { index } = mirvela.currentPageData;
  if (!characters2(searchField(index)?.value ?? "")) return;
  showWaiting(index);
  searchApi(index);
}

function searchHideKeyboard(): void {
  if (mirvela.currentKeyboardHeight) platform.keyboard?.hide();
}

const operations = {
  addNewFicha,
  cleanRecentlySearch,
  searchAgain,
  searchFichaHit,
  cleanSearchText: cleanSearchField,
  searchApiMore: (): void => searchApi(mirvela.currentPageData.index, true),

  // The tab is stored first because searchApi reads it from the page's data. If searchAgain finds
  // the text unfit and stops, the choice still holds for the next request.
  seatchTab(tab: SearchSection): void {
    const data = pageData("search");
    if (!data || data.tab === tab) return;
    data.tab = tab;
    searchAgain();
  },

  setSearchFichasInListView(): void {
    actions.hideDropdownMenu();
    // Stored before viewButton reads it, so that the buttons offer the way back: leaving the list
    // stores 0 and gives them "Ver en lista".
    mirvela.setData("searchFichasInListView", searchFichasInListView() ? 0 : 1);
    const { materialIcon, label } = viewButton();
    for (const button of document.querySelectorAll(".searchFichasInListView")) {
      Object.assign(button, { textContent: materialIcon, ariaLabel: label });
    }
    // The other tabs have one layout, so they needn't be asked for again.
    if (pageData("search")?.tab === TITLES) searchAgain();
  },

  searchMenu(): void {
    actions.dropdownMenu(".mainPage .headerButtonMore", [{ text: html`Añadir ficha`, function: action("addNewFicha") }]);
  },
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
