import { action } from "../app/actions/action";
import { addToScope } from "../app/actions/scope";
import { mirvela } from "../app/mirvela";
import type { PageScript } from "../app/types";
import type { FilterChanges } from "../filters/engine/filterRecord";
import { applyWith } from "../filters/lists/applyWith";
import { applyFilters, type FilteredPage, openFilters, showPanel } from "../filters/lists/filteredPage";
import { type Order, openOrderSheet } from "../filters/lists/orderSheet";
import { loadTitles, type TitleList } from "../filters/lists/titleList";
import { showType, typeTabs } from "../filters/lists/typeTabs";
import type { ShortcutAction } from "../shell/entry/shortcutRules";
import { fichasJs } from "../titles/fichasJs";
import { actions } from "../ui/actions";
import "./explore.css";
import template from "./explore.page.hbs";

const apply = applyWith("loadApiExplore");

const orders: Order[] = [
  { key: "more_popular", text: "Más populares", icon: "trending_up" },
  { key: "less_popular", text: "Menos populares", icon: "trending_down" },
  { key: "best_rating_reliable", text: "Mejor valoradas", icon: "star" },
  { key: "bad_rating_reliable", text: "Peor valoradas", icon: "star_half" },
  { key: "newer", text: "Más nuevas", icon: "arrow_upward" },
  { key: "oldest", text: "Más antiguas", icon: "arrow_downward" },
  { key: "rand", text: "Aleatorio", icon: "shuffle" },
];

const titles: TitleList = { name: "explore", version: "v2", more: action("loadMoreExplore") };

const filtered: FilteredPage = {
  panel: "explore_filters",
  defaults: { order: "more_popular" },
  ignored: ["fichaType", "order"],
  catalogues: ["vod_sites", "genres", "countries", "year_range"],
};

const use: ShortcutAction = {
  id: "explore",
  category: "pages",
  title: "Explorar",
  icon: "explore",
  action: action("mirvela.loadPage", "explore"),
};

/** The catalogue of all titles. */
export default {
  template,

  load(chosen, reload = false) {
    if (!reload) {
      const markup = mirvela.template("explore", { tabs: typeTabs(apply) }, false);
      mirvela.content("explore", markup)?.classList.add("fichasScroll");
      openFilters(filtered, chosen);
      mirvela.shortcutAction(use);
    }
    loadApiExplore({}, false, true);
    mirvela.scrollEvents();
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack({ windowSizeChanged, fichasLoadedInAnotherIndex }) {
    if (windowSizeChanged || fichasLoadedInAnotherIndex) {
      fichasJs.fichasResize();
      fichasJs.fichasIsVisible();
      actions.tabPosition();
    }
    showPanel(filtered);
  },
} satisfies PageScript<"explore">;

/** Asks for the titles anew when the values change what the list is filtered by. */
function loadApiExplore(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  if (!applyFilters(filtered, values) && !force) return;
  if (scrollToTop) mirvela.scrollToTop(true);
  showType();
  loadTitles(titles);
}

const loadMoreExplore = (): void => loadTitles(titles, true);
const exploreFichaOrder = (): void => openOrderSheet("Orden de las fichas", orders, apply);
const exploreFichaFilter = (): void => mirvela.rightMenu(true, apply);

const operations = { loadApiExplore, loadMoreExplore, exploreFichaOrder, exploreFichaFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../app/actions/scope" {
  interface Scope extends Own {}
}
