import { mirvela } from "../mirvela";
import { escape } from "../templates/markup";
import { round } from "../values/numbers";
import "./debug.css";

const members = {
  /** When the last mark was made. */
  debugTime: performance.now(),
  /** The timing log as markup, a line for each mark. */
  debugText: "",
  shownDebug: false,
  visibleDebugText: [] as string[],

  /** Marks a moment of a long chain with the time since the last one. */
  debug(label: string): void {
    const now = performance.now();
    mirvela.debugText += `${escape(label)}: ${round(now - mirvela.debugTime, 2)}ms<br>`;
    mirvela.debugTime = now;
    if (mirvela.shownDebug) mirvela.showDebug();
  },

  /** Shows the timing log over the app, or hides it. */
  showDebug(show = true): void {
    mirvela.shownDebug = show;
    showPanel(".debug", show ? mirvela.debugText : "");
  },

  /** Shows a line with its time on the screen, together with the last ones. */
  visibleDebug(text: string, clear = false): void {
    const lines = clear ? [] : mirvela.visibleDebugText;
    lines.push(`${clockTime(new Date())} ${text}`);
    showPanel(".visibleDebug", lines.map(escape).join("<br>"));
    mirvela.visibleDebugText = lines.slice(-16);
  },
};

export type Debug = typeof members;
Object.assign(mirvela, members);

function showPanel(selector: string, markup: string): void {
  const panel = document.querySelector<HTMLElement>(selector)!;
  panel.innerHTML = markup;
  panel.style.display = markup ? "block" : "none";
}

/** The time of day to the tenth of a second. */
function clockTime(time: Date): string {
  const parts = [time.getHours(), time.getMinutes(), time.getSeconds()].map((part) => String(part).padStart(2, "0"));
  return `${parts.join(":")}.${Math.floor(time.getMilliseconds() / 100)}`;
}
