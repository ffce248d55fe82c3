import { platform, platformName } from "../../platform";
import { actions } from "../../ui/actions";
import { cancel } from "../../ui/overlays/formDialog";
import { keepForm, keptForm } from "../../ui/overlays/keptForms";
import { discard, objectTo, tell } from "../../ui/overlays/tell";
import { action } from "../actions/action";
import { sendForm } from "../api/sendForm";
import { mirvela } from "../mirvela";
import { escape, html, type Markup } from "../templates/markup";
import { errorLine, reportSize, reportText } from "./reportText";
import "./reports.css";

/** A name that nobody defines, for trying out what an uncaught error does. */
declare const undefinedName: unknown;

const members = {
  /** The errors of this run by their report number. */
  reportData: {} as Record<number, ErrorEvent>,
  reportIndex: 0,
  /** What the app collected for the next reports. */
  errorDebugData: [] as string[],

  /** Opens the report dialog, or sends the report that is in it. */
  report(index: number | false = false, send = false, requiresMessage = false): void {
    if (send) sendReport(index, requiresMessage);
    else openReport(index, requiresMessage);
  },

  errorDebug(line: string): void {
    mirvela.errorDebugData.push(line);
  },

  errorDebugRestart(): void {
    mirvela.errorDebugData = [];
  },

  getStackTrace(): string {
    const lines = new Error().stack?.split("\n") ?? [];
    return lines.filter((line) => line !== "Error" && !line.includes("getStackTrace")).join("\n");
  },

  generateError1(): void {
    mirvela.generateError2();
  },

  generateError2(): void {
    mirvela.generateError3();
  },

  generateError3(): void {
    console.log(undefinedName);
  },
};

export type Reports = typeof members;
Object.assign(mirvela, members);

/**
 * Shows an error that nobody caught. Images that fail to load come without a message, and the browser's own notices (about
 * observers that could not keep up) without a line: those are no errors of a script.
 */
function handleError(event: ErrorEvent): void {
  if (!event.message || !event.lineno) return;
  const text = errorLine(event);
  if (text.includes("adsbygoogle")) return;
  const index = mirvela.reportIndex++;
  mirvela.reportData[index] = event;
  actions.snackbar({
    key: "handleError",
    text: escape(text).replace(/[\r\n]+/g, "<br>") as Markup,
    duration: 10,
    buttons: [discard(true), { text: html`Reportar`, bottom: true, right: 110, function: action("mirvela.report", index) }],
  });
}

// The page's own handler, which had only the system's alert, calls this one from now on.
Object.assign(window, { handleError });
addEventListener("unhandledrejection", ({ reason }) => {
  // Refusals of the browser, such as a video that may not play or a share that was called off, are no faults of a script.
  if (!(reason instanceof DOMException)) reportError(reason);
});

function currentReport(index: number | false): string {
  const { page, parameters } = mirvela.currentPageData;
  return reportText(
    {
      platformName,
      device: platform.device,
      appVersion: platform.app.version ?? "",
      vendor: navigator.vendor,
      userAgent: navigator.userAgent,
      page,
      parameters,
      debugLines: mirvela.errorDebugData,
    },
    index === false ? undefined : mirvela.reportData[index],
  );
}

/** One for all errors: after a failure the settings lead back to it, whatever had been reported. */
const form = "error report";

interface Written {
  email: string;
  message: string;
}

function openReport(index: number | false, requiresMessage: boolean): void {
  actions.closeSnackbar();
  if (mirvela.leftMenuActive) mirvela.leftMenu(false);
  else if (mirvela.rightMenuActive) mirvela.rightMenu(false);
  const space = { width: innerWidth, height: innerHeight, statusBar: mirvela.statusBarHeight || 0, banner: mirvela.bannerHeight };
  actions.dialog({
    header: html`Reportar error`,
    ...reportSize(space),
    newHeight: true,
    scroll: true,
    text: mirvela.component("report_error", {
      messageLabel: requiresMessage ? "Mensaje" : "Mensaje (Opcional)",
      ...(keptForm<Written>(form) ?? { email: mirvela.user?.email }),
      emailAttributes: { maxlength: 255 },
      messageAttributes: { maxlength: 1024 },
      reportErrorText: currentReport(index),
    }),
    buttons: [cancel, { text: "Reportar", function: action("mirvela.report", index, true, requiresMessage) }],
  });
  actions.formEvents();
  reportField("email").focus();
}

function sendReport(index: number | false, requiresMessage: boolean): void {
  const email = reportField("email").value;
  const message = reportField("message").value;
  if (requiresMessage && !message.trim()) {
    objectTo("reportError", html`Tiene que describir el error.`, 8, false);
    return;
  }
  const error = currentReport(index);
  const taken = keepForm(form, { email, message } satisfies Written);
  actions.closeSnackbar();
  actions.closeDialog();
  sendForm({
    name: "report_error",
    version: "v1",
    params: { email, message, error },
    vars: { allowAnonymous: true },
    done() {
      taken();
      tell("reportError", html`Su reporte ha sido enviado.`, 8);
    },
  });
}

const reportField = (name: "email" | "message"): HTMLInputElement =>
  document.querySelector<HTMLInputElement>(`.dialogs > .dialog:not(.hide) .reportError--${name} :is(input, textarea)`)!;
