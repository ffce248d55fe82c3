/** What the more button of a list's page leads to. */
import { type Action, action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { leavePage } from "../../app/pages/leavePage";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { keepForm } from "../../ui/overlays/keptForms";
import type { IconName } from "../../ui/styles/icons";
import { openListForm, reloadListsScreen, takeListForm } from "./listForm";
import { cachedList, pagesOfList, showList } from "./listHeader";

/** Its rows wait for the answer: an edit that started without it would wipe the description and make the list public. */
function listMenu(): void {
  const { list } = pageData("list")!;
  const { id, created } = mirvela.currentPageData.parameters || {};
  const userId = mirvela.user?.id ?? 0;
  const row = (text: string, materialIcon: IconName, tap: Action) => ({
    text: html`${text}`,
    materialIcon,
    function: list && tap,
    disabled: !list,
  });
  // A page whose parameters carry a truthy `created` counts as the user's own even while the cache
  // doesn't hold the list. Otherwise the cached `by.id` decides, so the owner's rows can appear,
  // still disabled, before the page's own record has come. Without a user the id is 0, and the
  // first test keeps 0 from passing as an owner.
  const isOwner = userId > 0 && (created || cachedList(Number(id))?.by.id === userId);
  const rows = isOwner
    ? [
        row("Editar colaboradores", "people", action("listCollaborators", true)),
        row("Editar lista", "edit", action("listEdit")),
        row("Eliminar lista", "delete", action("listDelete")),
      ]
    : [row("Colaboradores", "people", action("listCollaborators"))];
  // While `list` is missing, this row is left out rather than disabled, because membership can't
  // be told yet.
  if (!isOwner && list?.collaborators.some((member) => member.id === userId)) {
    rows.push(row("Dejar de colaborar", "exit_to_app", action("listCollaboratorsRemove", userId, false, true)));
  }
  actions.dropdownMenu(".mainPage .headerButtonMore", rows, false, true);
}

/**
 * Runs twice for one edit: unconfirmed it opens the form, and the action given to that form calls
 * it again with true to read the fields and send them.
 */
function listEdit(confirmed = false): void {
  const list = pageData("list")?.list;
  if (!list) return;
  const form = `list ${list.id}`;
  if (!confirmed) {
    const { name, description, config } = list;
    // The two zeros are only defaults. `config` is spread after them, so a list whose config has
    // `private: 1` opens the form with 1.
    openListForm("Editar", form, { name, description, notifications: 0, private: 0, ...config }, action("listEdit", true));
    return;
  }
  const fields = takeListForm("errorEditList", "No puede dejar la lista sin nombre.");
  if (!fields) return;
  const { name, description, ...config } = fields;
  // `showList` takes the name from the cache but the description from the page's record, so both
  // must be written before it runs.
  const showAgain = () => {
    actions.setListsData([{ id: list.id, name }]);
    for (const shown of pagesOfList(list.id)) {
      Object.assign(shown.list, { name, description, config });
      showList(shown.index, list.id);
    }
  };
  // The edit is on screen before the request goes out, so the user doesn't wait for the answer.
  showAgain();
  // The titles have moved with the description's end.
  fichasJs.fichasIsVisible();
  ask({
    name: "edit_list",
    version: "v1",
    vars: {
      type: "set",
      method: "POST",
      getVars: { listId: list.id },
      subject: `edit list ${list.id}`,
      changes: [`list ${list.id}`],
      showAgain,
    },
    params: fields,
    bar: true,
    done: keepForm(form, fields),
  });
}

/**
 * Unlike an edit, a deletion changes nothing on screen until its answer has come.
 */
function listDelete(confirmed = false): void {
  const { index } = mirvela.currentPageData;
  const listId = pageData("list")?.list?.id;
  if (!listId) return;
  if (!confirmed) {
    askToConfirm({
      header: "Eliminar lista",
      text: "¿Seguro que quiere eliminar la lista?",
      verb: "Eliminar",
      confirmed: action("listDelete", true),
    });
    return;
  }
  ask({
    name: "delete_list",
    version: "v1",
    vars: { type: "set", changes: ["list"] },
    params: { listId },
    bar: true,
    // `index` was read before the request, so the list's own page is the one to leave even if the
    // user has moved on since.
    done() {
      delete actions.listsData[listId];
      for (const card of document.querySelectorAll(`.list--${listId}`)) card.remove();
      leavePage(index);
      reloadListsScreen();
    },
  });
}

const operations = { listMenu, listEdit, listDelete };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
