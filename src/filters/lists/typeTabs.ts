import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { listOf } from "../engine/filterRecord";
import "./typeTabs.css";

const types = [
  { tab: "all", name: "Todo", value: [] },
  { tab: "series", name: "Series", value: 1 },
  { tab: "movie", name: "Películas", value: 2 },
  { tab: "documentary", name: "Documentales", value: 3 },
];

/** The tabs that choose the type of title, for the component `type_tabs`; `apply` asks for the list anew. */
export const typeTabs = (apply: Action) =>
  types.map(({ tab, name, value }) => ({
    tab,
    name,
    class: `tab--fichaType-${tab}`,
    active: tab === "all",
    onclick: steps(action("filters.setValue", "fichaType", value), apply),
  }));

/** Chips of the panel and links to a page choose the type too: the tabs then show it. */
export function showType(): void {
  const chosen = listOf(mirvela.currentPageData.data.currentFilters?.fichaType);
  const type = types.find(({ value }) => chosen.length === 1 && value === Number(chosen[0])) ?? types[0]!;
  const tab = document.querySelector<HTMLElement>(`.mainPage .tab--fichaType-${type.tab}:not(.active)`);
  if (tab) actions.tabClick(tab);
}
