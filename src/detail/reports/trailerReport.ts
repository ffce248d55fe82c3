/*
 * Runs the dialog for reporting a trailer. The first call opens the form, and its button calls the
 * same function with `send` true. The chosen type is stored in the box's own `data-type`, where
 * the menu and the sending both read it. Once sent, the message is kept until the service has
 * taken it.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { type Option, selectOne } from "../../ui/menus/selectOne";
import { inDialog } from "../../ui/overlays/formDialog";
import { keepForm } from "../../ui/overlays/keptForms";
import { openReport, tellOfReport, thanks, writtenMessage } from "./reportDialog";

/**
 * The first key is also what `chosenIn` falls back to when nothing was picked, so a report always
 * has a type.
 */
const types: Option<string>[] = [
  ["offline", "Vídeo no disponible"],
  ["wrong", "El vídeo no tiene nada que ver con la ficha"],
];

/** What is chosen stands at its box: a report that another page has covered goes on with its own. */
const chosenIn = (box: HTMLElement | null): string => box?.dataset.type ?? "offline";
const typeBox = () => inDialog(".reportTrailer--report");

function fichaReportTrailer(trailerId: number | string, send = false): void {
  if (mirvela.requiresAccount(true)) return;
  // The same action on both calls: it is the button's function and the key under which the message
  // is kept.
  const sending = action("fichaReportTrailer", trailerId, true);
  if (!send) {
    openReport("report_trailer", "Reportar trailer", 364, sending);
    return;
  }
  // Message and type are read while the dialog is still open, as both are looked up inside it.
  const message = writtenMessage();
  const reportType = chosenIn(typeBox());
  // Kept before closing, so the words aren't lost if the request fails.
  const taken = keepForm(sending, message);
  actions.closeDialog();
  ask({
    name: "report_trailer",
    version: "v1",
    vars: { type: "set", method: "POST", getVars: { trailerId, reportType } },
    params: { message },
    bar: true,
    // Only here is the kept message given up.
    done() {
      taken();
      tellOfReport("reportTrailer", thanks);
    },
  });
}

const fichaReportTrailerSelect = (box: HTMLElement): void =>
  selectOne(box, types, chosenIn(box), (type) => action("fichaReportTrailerSet", type));

function fichaReportTrailerSet(type: string): void {
  // Picking a type happens with the form open, so the box is taken to be there.
  typeBox()!.dataset.type = type;
}

const operations = { fichaReportTrailer, fichaReportTrailerSelect, fichaReportTrailerSet };
// The button and the menu's options call these by name, so the keys must match the names given to
// `action`.
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
