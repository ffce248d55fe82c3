/*
 * Shows one list with its titles, filters and comments. `load` opens the filters and calls
 * `getApiList`; the answer passes through `keepAnswer`, which stores it in the page data and draws
 * the frame if it isn't there yet. A list already in the cache gets its frame at once, and the
 * answer then only renews the header. The page data also carries the marks `isStale`, `isUnfolded`
 * and `invitation`, by which `goBack` decides what to reload or reopen.
 */
import { pageContent } from "../../app/pages/onPage";
import { hideLongComments } from "../../community/text/folding";
import "./list.css";
import "./listMenu";
import { addToScope } from "../../app/actions/scope";
import { listOf, optional, recordOf, required, toFlag, toNumber, toText } from "../../app/api/door";
import type { ListPlace } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { commentSections } from "../../community/records";
import { commentBody, loadComments } from "../../community/threads/thread";
import { changeFilters, showFilters } from "../../filters/engine/editedFilters";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { filters } from "../../filters/filters";
import { applyWith } from "../../filters/lists/applyWith";
import { adoptFilters, applyFilters, type FilteredPage, openFilters, titleCatalogues } from "../../filters/lists/filteredPage";
import { openOrderSheet, rightOrders } from "../../filters/lists/orderSheet";
import { returnToTitles, type TitleList, titlesLoader } from "../../filters/lists/titleList";
import { showType, typeTabs } from "../../filters/lists/typeTabs";
import { rightAdded } from "../../titles/rightRecords";
import { actions } from "../../ui/actions";
import { collectionOrders } from "../collectionOrders";
import { keepLists } from "../lists/listCards";
import type { ListCollaborator, ListDetail, Permissions } from "../records";
import { listCollaboratorsAdd, refreshList } from "./collaborators";
import template from "./list.page.hbs";
import { cachedList, showList } from "./listHeader";
import { foldTitles, listLook, shownTitles, showUnfoldButton } from "./listTitles";

// The page's own template is left out of the components, as it is imported by itself above.
registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

const apply = applyWith("getApiList");

const filtered: FilteredPage = { panel: "list_filters", ignored: ["fichaType", "order"], catalogues: titleCatalogues };

const titles: TitleList<ListDetail> = {
  ...listLook,
  name: "list",
  version: "v2",
  whole: true,
  answered: keepAnswer,
  prepare: (_, { index }) => shownTitles(index),
  drawn: ({ index }) => showUnfoldButton(index),
};

/**
 * Codes with which the service refuses a list; both lead to the same message.
 */
const [NO_SUCH_LIST, KEPT_FROM_USER] = [6, 42];

/**
 * Builds its loader anew on each call, because the error handlers and `brings` belong to the list
 * that is in front at that moment.
 */
function getApiList(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  const { index, parameters } = mirvela.currentPageData;
  // Asking again would not help.
  const closed = () => {
    // The index was taken when the request was made, so the message lands in the right page even
    // if the user has moved on.
    const content = pageContent(index);
    if (content) content.innerHTML = mirvela.emptyContent(html`La lista no existe o no tienes acceso a ella.`, 160);
  };
  const errors = { [NO_SUCH_LIST]: closed, [KEPT_FROM_USER]: closed };
  // The same form of name that edits give under `changes`, such as "list 12" for the list with id
  // 12.
  const brings = [`list ${Number(parameters && parameters.id)}` as const];
  titlesLoader(filtered, { ...titles, errors, brings })(values, scrollToTop, force);
}

/** One list with its titles and its comments. */
export default {
  template,

  load({ id, created = false }, reload = false) {
    const { index } = mirvela.currentPageData;
    const listId = Number(id);
    if (!reload) {
      openFilters(filtered, { listId, id: listId, created });
      followWidth(index);
      // From the cache the page stands at once; else it waits behind the spinner of its frame.
      if (cachedList(listId)) drawPage(index, listId);
    } else {
      // A reload leads back to the list's own order.
      const usual = { order: filters.getEmptyFilter().order };
      // The order is put back both in the filters being edited and in those applied; with only one
      // of them the panel and the titles would disagree.
      changeFilters(usual);
      applyFilters(filtered, usual);
      // A page without its frame gets its comments from `drawPage`, once the answer comes.
      if (isDrawn(index)) loadComments(threadOf(index, listId));
    }
    getApiList({}, false, true);
  },

  goBack(info) {
    // Both marks are read before the steps below.
    const { invitation, isStale } = pageData("list")!;
    if (info.windowSizeChanged) foldTitles();
    returnToTitles(info, filtered);
    actions.formEvents();
    hideLongComments();
    if (isStale) refreshList(mirvela.currentPageData.index);
    // Still set when the picker took the dialog's place and no choice has redrawn it; the members
    // and rights gathered so far come back with it.
    if (invitation?.isPicking) listCollaboratorsAdd();
  },
} satisfies PageScript<"list">;

