import type { Page } from "playwright-core";
import { action, assign } from "../../src/app/actions/action.ts";
import { run } from "./phone.ts";

/** An action that leaves a trace in the app's timing log. */
export const note = (word: string) => action("mirvela.debug", `note ${word}`);

/** What was noted since the last time, in its order; another pattern reads other entries of the log. */
export async function noted(page: Page, entries = /^note (.*?):/gm): Promise<string[]> {
  await run(page, action("mirvela.showDebug"));
  const log = await page.locator(".debug").innerText();
  await run(page, action("mirvela.showDebug", false), assign("mirvela.debugText", ""));
  return [...log.matchAll(entries)].map(([, entry]) => entry!);
}
