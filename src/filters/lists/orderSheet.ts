/*
 * Builds the action sheet from which the user picks the order of the current page's list. A page
 * names its usual orders by key through `titleOrders` and passes them to `openOrderSheet` with the
 * action that loads its list. Orders that the service offers go through `rightOrders` and stand
 * above the usual ones. A row runs two steps: it sets the field `order` through
 * `filters.setValue`, then runs the page's action, so the choice stands in `toApplyFilters` before
 * the list is asked for.
 */
import { type Action, action, steps } from "../../app/actions/action";
import { listOf, recordOf, toText } from "../../app/api/door";
import { html } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import type { IconName } from "../../ui/styles/icons";
import { editedFilters } from "../engine/editedFilters";
import { isSame } from "../engine/filterRecord";
import { filters } from "../filters";

/** A way to order a list. */
export interface Order {
  key: string | number;
  text: string;
  icon: IconName;
  disabled?: boolean;
}

/** An order that the service offers beside the usual ones. */
export interface ServerOrder {
  id: string | number;
  name: string;
}

export const rightOrders = listOf(recordOf<ServerOrder>({ name: toText }));

/**
 * The keys are the values that `order` takes. `satisfies` checks the shape but keeps the literal
 * keys, so `titleOrders` accepts no others. Some entries share text and icon, such as
 * `best_rating` and `best_rating_reliable`: on one sheet their rows would look alike.
 */
const ordersOfTitles = {
  az: ["Alfabéticamente a-z", "text_increase"],
  za: ["Alfabéticamente z-a", "text_decrease"],
  more_popular: ["Más populares", "trending_up"],
  less_popular: ["Menos populares", "trending_down"],
  best_rating: ["Mejor valoradas", "star"],
  bad_rating: ["Peor valoradas", "star_half"],
  best_rating_reliable: ["Mejor valoradas", "star"],
  bad_rating_reliable: ["Peor valoradas", "star_half"],
  newer: ["Más nuevas", "arrow_upward"],
  oldest: ["Más antiguas", "arrow_downward"],
  best_user_rating: ["Mis mejor valoradas", "star"],
  bad_user_rating: ["Mis peor valoradas", "star_half"],
  last_added: ["Últimas añadidas", "last_page"],
  first_added: ["Primeras añadidas", "first_page"],
  last_update: ["Novedades", "more_time"],
  about_to_expire: ["A punto de expirar", "logout"],
  rand: ["Aleatorio", "shuffle"],
  real_rand: ["Aleatorio", "shuffle"],
} satisfies Record<string, [text: string, icon: IconName]>;

/** Those of the orders of titles that a page offers, in the order of its sheet. */
export const titleOrders = (...keys: (keyof typeof ordersOfTitles)[]): Order[] =>
  keys.map((key) => ({ key, text: ordersOfTitles[key][0], icon: ordersOfTitles[key][1] }));

/** Lets the user choose the order of the current page's list; `apply` asks for the list anew. */
export function openOrderSheet(title: string, orders: Order[], apply: Action, ofServer: ServerOrder[] = []): void {
  // Read once, before the rows are built: it decides which of them is marked as active.
  const chosen = editedFilters().order;
  const row = ({ key, text, icon, disabled }: Order) => ({
    text: html`${text}`,
    materialIcon: icon,
    disabled,
    active: isSame(key, chosen),
    function: steps(action("filters.setValue", "order", key), apply),
  });
  // The service's `id` takes the place of `key`, so both kinds of order share one row builder. Two
  // such orders and three usual ones make six entries, counting the separator; without any from
  // the service the separator is left out too.
  const first = ofServer.map(({ id, name }) => row({ key: id, text: name, icon: "short_text" }));
  actions.actionSheet({
    title,
    icon: "sort",
    hideOnclick: true,
    button: !filters.isDefaultValue("order") && {
      icon: "remove_circle",
      label: "Quitar el orden elegido",
      filled: true,
      function: steps(action("filters.resetFilter", "order"), apply),
    },
    sheets: [...first, ...(first.length ? [{ separator: true }] : []), ...orders.map(row)],
  });
}
