import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { type Option, selectOne } from "../../ui/menus/selectOne";
import { openReport, tellOfReport, thanks, writtenMessage } from "./reportDialog";

const types: Option<string>[] = [
  ["offline", "Vídeo no disponible"],
  ["wrong", "El vídeo no tiene nada que ver con la ficha"],
];

/** What is chosen in the open dialog. */
let reportType = "offline";

function fichaReportTrailer(trailerId: number | string, send = false): void {
  if (mirvela.requiresAccount(true)) return;
  if (!send) {
    reportType = "offline";
    openReport("report_trailer", "Reportar trailer", 364, action("fichaReportTrailer", trailerId, true));
    return;
  }
  const message = writtenMessage();
  actions.closeDialog();
  ask({
    name: "report_trailer",
    version: "v1",
    vars: { type: "set", method: "POST", getVars: { trailerId, reportType } },
    params: { message },
    bar: true,
    done: () => tellOfReport("reportTrailer", thanks),
  });
}

const fichaReportTrailerSelect = (box: HTMLElement): void =>
  selectOne(box, types, reportType, (type) => action("fichaReportTrailerSet", type));

function fichaReportTrailerSet(type: string): void {
  reportType = type;
}

const operations = { fichaReportTrailer, fichaReportTrailerSelect, fichaReportTrailerSet };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
