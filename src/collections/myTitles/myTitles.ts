/** The user's marked titles by tab and section, and those of another member. */

import { allOnPage, onPage } from "../../app/pages/onPage";
import { notePageUse } from "../../shell/entry/pageUse";
import "./myTitles.css";
import "../../filters/lists/typeTabs.css";
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html, type Markup } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { isDifferent } from "../../app/values/isDifferent";
import { type FilterChanges, withLists } from "../../filters/engine/filterRecord";
import { applyWith } from "../../filters/lists/applyWith";
import { adoptFilters, applyFilters, openFilters, sentFilters } from "../../filters/lists/filteredPage";
import { openOrderSheet } from "../../filters/lists/orderSheet";
import { returnToTitles } from "../../filters/lists/titleList";
import { fichasJs } from "../../titles/fichasJs";
import { growStrip, type Strip, stripHtml } from "../../titles/grid/strip";
import type { Mark } from "../../titles/records";
import { actions } from "../../ui/actions";
import { myFichasExpand } from "../collections.shared";
import type { CollectionTab } from "../records";
import { countTitles, myFichasCurrentData, sectionOf } from "./collection";
import { chooseView, showsRows, viewOfMyTitles } from "./episodeView";
import template from "./my_fichas.page.hbs";
import { askSections, cardsFor, demonstrateSwipe, filteredPage, ordersFor, visitedBy } from "./owners";
import {
  defaultMyFichasOrder,
  defaultUserMyFichasOrder,
  kindNames,
  sectionOrderSummary,
  sectionsOfTab,
  storedSectionOrder,
} from "./sectionOrder";
import { myFichasEmpty, userMyFichasEmpty, userMyFichasIsPrivate } from "./sectionTexts";

/**
 * A key of `errors` in `loadTab`, set only on another member's page, where it leads to
 * `showRefusal`.
 */
const KEPT_FROM_USER = 42;

const apply = applyWith("myFichasApiCurrentSection");

/**
 * The two screens share this script and keep the same data. What runs after an answer passes the
 * index of the page that asked.
 */
const dataOf = (index?: PageIndex) => pageData(["my_fichas", "user_my_fichas"], index)!;
const visited = () => visitedBy(mirvela.currentPageData.index);
const filtered = () => filteredPage("my_fichas_filters", visited());

export default {
  template,

  // A reload leaves the frame, the filters and the drawn cards in place. It only forgets what was
  // asked for, so that `loadTab` can't take the current tab for up to date.
  load(_, reload = false) {
    if (!reload) {
      drawFrame();
      openFilters(filtered());
      if (!visited()) notePageUse("my_fichas", "Tus fichas", "calendar_view_month");
    }
    // Each tab is asked for again on its next visit.
    dataOf().asked = {};
    loadTab(false);
  },

  goBack(info) {
    returnToTitles(info, filtered());
    if (visited()) return;
    // The user may have come back from the screen that reorders the sections. The summary of the
    // stored order is compared with the one noted when the frame was drawn.
    if (dataOf().sectionOrder !== sectionOrderSummary()) {
      drawFrame();
      // The new frame has spinners in all its tabs. If `asked` kept its entries, `loadTab` would
      // return early and the spinners would stay.
      dataOf().asked = {};
      loadTab(false);
    } else if (info.windowSizeChanged || info.fichasLoadedInAnotherIndex) {
      mirvela.beingOnScreenCheck();
    }
    fichasJs.prosessUpdatePendingEpisodeQueue();
  },
} satisfies PageScript<"my_fichas" | "user_my_fichas">;

/** The tabs with their sections, each with a spinner. */
function drawFrame(): void {
  const data = dataOf();
  const order = visited() ? defaultUserMyFichasOrder : storedSectionOrder();
  // Episodes come first and exist only for the user himself, so his page opens on "episode" and
  // another member's on "series".
  const names = Object.entries(visited() ? kindNames : { episode: "Capítulos", ...kindNames }) as [CollectionTab, string][];
  // Kept when the frame is redrawn, so that the user stays on his tab.
  data.tab ??= names[0]![0];
  data.rows ??= showsRows(viewOfMyTitles);
  // Noted for `goBack`, which redraws the frame once the stored order differs from this.
  data.sectionOrder = sectionOrderSummary(order);
  const tabs = names.map(([tab, name]) => ({
    tab,
    name,
    active: tab === data.tab,
    function: action("myFichasChangeCurrentScroll", tab),
    sections: sectionsOfTab(order, tab),
  }));
  const page = mirvela.currentPageData.page as string;
  const content = mirvela.content(page, mirvela.template(page, { tabs }, false));
  // The rows of episodes go on as the page itself scrolls.
  content?.classList.add("beingOnScreenScroll");
  content?.setAttribute("beingOnScreenQuery", ".tab--episode.active .myFichasList");
  // Only now, as it looks for the row of episodes in the content that has just been put in place.
  shapeEpisodes();
  mirvela.scrollEvents();
  mirvela.beingOnScreen();
  actions.tabEvents();
  actions.tabPosition();
}

