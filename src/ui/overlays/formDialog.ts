import { action } from "../../app/actions/action";
import type { Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import type { DialogButton } from "./dialog";

export const cancel: DialogButton = { text: "Cancelar", function: action("actions.closeDialog") };

/** An element of the open dialog; one that is fading out has none. */
export const inDialog = <Found extends HTMLElement = HTMLElement>(selector: string): Found | null =>
  document.querySelector<Found>(`.dialogs > .dialog:not(.hide) ${selector}`);

/** Gives a field the focus, to write on after what it holds. */
export function writeOn(field: HTMLInputElement | HTMLTextAreaElement | null): void {
  field?.focus();
  field?.setSelectionRange(field.value.length, field.value.length);
}

/** Opens a dialog with fields, as wide as the window lets it be; `height` is what it is expected to need. */
export function formDialog(header: Markup, text: Markup, height: number, buttons: DialogButton[]): void {
  actions.dialog({ header, text, buttons, width: Math.min(innerWidth - 40, 400), ...actions.dialogHeight(height) });
  actions.formEvents();
}
