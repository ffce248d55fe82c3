/*
 * Holds what the reports of titles and trailers share: opening the form, reading its message and
 * telling how it went. The action given to `openReport` serves both as the button's function and
 * as the key of a kept message, so a sender must build the same one each time.
 */
import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { longHeader } from "../../ui/overlays/dialog";
import { cancel, formDialog, inDialog } from "../../ui/overlays/formDialog";
import { keptForm } from "../../ui/overlays/keptForms";
import { tell } from "../../ui/overlays/tell";
import "./reportDialog.css";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** The message of a report that the service didn't take is there again: senders keep it by the same action. */
export function openReport(form: "report_ficha" | "report_trailer", header: string, height: number, send: Action): void {
  const body = mirvela.component(form, { message: keptForm(send), attributes: { maxlength: 1024 } }, false);
  formDialog(longHeader(header), body, height, [cancel, { text: "Reportar", function: send }]);
}

/**
 * Reads from the open dialog, so senders call it before closing; without a form it gives an empty
 * text.
 */
export const writtenMessage = (): string => inDialog<HTMLTextAreaElement>(".reportForm textarea")?.value ?? "";

export const tellOfReport = (key: string, text: string): void => tell(key, html`${text}`, 8, { bottom: true });

export const thanks = "Su reporte ha sido enviado, recibirá una notificación cuando se haya solucionado.";