function myFichasChangeCurrentScroll(tab: CollectionTab): void {
  const data = dataOf();
  data.tab = tab;
  // A tab asked for before goes to the top if its filters have changed since; with the same
  // filters `loadTab` returns before it scrolls. A first visit doesn't scroll.
  loadTab(Boolean(data.asked?.[tab]));
  fichasJs.fichasIsVisible();
}

/** The other tabs keep their cards, and are asked for with the new filters on their next visit. */
const myFichasApiCurrentSection = (values: FilterChanges = {}): void => loadTab(true, values);

/** Asks for the current tab, unless it has been asked for with the present filters. */
function loadTab(scrollToTop: boolean, values: FilterChanges = {}): void {
  const { index } = mirvela.currentPageData;
  const { tab = "series", asked = {} } = dataOf();
  // Must come before `sentFilters`, whose result is compared and sent.
  applyFilters(filtered(), values);
  const filters = sentFilters();
  if (asked[tab] && !isDifferent(withLists(asked[tab]), withLists(filters))) return;
  // Noted before the answer comes, so that going to another tab and back doesn't send the same
  // request twice.
  asked[tab] = filters;
  const pane = document.querySelector(`.mainPage .tab--${tab}`)!;
  // The default order serves here because only the names matter: each order has the same sections,
  // and the frame has settled their places. The tab "movie" asks for "movie:pending",
  // "movie:favorite", "movie:viewed" and "movie:abandoned".
  const marks = sectionsOfTab(defaultMyFichasOrder, tab).map(({ key }) => key);
  pane.classList.remove("myFichasFailed");
  if (scrollToTop) mirvela.scrollToTop();
  // A pane that still has spinners shows by them that it waits; the bar is for one whose cards are
  // being replaced.
  askSections({
    names: marks.map((mark) => `${tab}:${mark}`),
    filters,
    bar: !pane.querySelector(".loader"),
    done(hidden) {
      // Before the sections are drawn, since the first answer also settles the order that the
      // page's filters start with.
      if (!visitedBy(index)) takeUsersOrder(index);
      showSections(index, tab, hidden);
      if (!visitedBy(index)) demonstrateSwipe("myFichasListEpisodesDemo");
    },
    errors: visited() && { [KEPT_FROM_USER]: () => showRefusal(index) },
    failed() {
      // Compared as an object, not by content: if a newer request has noted its own filters for
      // this tab, that entry must stay. Otherwise the tab is free to be asked for again.
      if (asked[tab] === filters) delete asked[tab];
      // The failure shows only where a spinner is left. A tab that already has cards keeps them.
      pane.classList.toggle("myFichasFailed", Boolean(pane.querySelector(".loader")));
    },
  });
}

/** Whatever was asked for without an order has come in the user's own, which the first answer names. */
function takeUsersOrder(index: PageIndex): void {
  const data = dataOf(index);
  const { defaultOrder = false, orders } = myFichasCurrentData[index]!.userSettings;
  // Only on the first answer, while `orders` is absent, so the next line can't come first. Later
  // the user may have picked another order, which must hold.
  if (!data.orders) adoptFilters(index, { order: defaultOrder });
  data.orders = orders;
  // Without this, a tab asked for with no order would look different from the filters that now
  // name one, and its next visit would repeat the request. The objects are changed in place, so
  // the comparison in `failed` still recognises them.
  for (const filters of Object.values(data.asked ?? {})) filters.order ||= defaultOrder;
}

/**
 * For "series" and "pending" this is ".tab--series .myFichas--pending". The mark alone wouldn't
 * do, as several tabs have a section "pending".
 */
const rowOf = (tab: CollectionTab, mark: Mark): string => `.tab--${tab} .myFichas--${mark}`;
const notice = (text = ""): Markup => html`<div class="titleStripEmpty">${text}</div>`;

/**
 * Reads the collection and the view afresh on each call, so a strip that grows or is redrawn
 * follows the latest answer. A section that hasn't come counts as empty.
 */
const stripOf = (index: PageIndex, tab: CollectionTab, mark: Mark): Strip => ({
  titles: sectionOf(index, tab, mark) || [],
  cards: { ...cardsFor(visitedBy(index), tab, Boolean(dataOf(index).rows)), filtered: index },
  more: action("myFichasShowAllFichas", tab, mark),
});

