/*
 * Opens a dialog that asks before something is deleted. Header and text are escaped here, and the
 * delete button runs the cancel function before the removal.
 */
import { type Action, steps } from "../../app/actions/action";
import { escape } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { cancel } from "../../ui/overlays/formDialog";

export function confirmDeletion(header: string, text: string, height: number, remove: Action): void {
  actions.dialog({
    header: escape(header),
    text: escape(text),
    height,
    buttons: [cancel, { text: "Borrar", function: steps(cancel.function, remove) }],
  });
}
