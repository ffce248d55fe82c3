/*
 * Reports the shown member in two passes through one function: the first opens a dialog with a
 * text area, and the dialog's button calls it again with `true` to check and send the text. The
 * text is kept under a name with the member's id, so a draft for one member doesn't turn up in the
 * form for another.
 */
import { action } from "../../../app/actions/action";
import { sendForm } from "../../../app/api/sendForm";
import { mirvela } from "../../../app/mirvela";
import { pageData } from "../../../app/pages/pageData";
import { html } from "../../../app/templates/markup";
import { actions } from "../../../ui/actions";
import { cancel, formDialog, inDialog } from "../../../ui/overlays/formDialog";
import { keepForm, keptForm } from "../../../ui/overlays/keptForms";
import { objectTo, tell } from "../../../ui/overlays/tell";
import { isMe } from "./member";

export function userReport(confirmed = false): void {
  actions.hideDropdownMenu();
  const data = pageData("user");
  if (mirvela.requiresAccount(true) || !data?.user) return;
  if (isMe(data.user)) {
    tell("userReport", html`No puede reportarse a sí mismo.`, 6);
    return;
  }
  const form = `report of user ${data.user.id}`;
  if (!confirmed) {
    const values = { reason: keptForm(form), attributes: { class: "reportUser--message scrollY", maxlength: 1024 } };
    const buttons = [cancel, { text: "Reportar", function: action("userReport", true) }];
    formDialog(html`Reportar usuario`, mirvela.component("report_user", values, false), 266, buttons);
    return;
  }
  const message = inDialog<HTMLTextAreaElement>(".reportUser--message")?.value;
  // Undefined means that the field wasn't found; an empty text goes on to the length check.
  if (message === undefined) return;
  // Blanks at the ends don't count, though the text is sent with them.
  if (message.trim().length < 10) {
    objectTo("userReport", html`Tiene que haber un mínimo de 10 caracteres.`, 6);
    return;
  }
  actions.closeDialog();
  const taken = keepForm(form, message);
  sendForm({
    name: "report_user",
    version: "v1",
    params: { message },
    vars: { getVars: { userId: data.user.id } },
    // Only a success calls `taken`.
    done() {
      taken();
      tell("reportUser", html`Su reporte ha sido enviado.`, 8);
    },
  });
}
