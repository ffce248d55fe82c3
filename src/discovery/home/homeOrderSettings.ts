/*
 * Lets the user drag the sections of home into an order and stores it. The rows on the screen hold
 * the new order, and `settingsHomeOrder` reads it back from them.
 */
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { combineDefault } from "../../app/values/values";
import { writeSubtitle } from "../../shell/settingsSubtitle";
import { actions } from "../../ui/actions";
import "../../ui/reorder/sortList";
import { defaultHomeOrder, homeOrder, homeOrderSummary } from "./homeOrder";
import template from "./settings_home_order.page.hbs";

/** The sections of the home screen, to be dragged into an order. */
export default {
  template,

  load() {
    mirvela.content("settings_home_order", mirvela.template("settings_home_order", { homeOrder: homeOrder() }, false));
    actions.listEvents();
  },
} satisfies PageScript<"settings_home_order">;

function settingsHomeOrder(): void {
  const rows = [...document.querySelectorAll(".mainPage.pageName--settings_home_order .listSort")];
  // With no rows on the screen, the stored order is left alone.
  if (!rows.length) return;
  const keys = rows.map((row) => ({ key: row.getAttribute("key") }));
  // The rows give just keys; the names come from the default sections.
  mirvela.setData("homeOrder", combineDefault(defaultHomeOrder, keys));
  // Has to follow `setData`, as the summary is made from the stored order.
  writeSubtitle("homeOrder", homeOrderSummary());
}

const operations = { settingsHomeOrder };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
