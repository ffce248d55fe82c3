import { type Action, action, steps } from "../../app/actions/action";
import { escape } from "../../app/templates/markup";
import { actions } from "../../ui/actions";

export function confirmDeletion(header: string, text: string, height: number, remove: Action): void {
  const close = action("actions.closeDialog");
  actions.dialog({
    header: escape(header),
    text: escape(text),
    height,
    buttons: [
      { text: "Cancelar", function: close },
      { text: "Borrar", function: steps(close, remove) },
    ],
  });
}