/** From the top, each in a task of its own: together they would hold up a finger. */
function showSections(index: PageIndex, tab: CollectionTab, hidden: string[]): void {
  const rows = allOnPage(index, `.tab--${tab} [data-mark]`);
  for (const row of rows) {
    const mark = row.dataset.mark as Mark;
    // The frame may be redrawn before a row's turn comes; a row that is no longer in the document
    // is passed over.
    setTimeout(() => row.isConnected && showSection(index, tab, mark, hidden.includes(`${tab}:${mark}`)));
  }
}

function showSection(index: PageIndex, tab: CollectionTab, mark: Mark, isHidden = false): void {
  const row = onPage(index, rowOf(tab, mark));
  if (!row) return;
  const strip = stripOf(index, tab, mark);
  // A section kept private shows "(0)", whatever has come with it.
  const count = isHidden ? 0 : countTitles(strip.titles);
  // Private goes before empty: of another member's "series:viewed" it says that it can't be seen,
  // not that there is nothing in it.
  const texts = isHidden ? userMyFichasIsPrivate : visitedBy(index) ? userMyFichasEmpty : myFichasEmpty;
  // Only a row that may have been scrolled is worth the layout that this costs.
  if (row.querySelector(".titleStrip")) row.scrollLeft = 0;
  row.innerHTML = isHidden || !strip.titles.length ? notice(texts[`${tab}:${mark}`]) : stripHtml(strip);
  row.parentElement!.querySelector(".count")!.textContent = `(${count})`;
  // Cards can only become visible on the page in front. For a page behind, the new titles are
  // noted under its index until the user returns to it.
  if (index === mirvela.currentPageData.index) fichasJs.fichasIsVisible(`.mainPage ${rowOf(tab, mark)}`);
  else mirvela.fichasLoadedInAnotherIndex(index);
}

/**
 * The refusal holds for the member and not for one tab, so the rows of all tabs get the notice and
 * lose their spinners. The counts are emptied, since no number is known.
 */
function showRefusal(index: PageIndex): void {
  for (const row of allOnPage(index, ".titleStripScroll")) {
    row.innerHTML = notice("No puede ver las fichas de este usuario");
    row.parentElement!.querySelector(".count")!.replaceChildren();
    row.closest(".myFichasFailed")?.classList.remove("myFichasFailed");
  }
}

function myFichasShowAllFichas(tab: CollectionTab, mark: Mark): void {
  growStrip(rowOf(tab, mark), stripOf(mirvela.currentPageData.index, tab, mark));
}

/** A swipe across a row marks its episode, and doesn't lead to the next tab. */
function shapeEpisodes(): void {
  // Another member's page has no tab of episodes, so there may be no row to shape.
  const row = document.querySelector(`.mainPage ${rowOf("episode", "pending")}`);
  for (const name of ["myFichasList", "scrollAnotherX"]) row?.classList.toggle(name, Boolean(dataOf().rows));
}

function setMyFichasListEpisodes(): void {
  const { index } = mirvela.currentPageData;
  const data = dataOf();
  data.rows = !data.rows;
  chooseView(viewOfMyTitles, data.rows);
  shapeEpisodes();
  // Before the section has come, its spinner stays; the answer will draw it in the view chosen
  // here.
  if (sectionOf(index, "episode", "pending")) showSection(index, "episode", "pending");
}

/**
 * The user's own section is opened by `myFichasExpand`. Another member's opens only if this page
 * holds it, and under a name of its own: member 7's pending series get
 * "user_my_fichas_expand--7--series--pending", so two members or sections don't share a page.
 */
function expandSection(section: CollectionTab, mark: Mark): void {
  const { index } = mirvela.currentPageData;
  const user = visited();
  if (!user) myFichasExpand(section, mark);
  else if (sectionOf(index, section, mark)) {
    mirvela.loadPage("user_my_fichas_expand", `user_my_fichas_expand--${user.id}--${section}--${mark}`, {
      section,
      mark,
      index,
      user,
    });
  }
}

const myFichasOrder = (): void => openOrderSheet("Orden de las fichas", ordersFor(visited()), apply, dataOf().orders);
const myFichasFilter = (): void => mirvela.rightMenu(true, apply);

/**
 * The header buttons and the right menu name these functions by string, here and where the pages
 * are registered, so a new name has to be changed there as well.
 */
const operations = {
  myFichasChangeCurrentScroll,
  myFichasApiCurrentSection,
  myFichasShowAllFichas,
  setMyFichasListEpisodes,
  expandSection,
  myFichasOrder,
  myFichasFilter,
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
