import { type Action, action, steps } from "../app/action";
import type { Markup } from "../app/markup";
import { mirvela } from "../app/mirvela";
import { actions } from "./actions";
import "./dialog.css";
import { type DialogHeight, fitDialog, fullDialog, scrollArea } from "./dialogHeight";
import { focusOverlay, leaveOverlay } from "./overlayFocus";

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

const members = {
  dialogActived: false,
  currentDialog: false as DialogOptions | false,

  /** Opens a dialog in place of the one that is open, if any. */
  dialog(options: DialogOptions): void {
    actions.dialogActived = true;
    actions.currentDialog = options;
    const height = fullDialog(options, !!options.buttons);
    const width = options.width || 280;
    const host = document.querySelector(".dialogs")!;
    host.innerHTML = mirvela.component(
      "dialog",
      {
        ...options,
        width,
        marginLeft: -width / 2,
        marginTop: marginTop(height),
        scrollHeight: options.scroll && scrollArea(height, options),
      },
      false,
    );
    mirvela.darkenApp(true, steps(action("actions.closeDialog"), options.onClose));
    focusOverlay(host.firstElementChild as HTMLElement);
  },

  closeDialog(): void {
    const dialog = document.querySelector<HTMLElement>(".dialogs > .dialog");
    if (dialog) {
      leaveOverlay(dialog);
      dialog.classList.add("hide");
      setTimeout(() => dialog.remove(), 150);
    }
    if (!actions.actionSheetActived) mirvela.darkenApp(false);
    actions.dialogActived = false;
  },

  /** Caps the estimated height of a dialog to the screen; what it answers goes into the dialog's options. */
  dialogHeight(height: number, newHeight = false): DialogHeight {
    return { ...fitDialog(height, innerHeight, mirvela.statusBarHeight || 0), newHeight };
  },

  /** Resizes the open dialog, whose form has grown or shrunk. */
  dialogUpdateHeight(record: DialogHeight): void {
    const dialog = document.querySelector<HTMLElement>(".dialogs > .dialog:not(.hide)");
    if (!dialog || !actions.currentDialog) return;
    const height = fullDialog(record, !!actions.currentDialog.buttons);
    const text = dialog.querySelector<HTMLElement>(".dialogText");
    dialog.classList.toggle("scrolls", !!record.scroll);
    text?.classList.toggle("dialogScroll", !!record.scroll);
    if (text) text.style.height = record.scroll ? `${scrollArea(height, actions.currentDialog)}px` : "";
    dialog.style.marginTop = marginTop(height);
  },
};

/** Centres a dialog of the given height between the status bar and the keyboard or the banner. */
function marginTop(height: number | undefined): string {
  const half = height ? height / 2 - (mirvela.statusBarHeight || 0) / 2 : 60;
  return `calc(${-half}px - var(--sa-banner-keyboard) / 2)`;
}

export type Dialogs = typeof members;
Object.assign(actions, members);
