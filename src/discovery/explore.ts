/*
 * Shows the catalogue of titles with type tabs, filters and a choice of orders. Opening the page
 * draws its frame and opens its filters before the first request; a reload keeps both and asks
 * again. `filtered` and `titles` tie the loader, the further pages and the return to the page to
 * the same filters and list.
 */
import { action } from "../app/actions/action";
import { addToScope } from "../app/actions/scope";
import { mirvela } from "../app/mirvela";
import type { PageScript } from "../app/types";
import { applyWith } from "../filters/lists/applyWith";
import { type FilteredPage, openFilters, titleCatalogues } from "../filters/lists/filteredPage";
import { openOrderSheet, titleOrders } from "../filters/lists/orderSheet";
import { loadTitles, returnToTitles, type TitleList, type TitlesLoader, titlesLoader } from "../filters/lists/titleList";
import { typeTabs } from "../filters/lists/typeTabs";
import { notePageUse } from "../shell/entry/pageUse";
import { actions } from "../ui/actions";
import "./explore.css";
import template from "./explore.page.hbs";

const apply = applyWith("loadApiExplore");

const orders = titleOrders(
  "more_popular",
  "less_popular",
  "best_rating_reliable",
  "bad_rating_reliable",
  "newer",
  "oldest",
  "rand",
);

/**
 * The action goes by name, so it can stand before the function; the name has to match the key in
 * `operations`.
 */
const titles: TitleList = { name: "explore", version: "v2", more: action("loadMoreExplore") };

/**
 * The default order is also one of `orders`, so the sheet can show it.
 */
const filtered: FilteredPage = {
  panel: "explore_filters",
  defaults: { order: "more_popular" },
  ignored: ["fichaType", "order"],
  catalogues: titleCatalogues,
};

/** The catalogue of all titles. */
export default {
  template,

  load(chosen, reload = false) {
    if (!reload) {
      const markup = mirvela.template("explore", { tabs: typeTabs(apply) }, false);
      mirvela.content("explore", markup)?.classList.add("fichasScroll");
      openFilters(filtered, chosen);
      notePageUse("explore", "Explorar", "explore");
    }
    // Asked for on a reload too, once the filters are open. `loadApiExplore` is a constant
    // declared further down, which works because `load` runs after the module has been evaluated.
    loadApiExplore({}, false, true);
    mirvela.scrollEvents();
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack: (info) => returnToTitles(info, filtered),
} satisfies PageScript<"explore">;

const loadApiExplore: TitlesLoader = titlesLoader(filtered, titles);
/**
 * The `true` asks for more of the same list, not for a new one.
 */
const loadMoreExplore = (): void => loadTitles(titles, true);
const exploreFichaOrder = (): void => openOrderSheet("Orden de las fichas", orders, apply);
const exploreFichaFilter = (): void => mirvela.rightMenu(true, apply);

const operations = { loadApiExplore, loadMoreExplore, exploreFichaOrder, exploreFichaFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../app/actions/scope" {
  interface Scope extends Own {}
}
