/*
 * Lets the user reorder the sections of his titles. `load` draws the stored order as sortable
 * groups, one for each kind; `settingsMyFichasOrder` reads the rows back from the page, so the
 * document itself holds the order between the two.
 */
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { writeSubtitle } from "../../shell/settingsSubtitle";
import { actions } from "../../ui/actions";
import "../../ui/reorder/sortList";
import { completeOrder, kindNames, kinds, sectionOrderSummary, storedSectionOrder } from "./sectionOrder";
import template from "./settings_my_fichas_order.page.hbs";

const page = "settings_my_fichas_order";

export default {
  template,

  load() {
    const order = storedSectionOrder();
    const groups = kinds.map((kind) => ({ kind, name: kindNames[kind], sections: order[kind] }));
    mirvela.content(page, mirvela.template(page, { groups }, false));
    actions.listEvents();
  },
} satisfies PageScript<typeof page>;

/** Keeps the order that the page shows. The screens of titles behind it look at it when the user returns. */
function settingsMyFichasOrder(): void {
  // On another page there are no such rows: every group would read as empty, and the default order
  // would be stored over the user's own.
  if (mirvela.currentPageData.page !== page) return;
  const shown = (kind: string) =>
    Array.from(document.querySelectorAll(`.mainPage .listSortable--${kind} [key]`), (row) => ({ key: row.getAttribute("key") }));
  // Only the keys are read from the rows; `completeOrder` supplies the names and adds any section
  // that the page doesn't show.
  const order = completeOrder(Object.fromEntries(kinds.map((kind) => [kind, shown(kind)])));
  mirvela.setData("myFichasOrder", order);
  writeSubtitle("myFichasOrder", sectionOrderSummary(order));
}

const operations = { settingsMyFichasOrder };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
