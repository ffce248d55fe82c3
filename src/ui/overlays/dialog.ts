import { type Action, action, steps } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import "./dialog.css";
import { type DialogHeight, fitDialog, fullDialog } from "./dialogHeight";
import { focusOverlay, leaveOverlay } from "./overlayFocus";
import { withdrawObjections } from "./snackbar";

export interface DialogButton {
  text: string;
  function: Action;
}

export interface DialogOptions extends DialogHeight {
  header?: Markup;
  text?: Markup;
  buttons?: DialogButton[];
  width?: number;
  buttonsInNewLine?: boolean;
  /** Runs after the dialog was closed by a tap outside it. */
  onClose?: Action;
}

/** A header that takes more than one line where it has to. */
export const longHeader = (text: string): Markup => html`<span class="longHeader">${text}</span>`;

export const closeButton: DialogButton = { text: "Cerrar", function: action("actions.closeDialog") };

declare module "../../app/pages/screens" {
  interface SharedData {
    /** The form that the user was filling in when another page covered this one. */
    coveredForm?: { dialog: HTMLElement; options: DialogOptions; field?: HTMLElement };
  }
}

const members = {
  dialogActived: false,
  currentDialog: false as DialogOptions | false,

  /** Opens a dialog in place of the one that is open, if any. */
  dialog(options: DialogOptions): void {
    const values = { ...options, width: options.width || 280, height: fullDialog(options, !!options.buttons) };
    const host = document.querySelector(".dialogs")!;
    host.innerHTML = mirvela.component("dialog", values, false);
    delete mirvela.currentPageData.data.coveredForm;
    opened(host.firstElementChild as HTMLElement, options);
  },

  closeDialog(): void {
    const dialog = document.querySelector<HTMLElement>(".dialogs > .dialog");
    if (dialog) {
      leaveOverlay(dialog);
      dialog.classList.add("hide");
      withdrawObjections();
      setTimeout(() => dialog.matches(".hide") && dialog.remove(), 150);
      // It may go with an enlarged rating bar, which had the whole screen.
      mirvela.statusBar("default");
    }
    if (!actions.actionSheetActived) mirvela.darkenApp(false);
    actions.dialogActived = false;
  },

  /** Closes the dialog because a page opens. One with a text field comes back, as it was left, when its page does. */
  coverDialog(): void {
    const dialog = openDialog();
    const fields = [...(dialog?.querySelectorAll<HTMLElement>(".input :is(input, textarea)") ?? [])];
    if (dialog && fields.length) {
      const field = fields.find((each) => each === document.activeElement) ?? fields[0];
      mirvela.currentPageData.data.coveredForm = { dialog, options: actions.currentDialog || {}, field };
    }
    actions.closeDialog();
  },

  uncoverDialog(): void {
    const { data } = mirvela.currentPageData;
    if (!data.coveredForm) return;
    const { dialog, options, field } = data.coveredForm;
    delete data.coveredForm;
    dialog.classList.remove("hide");
    document.querySelector(".dialogs")!.replaceChildren(dialog);
    opened(dialog, options);
    field?.focus();
  },

  /** Caps the estimated height of a dialog to the screen; what it answers goes into the dialog's options. */
  dialogHeight(height: number, newHeight = false): DialogHeight {
    return { ...fitDialog(height, innerHeight, mirvela.statusBarHeight || 0), newHeight };
  },

  /** Resizes the open dialog, whose form has grown or shrunk. */
  dialogUpdateHeight(record: DialogHeight): void {
    const dialog = openDialog();
    if (!dialog || !actions.currentDialog) return;
    const height = fullDialog(record, !!actions.currentDialog.buttons);
    dialog.classList.toggle("dialog--scrolls", !!record.scroll);
    dialog.style.setProperty("--height", height ? `${height}px` : "");
  },
};

export type Dialogs = typeof members;
Object.assign(actions, members);

const openDialog = () => document.querySelector<HTMLElement>(".dialogs > .dialog:not(.hide)");

function opened(dialog: HTMLElement, options: DialogOptions): void {
  actions.dialogActived = true;
  actions.currentDialog = options;
  mirvela.darkenApp(true, steps(action("actions.closeDialog"), options.onClose));
  focusOverlay(dialog);
}
