/*
 * Asks for a group's name in two steps: `askGroupName` opens the dialog with the caller's own
 * button, and what that button starts calls `takeGroupName` for the answer.
 */
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import type { DialogButton } from "../../ui/overlays/dialog";
import { cancel, inDialog, writeOn } from "../../ui/overlays/formDialog";
import { objectTo } from "../../ui/overlays/tell";

registerComponents(import.meta.glob("./chat_new_group.hbs", { eager: true }));

const nameField = () => inDialog<HTMLInputElement>(".chatsNewGroup");

export function askGroupName(header: Markup, confirm: DialogButton, name = ""): void {
  actions.dialog({
    header,
    text: mirvela.component("chat_new_group", { name, attributes: { class: "chatsNewGroup", maxlength: 255 } }, false),
    height: 196,
    buttons: [cancel, confirm],
  });
  actions.formEvents();
  writeOn(nameField());
}

/** Closes the dialog and answers the name as it was typed; an empty one gets the complaint, and the dialog stays. */
export function takeGroupName(complaint: Markup): string | undefined {
  // Read before the dialog is closed. A name of spaces alone counts as empty, though the spaces
  // around a real name are kept.
  const name = nameField()?.value;
  if (name?.trim()) {
    actions.closeDialog();
    return name;
  }
  // Where there is no field the name is undefined, and nobody is told to fill it in.
  if (name !== undefined) objectTo("errorNewGroup", complaint, 8);
}