/**
 * One description for both drawing the thread and loading it, so that the two mean the same
 * comments.
 */
const threadOf = (index: PageIndex, pageId: number) => ({
  section: commentSections.list,
  pageId,
  index,
  form: true,
  more: true,
  order: 2,
});

const isDrawn = (index: PageIndex): boolean => Boolean(pageContent(index)?.querySelector(".listPage"));

function drawPage(index: PageIndex, listId: number): void {
  const content = pageContent(index);
  if (!content) return;
  const thread = threadOf(index, listId);
  content.innerHTML = mirvela.template("list", { tabs: typeTabs(apply), comments: commentBody(thread) }, false);
  content.classList.add("fichasScroll");
  showList(index, listId);
  loadComments(thread);
  actions.tabEvents(index);
  // The content above goes into its own page wherever that lies. The steps below act on the page
  // in front, so they are skipped when that is another one.
  if (index !== mirvela.currentPageData.index) return;
  // Opened by a link, the page had no name to report so far.
  mirvela.firebaseSetPage(cachedList(listId)?.name, "list");
  mirvela.scrollEvents();
  actions.tabPosition();
  showType();
  showFilters();
}

/**
 * Gives 1 or 0, as the switches of the forms and the permissions use them.
 */
const bit = (value: unknown): number => Number(toFlag(value));

const rightDetail = recordOf<ListDetail>({
  description: toText,
  orders: rightOrders,
  config: optional(recordOf({ private: bit, notifications: bit })),
  collaborators: listOf(recordOf<ListCollaborator>({ id: toNumber, permissions: (given) => listOf(bit)(given) as Permissions })),
  fichas: rightAdded,
});

/**
 * Splits the answer: what a card shows goes to the shared cache of lists, the rest to this page's
 * data.
 */
function keepAnswer(answer: ListDetail, { index }: ListPlace): void {
  const data = pageData("list", index)!;
  const {
    fichas,
    shortcutsFilters: _chips,
    description,
    collaborators,
    config,
    orders,
    defaultOrder,
    ...card
  } = rightDetail(answer);
  // An id of 0 or NaN becomes undefined here, so it counts as absent and not as a list.
  required(toNumber(card.id) || undefined);
  const list = keepLists([card])[0]!;
  data.list = { id: list.id, name: list.name, by: list.by, description, collaborators, config, orders };
  data.titles = fichas;
  // It has only been brought up to date under the user's eyes.
  if (!data.isStale) data.isUnfolded = false;
  // Cleared only after the line above has read it. In the other order a refresh would fold the
  // titles that the user had unfolded.
  data.isStale = false;
  if (isDrawn(index)) showList(index, list.id);
  else drawPage(index, list.id);
  // Takes over the list's default order, or false where it has none.
  adoptFilters(index, { order: defaultOrder ?? false });
}

/** Four rows hold another number of titles once the phone is turned. */
function followWidth(index: PageIndex): void {
  // Remembered because a resize may change the height alone, which needs no new folding. With
  // another page in front only the width is noted, and `goBack` does the folding.
  let width = innerWidth;
  const turned = () => {
    if (width !== innerWidth && index === mirvela.currentPageData.index) foldTitles();
    width = innerWidth;
  };
  addEventListener("resize", turned);
  // The listener sits on the window, so it would outlive the page unless it is removed with it.
  mirvela.cleanUpWithPage(index, () => removeEventListener("resize", turned));
}

const listOrder = (): void => openOrderSheet("Orden de las fichas", collectionOrders, apply, pageData("list")?.list?.orders);
const listFichaFilter = (): void => mirvela.rightMenu(true, apply);

const operations = { getApiList, listOrder, listFichaFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
