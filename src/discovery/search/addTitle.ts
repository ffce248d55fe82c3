/*
 * Adds a title from a link that the user gives. The first call of `addNewFicha` opens a form, and
 * the form's button calls it again to check the link and send it. What was typed is kept under
 * `FORM` until an answer names a title, so that after a failure the form opens with it filled in.
 */
import { action, steps } from "../../app/actions/action";
import { required, toText } from "../../app/api/door";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { escape, html } from "../../app/templates/markup";
import { settings } from "../../settings";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { cancel, inDialog, writeOn } from "../../ui/overlays/formDialog";
import { keepForm, keptForm } from "../../ui/overlays/keptForms";
import { withdraw } from "../../ui/overlays/snackbar";
import { discard, objectTo, tell } from "../../ui/overlays/tell";
import type { AddedTitle } from "./endpoints";

const FORM = "missing title";
/**
 * Looked up at each use, because the field exists only while the dialog is open.
 */
const linkField = () => inDialog<HTMLInputElement>(".ffFicha input");

/** Has the service make a title that it lacks from its page in an outside database. */
export function addNewFicha(confirm = false): void {
  if (mirvela.requiresAccount(true)) return;
  if (!confirm) {
    askForLink();
    return;
  }
  // The link has to be read before `closeDialog` below, while the field is still there.
  const filmaffinityLink = linkField()?.value ?? "";
  if (!filmaffinityLink.trim()) {
    objectTo("errorAddFicha", html`Tiene que añadir el enlace a Filmaffinity.`, 8);
    return;
  }
  actions.closeDialog();
  withdraw("errorAddFicha");
  const taken = keepForm(FORM, filmaffinityLink);
  sendForm({
    name: "add_ficha",
    version: "v1",
    key: filmaffinityLink,
    vars: { method: "GET" },
    params: { filmaffinityLink },
    done({ result }) {
      const outcome: AddedTitle = required(result);
      // An answer with the code "exists" may name a title too, and the link is then let go just as
      // for a new one. Any other refusal without a title leaves it kept for the next try.
      if (outcome.ficha?.id) taken();
      showOutcome(outcome);
    },
  });
}

function askForLink(): void {
  actions.hideDropdownMenu();
  const link = keptForm<string>(FORM);
  const values = { link, address: settings.filmDatabaseAddress, attributes: { maxlength: 2000 } };
  actions.dialog({
    header: html`Añadir ficha`,
    text: mirvela.component("add_ficha", values, false),
    buttons: [cancel, { text: "Añadir", function: action("addNewFicha", true) }],
    ...(innerWidth < 360 ? { width: 280, height: 274 } : { width: 320, height: 250 }),
  });
  // Both calls need the dialog's field, so they follow its opening.
  actions.formEvents();
  writeOn(linkField());
}

function showOutcome({ error, ficha }: AddedTitle): void {
  // Without an error code the title has been made, and it is opened at once.
  if (mirvela.empty(error?.code)) {
    fichasJs.loadFicha(required(ficha?.id));
    return;
  }
  // The button to open the title is offered only if the code is "exists" and the answer names the
  // title; otherwise `open` is falsy and the spread below adds nothing.
  const open = error?.code === "exists" &&
    ficha && {
      text: html`Abrir ficha`,
      function: steps(action("actions.closeSnackbar"), action("fichasJs.loadFicha", ficha.id)),
      bottom: true,
      right: 110,
    };
  tell("errorAddFicha", escape(toText(error?.text)), 8, { buttons: [discard(true), ...(open ? [open] : [])] });
}
