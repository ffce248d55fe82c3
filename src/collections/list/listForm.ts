/** The dialog in which a list is made or edited. */
import "./listDialogs.css";
import { type Action, action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import { cancel, formDialog, inDialog, writeOn } from "../../ui/overlays/formDialog";
import { keepForm, keptForm } from "../../ui/overlays/keptForms";
import { objectTo, tell } from "../../ui/overlays/tell";
import type { ListFields } from "../endpoints";
import { nameFault } from "./listRules";

registerComponents(import.meta.glob("./lists_new.hbs", { eager: true }));

/**
 * Code with which the service refuses a new list once the limit is reached.
 */
const TOO_MANY_LISTS = 21;

const limits = { nameLimit: { maxlength: 255 }, descriptionLimit: { maxlength: 4096 } };

/** Opens with these fields, or with those that the service didn't take from the same form. */
export function openListForm(verb: string, key: string, usual: ListFields, send: Action): void {
  // The key ties a dialog to what was kept under it, so fields that failed to be sent come back
  // instead of the usual ones.
  const fields = keptForm<ListFields>(key) ?? usual;
  const form = mirvela.component("lists_new", { ...fields, ...limits }, false);
  formDialog(html`${verb} lista`, form, 436, [cancel, { text: verb, function: send }]);
  writeOn(inDialog<HTMLInputElement>("[name=name]"));
}

/**
 * Gives "" when the dialog or the field is absent, which `Number` turns into 0 for a switch.
 */
export const valueInDialog = (name: string): string => inDialog<HTMLInputElement>(`[name="${name}"]`)?.value ?? "";

/** Takes what the form holds and closes it; where the name won't do, it tells the user and stays. */
export function takeListForm(key: string, withoutName: string): ListFields | undefined {
  // Without the form there is nothing to take, and the caller stops as it does for a bad name.
  if (!inDialog(".listsNew")) return undefined;
  const fields = {
    name: valueInDialog("name"),
    description: valueInDialog("description"),
    notifications: Number(valueInDialog("listsNew--nots")),
    private: Number(valueInDialog("listsNew--private")),
  };
  const fault = nameFault(fields.name);
  if (fault === "missing") objectTo(key, html`${withoutName}`, 8, false);
  if (fault === "short") objectTo(key, html`El nombre de la lista tiene que tener como mínimo 3 caracteres.`, 8);
  // Returning before `closeDialog` leaves the form open with what the user has typed.
  if (fault) return undefined;
  actions.closeDialog();
  return fields;
}

/** Shows a list that has come or gone. */
export function reloadListsScreen(): void {
  if (mirvela.currentPageData.page === "lists") mirvela.reloadPage();
}

/** Makes a list that starts with these titles, and opens it. */
export function listsNew(fichasId: number[] = [], confirmed = false): void {
  // Comes first, so that neither the dialog nor the request is reached when an account is needed.
  if (mirvela.requiresAccount(true)) return;
  // The first call opens the form. Its button calls again with `confirmed`, and the titles travel
  // inside that action, as the form doesn't hold them.
  if (!confirmed) {
    const empty = { name: "", description: "", notifications: 1, private: 0 };
    openListForm("Crear", "new list", empty, action("listsNew", fichasId, true));
    return;
  }
  const fields = takeListForm("errorNewList", "No puede crear una lista sin nombre.");
  if (!fields) return;
  // The dialog is closed by now, so the fields are kept until the service has taken them. If the
  // request fails, `taken` isn't called and the next form under this key opens with them.
  const taken = keepForm("new list", fields);
  ask({
    name: "create_list",
    version: "v1",
    vars: { type: "set", method: "POST", changes: ["list"] },
    params: { ...fields, fichasId },
    bar: true,
    done({ result }) {
      // The kept form is dropped before the id is checked, since the service has accepted the
      // fields; otherwise the next new list would open with them.
      taken();
      const id = toNumber(required(result?.listId));
      reloadListsScreen();
      actions.loadList(id, true);
    },
    errors: {
      // The limit comes from the answer. The fields stay kept, so the user can try again after
      // deleting a list.
      [TOO_MANY_LISTS]({ result }) {
        const limit = toNumber((result as { limit?: number } | null)?.limit);
        tell("errorNewList", html`Ha alcanzado el límite de ${limit} listas creadas.`, 8, { bottom: true });
      },
    },
  });
}

const operations = { listsNew };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
