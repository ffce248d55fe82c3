/** One section of somebody's marked titles in full. It starts with what the page before it holds, and filters on its own. */
import "./myTitles.css";
import { onPage } from "../../app/pages/onPage";
import "../../filters/lists/typeTabs.css";
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { applyWith } from "../../filters/lists/applyWith";
import { adoptFilters, applyFilters, openFilters, sentFilters, setShortcuts } from "../../filters/lists/filteredPage";
import { openOrderSheet } from "../../filters/lists/orderSheet";
import { appendTitles, returnToTitles, showTitles, type TitleListLook } from "../../filters/lists/titleList";
import { fichasJs } from "../../titles/fichasJs";
import { asItIsNow } from "../../titles/grid/strip";
import type { Expansion } from "../pages";
import { lendSection, myFichasCurrentData, sectionOf } from "./collection";
import { chooseView, showsRows, viewOfExpanded } from "./episodeView";
import { askSections, cardsFor, demonstrateSwipe, filteredPage, ordersFor, visitedBy } from "./owners";
import template from "./title_grid.page.hbs";

/**
 * The size of one drawn batch. With 100 titles the batches start at 0, 40 and 80; the last one
 * draws 20 and switches infinite scroll off, as 100 isn't more than 120.
 */
const BATCH = 40;

const apply = applyWith("myFichasExpandApi");

/**
 * Both screens run this script, so the data of either will do. Code that runs after an answer
 * passes the index, because the current page may be another one by then.
 */
const dataOf = (index?: PageIndex) => pageData(["my_fichas_expand", "user_my_fichas_expand"], index)!;
/**
 * Only the page of the user's own titles is opened with a `source`. That of another member has a
 * `user` in its place, hence the `?? ""` wherever the view choice is looked up.
 */
const openedWith = (index: PageIndex) => mirvela.getPageData(index)!.parameters as Expansion & { source?: string };
const visited = () => visitedBy(mirvela.currentPageData.index);
const filtered = () => filteredPage("my_fichas_expand_filters", visited());

export default {
  template,

  // The first filling tries to borrow the section from the page that opened this one, and then
  // draws it without a request. A reload, or a filling with nothing lent, goes on to the request
  // at the end.
  load({ section, mark, index: opener }, reload = false) {
    const { index, page } = mirvela.currentPageData;
    const data = dataOf();
    if (!reload) {
      // Filled anew, the page asks for what it was last filtered by.
      const lent = !data.currentFilters && lendSection(opener, index, section, mark);
      mirvela.content(page as string, mirvela.template(page as string, false))?.classList.add("fichasScroll");
      openFilters(filtered(), lent && lent.currentFilters);
      // A view already chosen on this page outlives a new filling; the stored choice counts only
      // the first time. Sections other than episodes always start as cards.
      data.rows ??= section === "episode" && showsRows(viewOfExpanded(openedWith(index).source ?? ""));
      if (lent) {
        // Whether the filters have changed doesn't matter here: the lent titles are drawn as they
        // are.
        applyFilters(filtered(), {});
        setShortcuts(index, lent.shortcutsFilters);
        showSection(index, opener);
        return;
      }
    }
    // Forced, since no change is passed: without `true` an unchanged filter would end the call
    // before anything is asked for.
    myFichasExpandApi({}, true);
  },

  goBack(info) {
    returnToTitles(info, filtered());
    fichasJs.prosessUpdatePendingEpisodeQueue();
  },
} satisfies PageScript<"my_fichas_expand" | "user_my_fichas_expand">;

/**
 * Asks for the section with the changed filters, and does nothing when they change nothing, unless
 * forced. The index is taken before the request, so the answer is drawn on the page that asked,
 * wherever the user is by then.
 */
function myFichasExpandApi(values: FilterChanges = {}, force = false): void {
  if (!applyFilters(filtered(), values) && !force) return;
  const { index } = mirvela.currentPageData;
  const { section, mark } = openedWith(index);
  mirvela.scrollToTop();
  // The section is named as in "series:pending". From this answer on the page is its own source,
  // and no longer leans on the one that opened it.
  askSections({ names: [`${section}:${mark}`], filters: sentFilters(), bar: true, done: () => showSection(index, index) });
}

/** `source` is the page that has asked for the titles: their folders are kept under its index. */
function showSection(index: PageIndex, source: PageIndex): void {
  const data = dataOf(index);
  const { defaultOrder = false, orders } = myFichasCurrentData[index]!.userSettings;
  // Only the user's own titles have a stored default order; for another member `filteredPage` sets
  // one.
  if (!visitedBy(index)) {
    // Has to come before `orders` is filled, as its absence marks the first answer. Later answers
    // would otherwise put the default back over an order chosen since.
    if (!data.orders) adoptFilters(index, { order: defaultOrder });
    data.orders = orders;
  }
  data.source = source;
  drawBatch(index, 0);
}

/**
 * Draws the titles from `start` on: 0 replaces the list, a later start adds to it. If the
 * collection doesn't hold the section, the page stays as it is.
 */
function drawBatch(index: PageIndex, start: number): void {
  const data = dataOf(index);
  const { section, mark, source } = openedWith(index);
  const titles = sectionOf(index, section, mark);
  if (!titles) return;
  const look: TitleListLook = {
    cards: { ...cardsFor(visitedBy(index), section, Boolean(data.rows)), filtered: data.source },
    more: action("myFichasExpandMore"),
    empty: html`No hay ninguna ficha`,
  };
  // Set before the slice, which ends there, and read again by `myFichasExpandMore` as its start.
  data.next = start + BATCH;
  (start ? appendTitles : showTitles)(index, titles.slice(start, data.next).map(asItIsNow), look);
  // A swipe across a row marks its episode, and doesn't leave the page.
  onPage(index, ".titleRows")?.classList.add("scrollAnotherX");
  mirvela.activeInfiniteScroll(index, titles.length > data.next);
  if (source === "home") demonstrateSwipe("myFichasListEpisodesDemo--home");
}

/**
 * Redraws from the first batch with the titles at hand, without a request. Batches loaded by
 * scrolling are dropped and come again as the user scrolls.
 */
function setMyFichasExpandListEpisodes(): void {
  const { index } = mirvela.currentPageData;
  const data = dataOf();
  data.rows = !data.rows;
  chooseView(viewOfExpanded(openedWith(index).source ?? ""), data.rows);
  drawBatch(index, 0);
}

const myFichasExpandMore = (): void => drawBatch(mirvela.currentPageData.index, dataOf().next ?? 0);
const myFichasExpandOrder = (): void => openOrderSheet("Orden de las fichas", ordersFor(visited()), apply, dataOf().orders);
const myFichasExpandFilter = (): void => mirvela.rightMenu(true, apply);

/**
 * These names are also written as strings, in `action` and `applyWith` here and in the page's
 * header buttons, so a renamed function needs its strings changed too.
 */
const operations = {
  myFichasExpandApi,
  myFichasExpandMore,
  myFichasExpandOrder,
  myFichasExpandFilter,
  setMyFichasExpandListEpisodes,
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
