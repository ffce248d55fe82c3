/*
 * Lets the user write, preview, save and delete a private note on a title. The dialog's buttons
 * call the operations back through actions, so saving is a second call of the function that opened
 * the dialog. A change first goes into the page's data and the kept form, and then to the service.
 * The answer ends the keeping and puts the result on the page that asked, which is remembered by
 * its index because another may be in front by then.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { html, type Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex } from "../../app/types";
import { processMarkdown } from "../../community/text/markdown";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { formDialog, inDialog, writeOn } from "../../ui/overlays/formDialog";
import { keepForm, keptForm } from "../../ui/overlays/keptForms";
import "./note.css";
import { shownTitle } from "./shownTitle";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** A note as the service has rendered it, ready to be shown. */
export const noteMarkup = (htmlText: string): Markup => processMarkdown(htmlText);

/**
 * It depends on the rendered note, not on its Markdown, so the wording changes once a save or a
 * deletion has been answered.
 */
export const noteHeading = (): Markup => (shownTitle().userNote ? html`Editar nota privada` : html`Añadir nota privada`);

const field = () => inDialog<HTMLTextAreaElement>(".editFichaNote--text");
const formOf = (titleId: number): string => `note ${titleId}`;

function fichaEditNote(titleId: number, save = false): void {
  if (mirvela.requiresAccount(true)) return;
  // Read before the dialog is closed below, while the text area can still be found.
  const written = field()?.value;
  const stored = shownTitle().userNoteMarkdown;
  if (save) {
    actions.closeDialog();
    // An emptied text area deletes the note without a further question. Without a text area
    // `written` is undefined, and nothing is sent.
    if (written) saveNote(titleId, written);
    else if (written === "") fichaDeleteNote(titleId, true);
  } else if (stored !== undefined) openDialog(titleId, keptForm<string>(formOf(titleId)) || stored);
}

function openDialog(titleId: number, text: string): void {
  const attributes = { class: "editFichaNote--text", maxlength: 8192 };
  formDialog(noteHeading(), mirvela.component("edit_ficha_note", { text, attributes }, false), 422, [
    { text: "Limpiar", function: action("fichaCleanNote") },
    { text: "Vista previa", function: action("fichaPreviewNote", titleId) },
    { text: "Guardar", function: action("fichaEditNote", titleId, true) },
  ]);
  // Looked up only now, as the text area exists once the dialog is open.
  writeOn(field());
}

function fichaCleanNote(): void {
  const note = field();
  if (!note) return;
  note.value = "";
  note.focus();
  // Setting `value` from code fires no event, so listeners for typing would miss the change.
  note.dispatchEvent(new Event("input"));
}

function fichaPreviewNote(titleId: number): void {
  mirvela.loadPage("preview_markdown", `preview_markdown--${titleId}`, { text: field()?.value ?? "" });
}

/** `taken` is for the service's answer. Until then the text is there for another try, also after a reload. */
function startChange(titleId: number, text: string) {
  // Set before the answer, so that opening the dialog again meanwhile starts from the new text.
  shownTitle().userNoteMarkdown = text;
  const note = `note ${titleId}` as const;
  const vars = { type: "set", index: mirvela.currentPageData.index, subject: note, changes: [note] } as const;
  return { vars, taken: keepForm(formOf(titleId), text) };
}

function saveNote(fichaId: number, note: string): void {
  const { vars, taken } = startChange(fichaId, note);
  ask({
    name: "ficha_note",
    version: "v1",
    vars: { ...vars, method: "POST", getVars: { fichaId } },
    params: { note },
    bar: true,
    done({ result }) {
      taken();
      showNote(vars.index, noteMarkup(required(result).htmlText));
    },
  });
}

/**
 * The first call only asks; the dialog's button calls again with `confirmed`. Saving an empty text
 * comes straight to the second step.
 */
function fichaDeleteNote(fichaId: number, confirmed = false): void {
  if (confirmed) {
    const { vars, taken } = startChange(fichaId, "");
    ask({
      name: "delete_ficha_note",
      version: "v1",
      vars,
      params: { fichaId },
      bar: true,
      done() {
        taken();
        showNote(vars.index, html``);
      },
    });
    return;
  }
  askToConfirm({
    header: "Eliminar nota",
    text: "¿Seguro que quiere eliminar la nota de esta ficha?",
    verb: "Eliminar",
    confirmed: action("fichaDeleteNote", fichaId, true),
  });
}

/**
 * Updates the data as well as the element, as the heading is worked out from the data. An empty
 * note hides the item instead of leaving a blank one.
 */
function showNote(index: PageIndex, note: Markup): void {
  shownTitle(index).userNote = note;
  const item = onPage(index, ".fichaInfoItem--userNote");
  if (!item) return;
  item.hidden = !note;
  item.querySelector(".fichaInfoContent--userNote")!.innerHTML = note;
}

const operations = { fichaEditNote, fichaDeleteNote, fichaPreviewNote, fichaCleanNote };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
