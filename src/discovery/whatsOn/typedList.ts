import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { type FilteredPage, openFilters } from "../../filters/lists/filteredPage";
import { typeTabs } from "../../filters/lists/typeTabs";
import { actions } from "../../ui/actions";
import "./typedList.css";

/** Draws the current page's template, with the tabs of the types of title among its values, and gives the page its filters. */
export function openTypedList(filtered: FilteredPage, apply: Action, { asLists = false, values = {} } = {}): void {
  const name = mirvela.currentPageData.page as string;
  const markup = mirvela.template(name, { ...values, tabs: typeTabs(apply, { asLists }) }, false);
  mirvela.content(name, markup)?.classList.add("fichasScroll");
  openFilters(filtered);
  mirvela.scrollEvents();
  actions.tabEvents();
  actions.tabPosition();
}
