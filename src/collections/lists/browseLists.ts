/** What the screens share that browse all lists by section and order, such as those that hold one title. */
import { type Action, action, steps } from "../../app/actions/action";
import { required } from "../../app/api/door";
import { loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { html } from "../../app/templates/markup";
import { sentFilters } from "../../filters/lists/filteredPage";
import { type Order, openOrderSheet } from "../../filters/lists/orderSheet";
import { listCards } from "./listCards";

export const usualListOrder = 7;

const orders: Order[] = [
  { key: 1, text: "Más seguidas", icon: "groups" },
  { key: 2, text: "Con más fichas", icon: "view_module" },
  { key: 4, text: "Más nuevas", icon: "arrow_upward" },
  { key: 5, text: "Mejor valoradas", icon: "star" },
  { key: 6, text: "Más activas", icon: "update" },
  { key: 7, text: "Más populares", icon: "trending_up" },
  { key: 8, text: "Tendencia", icon: "keyboard_double_arrow_up" },
  { key: 3, text: "Aleatorias", icon: "shuffle" },
];

export const openListOrders = (apply: Action): void => openOrderSheet("Orden de las listas", orders, apply);

const sections = { onlyFriends: "Amigos", following: "Siguiendo", myLists: "Tus listas", collaborating: "Colaborando" };

/** The filters of "Todo": a page's records start with them. */
export const noSection = Object.fromEntries(Object.keys(sections).map((key) => [key, false]));

/** The tabs for the component `tab_bar`; `apply` asks for the lists anew. */
export function sectionTabs(apply: Action, shown: string | false = false) {
  return Object.entries({ all: "Todo", ...sections }).map(([tab, name]) => ({
    tab,
    name,
    active: tab === (shown || "all"),
    requiresAccount: tab !== "all",
    function: steps(...Object.keys(sections).map((key) => action("filters.setValue", key, key === tab)), apply),
  }));
}

/** Asks for lists by the current page's filters, and draws them into its element of class `listsFichas`. */
export function loadLists(more = false): void {
  loadList(
    {
      name: "lists",
      version: "v1.1",
      params: { ...sentFilters(), limit: 40, more },
      vars: { allowAnonymous: true, brings: ["list"] },
      show({ result }, place) {
        const cards = listCards(required(result));
        const area = onPage(place.index, ".listsFichas");
        if (place.more) area?.insertAdjacentHTML("beforeend", cards);
        else if (area) area.innerHTML = cards || mirvela.emptyContent(html`No hay ningún resultado.`, 52);
      },
    },
    more,
  );
}
