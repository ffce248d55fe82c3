import { type Action, action, steps } from "../../app/actions/action";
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
}

/** Lets the user choose the order of the current page's list; `apply` asks for the list anew. */
export function openOrderSheet(title: string, orders: Order[], apply: Action): void {
  const chosen = editedFilters().order;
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
    sheets: orders.map(({ key, text, icon }) => ({
      text: html`${text}`,
      materialIcon: icon,
      active: isSame(key, chosen),
      function: steps(action("filters.setValue", "order", key), apply),
    })),
  });
}
