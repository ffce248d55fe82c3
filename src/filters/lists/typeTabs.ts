import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { chooseNoTab } from "../../ui/tabs/tabs";
import { listOf } from "../engine/filterRecord";
import "./typeTabs.css";

const types = [
  { tab: "all", name: "Todo", value: [] },
  { tab: "series", name: "Series", value: 1 },
  { tab: "movie", name: "Películas", value: 2 },
  { tab: "documentary", name: "Documentales", value: 3 },
];

/**
 * The tabs that choose the type of title, for the component `type_tabs`; `apply` asks for the list anew. Some endpoints take
 * even one type as a list.
 */
export const typeTabs = (apply: Action, { asLists = false } = {}) =>
  types.map(({ tab, name, value }) => ({
    tab,
    name,
    class: `tab--fichaType-${tab}`,
    active: tab === "all",
    onclick: steps(action("filters.setValue", "fichaType", asLists ? listOf(value) : value), apply),
  }));

/** Chips of the panel and links to a page choose the type too: the tabs then show it. No tab stands for several types. */
export function showType(): void {
  const chosen = listOf(mirvela.currentPageData.data.currentFilters?.fichaType);
  const type = types.find(({ value }) => String(value) === String(chosen));
  const tab = document.querySelector<HTMLElement>(`.mainPage .tab--fichaType-${type?.tab ?? "all"}`);
  if (!tab) return;
  if (!type) chooseNoTab(tab);
  else if (!tab.classList.contains("active")) actions.tabClick(tab);
}
