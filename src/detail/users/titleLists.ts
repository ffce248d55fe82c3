import { addToScope } from "../../app/actions/scope";
import { loadLists, noSection, openListOrders, sectionTabs, usualListOrder } from "../../collections/lists/browseLists";
import { showFilters } from "../../filters/engine/editedFilters";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { applyWith } from "../../filters/lists/applyWith";
import template from "./ficha_lists.page.hbs";
import { tabbedList } from "./tabbedList";

const apply = applyWith("fichaListsApi");

const screen = tabbedList({
  page: "ficha_lists",
  template,
  usualOrder: usualListOrder,
  filtersOf: (section) => ({ following: false, myLists: false, collaborating: false, ...(section && { [section]: true }) }),
  // A tab sets its field to true; the panel's switch, which narrows any tab, sets the same one to 1.
  tabsOf: (filters) =>
    sectionTabs(
      apply,
      Object.keys(noSection).find((key) => filters[key] === true),
    ),
  load: () => loadLists(),
});

/** The lists that hold a title. */
export default screen.script;

function fichaListsApi(values: FilterChanges = {}): void {
  // The tab "Amigos" and the panel's switch are one filter.
  showFilters(["onlyFriends"]);
  screen.ask(values);
}

const fichaListsApiMore = (): void => loadLists(true);
const fichaListsOrder = (): void => openListOrders(apply);

const operations = { fichaListsApi, fichaListsApiMore, fichaListsOrder };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
