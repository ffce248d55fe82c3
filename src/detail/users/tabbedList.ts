/** What the screens of a title's users and of its lists have in common. */
import { mirvela } from "../../app/mirvela";
import { registerComponents, type Template } from "../../app/templates/templates";
import type { PageScript } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { applyFilters, type FilteredPage, openFilters, showPanel } from "../../filters/lists/filteredPage";
import { actions } from "../../ui/actions";
import "./titleUsers.css";

registerComponents(import.meta.glob(["./ficha_lists_filters.hbs", "./ficha_tabbed_list.hbs"], { eager: true }));

interface TabbedList {
  page: "ficha_users" | "ficha_lists";
  template: Template;
  usualOrder: string | number;
  /** The filters that a tab stands for. */
  filtersOf(section: string): FilterChanges;
  /** For the component `tab_bar`. */
  tabsOf(filters: FilterChanges): object[];
  load(): void;
}

/** The page's script, and `ask`, which asks for the list anew when the values change what it is filtered by. */
export function tabbedList(list: TabbedList) {
  const { page, template, usualOrder, load } = list;
  const filtered: FilteredPage = {
    panel: "ficha_lists_filters",
    defaults: { order: usualOrder },
    ignored: ["section", "order"],
    catalogues: [],
  };

  function ask(values: FilterChanges = {}, scrollToTop = true, force = false): void {
    if (!applyFilters(filtered, values) && !force) return;
    if (scrollToTop) mirvela.scrollToTop(true);
    load();
  }

  const script: PageScript<typeof page> = {
    template,
    load(opening, reload = false) {
      if (!reload) {
        const { fichaId, onlyFriends = false, section } = opening;
        openFilters(filtered, { fichaId, onlyFriends, ...list.filtersOf(section || "") });
        // A page that is filled anew has kept its filters, and shows their tab.
        const tabs = list.tabsOf(mirvela.currentPageData.data.currentFilters!);
        mirvela.content(page, mirvela.template(page, { tabs }, false));
      }
      ask({}, false, true);
      mirvela.scrollEvents();
      actions.tabEvents();
      actions.tabPosition();
    },
    goBack({ windowSizeChanged }) {
      if (windowSizeChanged) actions.tabPosition();
      showPanel(filtered);
    },
  };
  return { script, ask };
}
