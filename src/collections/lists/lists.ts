/*
 * Runs the lists screen, with everybody's lists in the main area and the user's own groups in the
 * side panel. The two halves load separately: filter changes pass through `listsApi` to
 * `loadLists`, while `getApiMyLists` keeps only ids on the page's record and `showMyLists` draws
 * them from the shared cache. `changeMyLists` edits that record from elsewhere, moving ids in
 * `myLists` and setting `isStale`, which `goBack` acts on. On a first load the page is built and
 * its filters opened before either half asks for anything.
 */
import { notePageUse } from "../../shell/entry/pageUse";
import "./lists.css";
import "../list/listForm";
import "../../filters/lists/typeTabs.css";
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { applyWith } from "../../filters/lists/applyWith";
import { applyFilters, type FilteredPage, openFilters } from "../../filters/lists/filteredPage";
import { actions } from "../../ui/actions";
import type { List } from "../records";
import { loadLists, noSection, openListOrders, sectionTabs, usualListOrder } from "./browseLists";
import { keepLists, ownGroups } from "./listCards";
import template from "./lists.page.hbs";

const apply = applyWith("listsApi");

const filtered: FilteredPage = { panel: "my_lists", defaults: { ...noSection, order: usualListOrder }, catalogues: [] };

/** Everybody's lists, and in the side panel the user's own. */
export default {
  template,

  load(_, reload = false) {
    if (!reload) {
      const section = Object.keys(noSection).find((key) => mirvela.currentPageData.data.currentFilters?.[key]);
      mirvela.content("lists", mirvela.template("lists", { tabs: sectionTabs(apply, section) }, false));
      openFilters(filtered);
      notePageUse("lists", "Listas", "list");
    }
    listsApi({}, false, true);
    getApiMyLists();
    mirvela.scrollEvents();
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack({ windowSizeChanged }) {
    if (windowSizeChanged) actions.tabPosition();
    showMyLists();
    if (pageData("lists")!.isStale) listsApi({}, false, true);
  },
} satisfies PageScript<"lists">;

/**
 * Does nothing when `applyFilters` answers falsy, unless forced. Loading and coming back to a
 * stale page force it, since they pass no filter changes but still need the lists.
 */
function listsApi(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  if (!applyFilters(filtered, values) && !force) return;
  if (scrollToTop) mirvela.scrollToTop(true);
  pageData("lists")!.isStale = false;
  loadLists();
}

function getApiMyLists(): void {
  // Both are taken before the request, so a late answer lands in the record of the page that
  // asked. It is drawn only if that page is in front; otherwise `goBack` draws it later.
  const { index } = mirvela.currentPageData;
  const data = pageData("lists")!;
  const show = () => index === mirvela.currentPageData.index && showMyLists();
  if (!mirvela.isAnonymous()) {
    ask({
      name: "my_lists",
      version: "v1.1",
      vars: { subject: `my lists ${index}`, brings: ["list"] },
      done({ result }) {
        // The position of each id array matters: `showMyLists` and `changeMyLists` both find a
        // group by its place in `ownGroups`.
        data.myLists = ownGroups.map(([key]) => keepLists(required(result)[key]).map(({ id }) => id));
        show();
      },
      failed() {
        data.myListsFailed = true;
        show();
      },
    });
  }
  // Clears an earlier failure once a new request is out, so the offer to reload goes while it is
  // under way.
  data.myListsFailed = false;
  show();
}

/** From the cache, which knows of what the user has changed on other pages. */
function showMyLists(): void {
  const { myLists, myListsFailed } = pageData("lists")!;
  const groups = myLists?.map((ids, i) => {
    const [, heading, empty] = ownGroups[i]!;
    // An id that the cache no longer knows is dropped: after `listDelete` has removed list 4, the
    // ids 4 and 9 draw list 9 alone.
    return { heading, empty, lists: actions.processLists(ids.flatMap((id) => actions.listsData[id] ?? []) as List[], false) };
  });
  const offer = mirvela.isAnonymous()
    ? { text: "Requiere una cuenta", function: action("mirvela.requiresAccount", true) }
    : myListsFailed && { text: "Recargar", function: action("getApiMyLists") };
  document.querySelector(".rightMenu > div")!.innerHTML = mirvela.component("my_lists", { groups, offer }, false);
}

function listsRightMenu(): void {
  if (mirvela.requiresAccount(true)) return;
  mirvela.rightMenu(true);
}

function listsMenu(): void {
  actions.dropdownMenu(".mainPage .headerButtonMore", [{ text: html`Crear lista`, function: action("listsNew") }], false, true);
}

const listsApiMore = (): void => loadLists(true);
const listsOrder = (): void => openListOrders(apply);

/**
 * Other code reaches these by name, such as `changeMyLists` with "showMyLists", so a new name here
 * must be changed in those strings too.
 */
const operations = { listsApi, listsApiMore, listsOrder, listsMenu, listsRightMenu, getApiMyLists, showMyLists };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
