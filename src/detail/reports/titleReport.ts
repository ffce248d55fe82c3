/*
 * Runs the dialog for reporting wrong data of a title, season or episode. `fichaReportError` opens
 * it, and its button calls the same function again to send. In between, the three boxes open menus
 * whose options call the setters by name; every setter goes through `choose`, which stores the new
 * choice for this dialog and redraws the boxes from it. Sending reads choice and message from the
 * open dialog, checks them and only then closes it.
 */
import { type Action, action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import { truncateText } from "../../app/values/text";
import { actions } from "../../ui/actions";
import { selectOne, textOf } from "../../ui/menus/selectOne";
import { inDialog } from "../../ui/overlays/formDialog";
import { keepForm } from "../../ui/overlays/keptForms";
import { objectTo } from "../../ui/overlays/tell";
import { shownTitle } from "../menu/shownTitle";
import { openReport, tellOfReport, thanks, writtenMessage } from "./reportDialog";
import {
  inSection,
  OFFERS_SECTION,
  OTHER_SECTION,
  type ReportChoice,
  reportMessage,
  sections,
  siteOptions,
  subsectionsOf,
  whatIsMissing,
} from "./reportRules";

/** The service tells in its own words why it refuses a report. */
const REFUSED = 22;

/** What is chosen, by dialog: a report that another page has covered goes on with its own. */
const choices = new WeakMap<HTMLElement, ReportChoice>();
const reportForm = () => inDialog(".reportFicha");
/**
 * Without a form the lookup finds nothing and the choice is empty, so `height` also works before
 * the dialog is there.
 */
const choice = (): ReportChoice => choices.get(reportForm()!) ?? {};

const subsections = () => subsectionsOf(choice().section, pageData(["ficha", "season", "episode"])?.isSerie);
/**
 * Until the sites have arrived, only the option for other sites is offered.
 */
const sites = () => siteOptions(mirvela.getSource("vod_sites") ?? []);
/**
 * The offers section shows a third box, which needs the extra 78.
 */
const height = (): number => (choice().section === OFFERS_SECTION ? 500 : 422);

/** Reports wrong data of a title, or of the season or episode that `place` stands for and `subject` names. */
function fichaReportError(titleId: number, place = "", subject: string | false = false, send = false): void {
  // Stands before both opening and sending.
  if (mirvela.requiresAccount(true)) return;
  // Asked for on opening, so that the names can be there by the time the third box is used.
  mirvela.getApiSources(["vod_sites"]);
  // Built alike on opening and on sending, with the subject left empty. A message is kept under
  // this action, so a difference between the two calls would lose it.
  const sending = action("fichaReportError", titleId, place, "", true);
  if (send) {
    sendReport(titleId, place, sending);
    return;
  }
  const header = `Reportar error en ${truncateText(subject || shownTitle().title || "", 30)}`;
  openReport("report_ficha", header, height(), sending);
  // Brings the boxes to their first state: nothing chosen, the second disabled and the third out
  // of sight.
  choose({});
}

/** Makes a choice and shows it. Without an account another dialog has opened, which it leaves alone. */
function choose(chosen: ReportChoice): void {
  const form = reportForm();
  if (!form) return;
  // Has to come first: `subsections` and `height` below read the stored choice and would otherwise
  // still go by the last one.
  choices.set(form, chosen);
  const { section, subsection, site } = chosen;
  fill(1, textOf(sections, section) ?? "Seleccione sección");
  const second = fill(2, textOf(subsections(), subsection) ?? "Seleccione subsección");
  // There is nothing to pick without a section, nor with "Otro", whose subsection is already set.
  second.disabled = !section || section === OTHER_SECTION;
  second.classList.toggle("disable", second.disabled);
  fill(3, textOf(sites(), site) ?? "Seleccione sitio").style.display = section === OFFERS_SECTION ? "" : "none";
  actions.dialogUpdateHeight(actions.dialogHeight(height()));
}

/**
 * Expects the box to be there; `choose` has made sure of the form before. It gives the box back so
 * that the caller can go on with it.
 */
function fill(number: number, text: string): HTMLButtonElement {
  const box = inDialog<HTMLButtonElement>(`.reportFicha--report--${number}`)!;
  box.querySelector(".text")!.textContent = text;
  return box;
}

function sendReport(fichaId: number, place: string, form: Action): void {
  // Message and choice are both read from the open dialog, so this must happen before it closes.
  const written = writtenMessage();
  const chosen = choice();
  const missing = whatIsMissing(chosen, written);
  if (missing) {
    // The dialog stays open with what was written, and the user can complete it.
    objectTo("reportFicha", html`${missing}`, 8);
    return;
  }
  // Kept before the dialog closes, and given up by `taken` only when the request is done. After a
  // refusal or a failure the words are there again on the next opening.
  const taken = keepForm(form, written);
  actions.closeDialog();
  // `subsection` is certain here, because `whatIsMissing` objects to a choice without one.
  ask({
    name: "report_ficha",
    version: "v1",
    vars: { type: "set", method: "POST", getVars: { fichaId, reportType: chosen.subsection! } },
    params: { message: reportMessage(chosen, place, written) },
    bar: true,
    done() {
      taken();
      tellOfReport("reportFicha", thanks);
    },
    errors: { [REFUSED]: ({ result }) => tellOfReport("reportFicha", toText((result as { message?: string })?.message)) },
  });
}

const operations = {
  fichaReportError,
  // Sets section and subsection in one go: 7 with "vod-old" gives both. Without a subsection it
  // works like the first box, so 5 still gets its "other".
  fichaReportErrorSet: (section: number, subsection: string | false = false): void =>
    choose({ ...inSection(choice(), section), ...(subsection && { subsection }) }),
  fichaReportSet1: (section: number): void => choose(inSection(choice(), section)),
  // A new subsection keeps the site, unlike a new section.
  fichaReportSet2: (subsection: string): void => choose({ ...choice(), subsection }),
  fichaReportSet3: (site: string): void => choose({ ...choice(), site }),
  // Each option's action carries only its key; the rest of the choice is read again when it runs.
  fichaReportSelect1: (box: HTMLElement): void =>
    selectOne(box, sections, choice().section, (code) => action("fichaReportSet1", code)),
  fichaReportSelect2: (box: HTMLElement): void =>
    selectOne(box, subsections(), choice().subsection, (key) => action("fichaReportSet2", key)),
  fichaReportSelect3: (box: HTMLElement): void => selectOne(box, sites(), choice().site, (key) => action("fichaReportSet3", key)),
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
