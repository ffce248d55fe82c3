/*
 * Shows the users of one title under tabs, in pages of rows. A tab first writes its section into
 * the edited filters and then runs `apply`; `fichaUsersApi` settles the order and hands the values
 * to the shared screen's `ask`, which goes on to `loadUsers` if the filters have changed.
 * `loadUsers` puts its rows into the page that the answer belongs to.
 */
import { action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { required } from "../../app/api/door";
import { loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { html } from "../../app/templates/markup";
import { editedFilters } from "../../filters/engine/editedFilters";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { filters } from "../../filters/filters";
import { applyWith } from "../../filters/lists/applyWith";
import { sentFilters } from "../../filters/lists/filteredPage";
import { openOrderSheet } from "../../filters/lists/orderSheet";
import { fichasJs } from "../../titles/fichasJs";
import template from "./ficha_users.page.hbs";
import { tabbedList } from "./tabbedList";
import { userRows } from "./userRows";
import { isOrderAllowed, userOrders, userSections, usualOrder } from "./userRules";

const apply = applyWith("fichaUsersApi");

const screen = tabbedList({
  page: "ficha_users",
  template,
  usualOrder,
  filtersOf: (section) => ({ section }),
  tabsOf: (chosen) =>
    userSections(fichasJs.isSerie(Number(chosen.fichaId))).map(({ section, name }) => ({
      tab: section || "all",
      name,
      active: section === chosen.section,
      onclick: steps(action("filters.setValue", "section", section), apply),
    })),
  load: () => loadUsers(),
});

/** Who has rated, marked or reviewed a title. */
export default screen.script;

function loadUsers(more = false): void {
  // Read once for both ends of the request: the title and section that went out with it also
  // decide how its rows are drawn.
  const asked = sentFilters();
  loadList(
    {
      name: "ficha_users",
      version: "v1",
      params: { ...asked, limit: 40, more },
      vars: { allowAnonymous: true },
      show({ result }, place) {
        const rows = userRows(required(result), Number(asked.fichaId), asked.section === "comment");
        // There may be no such area by the time the answer comes; then nothing is written.
        const area = onPage(place.index, ".fichaUsersFichas");
        // Further rows go below those already there. Just a first answer without rows brings the
        // message, since `userRows` trims its markup to an empty string that `||` can catch.
        if (place.more) area?.insertAdjacentHTML("beforeend", rows);
        else if (area) area.innerHTML = rows || mirvela.emptyContent(html`No hay ningún resultado.`, 52);
      },
    },
    more,
  );
}

/** An order that the chosen tab and filter don't have gives way to the usual one. */
function fichaUsersApi(values: FilterChanges = {}): void {
  // This has to come before `ask`, which takes the order from the edited filters. Going from
  // "rating" to "viewed" with `best_rating` and without `onlyFriends` finds that order disabled
  // and sets "newer".
  if (!isOrderAllowed(editedFilters())) filters.setValue("order", usualOrder);
  // The order stands last, so it wins over one in `values`.
  screen.ask({ ...values, order: editedFilters().order });
}

const fichaUsersApiMore = (): void => loadUsers(true);
const fichaUsersOrder = (): void => openOrderSheet("Orden de los usuarios", userOrders(sentFilters()), apply);
const fichaUsersFilter = (): void => mirvela.rightMenu(true, apply);

const operations = { fichaUsersApi, fichaUsersApiMore, fichaUsersOrder, fichaUsersFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
