/*
 * Lets the user choose a series' state and, for one that is over, its ending. `changeSerieStatus`
 * serves both ends of the dialog: called plainly it opens it, and its save button calls it again
 * with true. The choices live only in the dialog's active radio rows, which `chosenIn` reads back
 * as codes, so there is no copy of them to keep in step.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { dialogSize } from "../../app/frame/dialogSize";
import { mirvela } from "../../app/mirvela";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import { longHeader } from "../../ui/overlays/dialog";
import { cancel, inDialog } from "../../ui/overlays/formDialog";
import { reloadIfShown, shownTitle } from "../menu/shownTitle";
import "./serieStatus.css";
import { serieEndings, serieStatuses } from "./statusTables";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** Lets the user correct the state of the series on screen. */
function changeSerieStatus(save = false): void {
  if (save) {
    saveStatus();
    return;
  }
  const { status, endStatus = "" } = shownTitle();
  const values = { statuses: serieStatuses, endings: serieEndings, status, endStatus };
  actions.dialog({
    header: longHeader("Cambiar estado de la serie"),
    text: mirvela.component("change_serie_status", values, false),
    buttons: [cancel, { text: "Guardar", function: action("changeSerieStatus", true) }],
    width: dialogSize(innerWidth, [0, 0, 0]).width,
    ...actions.dialogHeight(689, true),
  });
  // Has to follow the opening, since it looks up the list of endings in the dialog and sets it to
  // suit the state chosen at the start.
  changeSerieStatusEnd();
}

/** Undefined while no row of that list is chosen. */
function chosenIn(list: string): number | undefined {
  const input = inDialog<HTMLInputElement>(`.${list} .radio.active input`);
  return input ? Number(input.value) : undefined;
}

function chooseSerieStatus(row: HTMLElement): void {
  actions.radioClick(row.querySelector(".radio"));
  changeSerieStatusEnd();
}

/** Only a series that is over has an ending. */
function changeSerieStatusEnd(): void {
  const chosen = chosenIn("changeSerieStatusInput");
  const endings = inDialog(".changeSerieEndStatusInput")!;
  // With no state chosen the search finds nothing, so the endings are inert then too. Of the
  // states, only codes 3 and 4 have ended.
  endings.inert = !serieStatuses.find(({ code }) => code === chosen)?.hasEnded;
  endings.classList.toggle("disabledItem", endings.inert);
}

function saveStatus(): void {
  const status = chosenIn("changeSerieStatusInput");
  // Code 0 is the ending "Sin especificar". Both choices are read while the dialog is still open.
  const endStatus = chosenIn("changeSerieEndStatusInput") ?? 0;
  if (mirvela.requiresAccount(true)) return;
  actions.closeDialog();
  const { fichaId } = shownTitle();
  if (!status || !fichaId) return;
  // Taken before the request, so that the answer refers to the page it was sent from even if the
  // user has moved on.
  const { index } = mirvela.currentPageData;
  const params = { fichaId, status, endStatus };
  const vars = { type: "set", inTurn: [`status ${fichaId}`] } as const;
  ask({ name: "serie_status", version: "v1.1", vars, params, bar: true, done: () => reloadIfShown(index) });
}

const operations = { changeSerieStatus, chooseSerieStatus };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
