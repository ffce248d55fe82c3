import type { Page } from "playwright-core";
import { action } from "../../src/app/actions/action.ts";
import { dialog, run, shown } from "./phone.ts";

/** A running series of the stand-in, with two seasons. The demo user follows it and has seen up to 2X03. */
export const SERIES = 1;

/** Opens a title, and waits for its answer. */
export async function openTitle(page: Page, id = SERIES): Promise<void> {
  await run(page, action("fichasJs.loadFicha", id));
  await shown(page, "ficha").locator(`.tabFicha--${id} .fichaInfo`).waitFor({ state: "attached" });
}

export const tapInDialog = (page: Page, name: string) => dialog(page).getByRole("button", { name, exact: true }).tap();
export const tapInMenu = (page: Page, name: string) =>
  page.locator(".dropdownMenu:not(.hide)").getByRole("menuitem", { name }).tap();
