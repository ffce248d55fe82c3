/*
 * Draws a block of debug buttons from the groups in debugEntries and runs the entry whose button
 * is tapped. The template gets only a label and a text field flag for each entry, so a tap comes
 * back as two positions, group and place, which are looked up in the same debugEntries.
 */
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import "./debug.css";
import { debugEntries } from "./debugEntries";

registerComponents(import.meta.glob("./debug_section.hbs", { eager: true }));

/** The end of the home screen for debug users; nobody else fetches this script. */
export function debugSection(): Markup {
  // A function's length counts its declared parameters, so a run that takes the text must name it
  // without a default value, or takesText is false.
  const groups = debugEntries.map((entries) => entries.map(([label, run]) => ({ label, takesText: run.length > 0 })));
  return mirvela.component("debug_section", { groups }, false);
}

async function runDebugEntry(button: HTMLElement, group: number, place: number): Promise<void> {
  const [, run] = debugEntries[group]![place]!;
  try {
    // Awaited so that a rejected promise also ends in the alert below; a button without a field
    // before it passes an empty string.
    await run(button.previousElementSibling?.querySelector("input")?.value ?? "");
  } catch (error) {
    alert(error instanceof Error ? error.message : error);
  }
}

const operations = { runDebugEntry };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
