/** The dialogs about who keeps the list in front together with its owner. */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { leavePage } from "../../app/pages/leavePage";
import { pageData } from "../../app/pages/pageData";
import { html, type Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import type { UserRef } from "../../community/records";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { cancel, inDialog } from "../../ui/overlays/formDialog";
import { objectTo, tell } from "../../ui/overlays/tell";
import type { PermissionFields } from "../endpoints";
import { changeMyLists } from "../lists/listCards";
import { memberRows, membersDialog, wideDialog } from "../membersDialog";
import type { Permissions } from "../records";
import { valueInDialog } from "./listForm";
import { pagesOfList } from "./listHeader";

/**
 * The order is that of `Permissions`: add, remove own, remove all. `form` sets the switches by
 * position and `chosenPermissions` reads them back by position, so moving an entry would swap the
 * rights.
 */
const switches = [
  { name: "listCollaborator--add", label: "Añadir fichas a la lista" },
  { name: "listCollaborator--remove", label: "Borrar fichas añadidas por el propio usuario" },
  { name: "listCollaborator--removeAll", label: "Borrar cualquier ficha" },
];

const form = (permissions: Permissions, above: { users: UserRef[] } | { member: Markup }): Markup =>
  mirvela.component(
    "list_collaborators",
    { ...above, switches: switches.map((each, i) => ({ ...each, active: permissions[i] })) },
    false,
  );

/**
 * Reads the open dialog, so it has to run before the dialog closes. A switch that isn't found
 * gives "" and thus 0, which would look like a right refused.
 */
const chosenPermissions = () => switches.map(({ name }) => Number(valueInDialog(name))) as Permissions;

function permissionFields(): PermissionFields {
  const [add, remove, removeAll] = chosenPermissions();
  return { add, remove, removeAll };
}

/** Shows what has changed of a list, as soon as it is in front; its order, its filters and its place stay. */
export function refreshList(index: PageIndex): void {
  // Marked before the check below: if another page is in front, nothing is asked now, and the
  // list's `goBack` finds the mark and reloads. The mark also lets the answer keep the titles
  // unfolded.
  mirvela.changePageData(index, ["isStale"], true);
  if (index !== mirvela.currentPageData.index) return;
  mirvela.linearLoading(true);
  // No new filter values, no scroll to the top, and forced.
  mirvela.globalEval(action("getApiList", {}, false, true));
}

function listCollaborators(editable = false): void {
  const data = pageData("list");
  if (!data?.list) return;
  // Each opening of this dialog starts a new invitation, dropping members picked earlier. The
  // usual rights are 1, 1, 0: he may add titles and remove his own, but not those of others.
  data.invitation = { users: [], permissions: [1, 1, 0], isPicking: false };
  const rows = data.list.collaborators.map((member) => ({
    ...member,
    button: editable
      ? { icon: "edit" as const, label: "Editar a", onclick: action("listCollaboratorsEdit", member.id) }
      : undefined,
  }));
  const invite = editable ? [{ text: "Añadir colaboradores", function: action("listCollaboratorsAdd") }] : [];
  membersDialog("Colaboradores de la lista", rows, "Esta lista no tiene colaboradores", ...invite);
}

/**
 * Draws the dialog from the invitation kept in the page data, or, once confirmed, sends it.
 * Because the members and the rights are kept there, the dialog can be drawn again after each pick
 * or when the user comes back from the picker.
 */
export function listCollaboratorsAdd(confirmed = false): void {
  const { index } = mirvela.currentPageData;
  const { list, invitation } = pageData("list") ?? {};
  if (!list || !invitation) return;
  const { users, permissions } = invitation;
  if (!confirmed) {
    // The dialog is here again, so a later return to the page must not open it once more.
    invitation.isPicking = false;
    const add = { text: "Añadir", function: action("listCollaboratorsAdd", true) };
    wideDialog("Añadir colaboradores a la lista", form(permissions, { users }), 390, [cancel, add]);
  } else if (users.length) {
    ask({
      name: "add_collaborators_to_list",
      version: "v1",
      vars: {
        type: "set",
        method: "POST",
        getVars: { listId: list.id, ...permissionFields() },
        changes: [`list ${list.id}`],
      },
      params: { users: users.map(({ id }) => id) },
      bar: true,
      done: () => refreshList(index),
    });
    // Only after `ask`, whose `getVars` have read the switches from this dialog by then.
    actions.closeDialog();
  } else {
    // The dialog stays open, so the user can still pick somebody.
    objectTo("errorAddCollaborators", html`Debe de seleccionar al menos un usuario.`, 8, false);
  }
}

/** Without a member it opens the picker, which calls it again with the one that the user has chosen. */
function listAddCollaborator(user?: UserRef): void {
  const invitation = pageData("list")?.invitation;
  if (!invitation) return;
  if (!user) {
    // The switches exist only in the dialog, so their state is saved before the picker opens.
    // `isPicking` tells the list's `goBack` to bring the dialog back if the user returns without a
    // choice.
    Object.assign(invitation, { permissions: chosenPermissions(), isPicking: true });
    actions.loadSearchUser({ userFriends: true, onclick: "listAddCollaborator" });
    return;
  }
  // The id is made a number before it is compared, so "12" and 12 are one member, and picking him
  // twice adds him once.
  if (!invitation.users.some(({ id }) => id === Number(user.id))) invitation.users.push({ ...user, id: Number(user.id) });
  listCollaboratorsAdd();
}

/**
 * Takes the row out of the dialog instead of drawing it again, so switches that the user has moved
 * keep their state.
 */
function listCollaboratorRemoveUser(userId: number): void {
  const invitation = pageData("list")?.invitation;
  if (invitation) invitation.users = invitation.users.filter(({ id }) => id !== userId);
  inDialog(`.listCollaborator--${userId}`)?.remove();
}

/** A collaborator, on every page that shows the list. */
const shownMembers = (listId: number, userId: number) =>
  pagesOfList(listId).flatMap(({ list }) => list.collaborators.filter(({ id }) => id === userId));

/**
 * The first call shows the member's present rights, the confirmed one sends the new ones. The new
 * rights are shown before the service answers and taken back if it fails.
 */
function listCollaboratorsEdit(userId: number, confirmed = false): void {
  const { index } = mirvela.currentPageData;
  const list = pageData("list")?.list;
  const member = list?.collaborators.find(({ id }) => id === userId);
  if (!list || !member) return;
  if (!confirmed) {
    wideDialog("Editar permisos del colaborador", form(member.permissions, { member: memberRows([member]) }), 400, [
      { text: "Eliminar colaborador", function: action("listCollaboratorsRemove", userId) },
      { text: "Editar", function: action("listCollaboratorsEdit", userId, true) },
    ]);
    return;
  }
  // The next edit starts from these also when the list's reload is late, or fails.
  const before = member.permissions;
  // One array is shared by the pages that show this member; `failed` recognizes it by identity.
  const permissions = chosenPermissions();
  const showAgain = () => {
    for (const each of shownMembers(list.id, userId)) each.permissions = permissions;
  };
  showAgain();
  ask({
    name: "edit_collaborator_from_list",
    version: "v1",
    vars: { type: "set", subject: `collaborator ${list.id} ${userId}`, changes: [`list ${list.id}`], showAgain },
    params: { listId: list.id, userId, ...permissionFields() },
    bar: true,
    done: () => refreshList(index),
    // Puts the old rights back only where this edit's own array still stands. A later edit or a
    // reload has put another array there, and that one is newer than `before`.
    failed() {
      for (const each of shownMembers(list.id, userId)) if (each.permissions === permissions) each.permissions = before;
    },
  });
  actions.closeDialog();
}

/**
 * Serves the owner who removes somebody and the collaborator who leaves. `leaving` is handed on
 * through the confirmation, since the second call has no other way to tell the two apart.
 */
function listCollaboratorsRemove(userId: number, confirmed = false, leaving = false): void {
  const { index } = mirvela.currentPageData;
  const list = pageData("list")?.list;
  if (!list) return;
  if (!confirmed) {
    const remove = action("listCollaboratorsRemove", userId, true, leaving);
    if (leaving)
      askToConfirm({
        header: "Dejar de colaborar",
        text: "¿Seguro que quiere dejar de colaborar en esta lista?",
        verb: "Confirmar",
        confirmed: remove,
        height: 200,
      });
    else
      askToConfirm({
        header: "Eliminar colaborador",
        text: "¿Seguro que quiere eliminar este colaborador de la lista?",
        verb: "Eliminar",
        confirmed: remove,
      });
    return;
  }
  ask({
    name: "remove_collaborator_from_list",
    version: "v1",
    vars: { type: "set", changes: [`list ${list.id}`] },
    params: { listId: list.id, userId },
    bar: true,
    done() {
      // Updates the pages behind as well, which would otherwise go on showing him until their next
      // reload.
      for (const each of pagesOfList(list.id))
        each.list.collaborators = each.list.collaborators.filter(({ id }) => id !== userId);
      if (leaving) tell("removedCollaborators", html`Ha dejado de ser colaborador de la lista.`, 6);
      // A private list is closed to him from now on.
      if (leaving && list.config?.private && leavePage(index)) mirvela.reloadPage();
      else refreshList(index);
      // Only the one who leaves loses the list from his own lists; for the owner who removes
      // somebody it stays there.
      if (leaving) changeMyLists("userCollaborateLists", list.id, false);
    },
  });
}

const operations = {
  listCollaborators,
  listCollaboratorsAdd,
  listAddCollaborator,
  listCollaboratorRemoveUser,
  listCollaboratorsEdit,
  listCollaboratorsRemove,
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
