import type { Locator, Page } from "playwright-core";
import { run, shown } from "./phone.ts";
import { atRest } from "./rest.ts";

/** Opens a page, and waits until it shows something of what `content` selects. */
export async function openPage(page: Page, name: string, content: string, parameters: object | false = false): Promise<Locator> {
  await run(page, `mirvela.loadPage("${name}", "${name}", ${JSON.stringify(parameters)})`);
  await shown(page, name).locator(content).first().waitFor();
  await atRest(page);
  return shown(page, name);
}

export async function openPanel(page: Page): Promise<Locator> {
  await page.locator(".mainPage").getByRole("button", { name: "Filtrar" }).tap();
  return page.locator(".rightMenu.active");
}

/** Closes the open menu, or else the panel, by a tap beside it. */
export async function tapBeside(page: Page, closing: ".dropdownMenu" | ".rightMenu.active" = ".rightMenu.active"): Promise<void> {
  await page.touchscreen.tap(10, 500);
  await page.locator(closing).waitFor({ state: "detached" });
}

/** Ticks rows in the menu of the panel's select box that has this name. */
export async function tick(page: Page, name: string, ...rows: string[]): Promise<void> {
  await page.locator(`.rightMenu .select[name="${name}"]`).tap();
  for (const row of rows) await page.locator(".dropdownMenuItem", { hasText: row }).first().tap();
  await tapBeside(page, ".dropdownMenu");
}
