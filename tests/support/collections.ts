import type { Locator, Page } from "playwright-core";
import { expect } from "vitest";
import { requests } from "./service.ts";

/** What the walks through titles, lists and tabs have in common. */

export const sheet = (page: Page): Locator => page.locator(".actionSheet:not(.hide)");
export const told = (page: Page, text: string): Promise<void> => page.locator(".snackbars").getByText(text).waitFor();

/** The app takes a tap that follows the opening of an overlay at once for a slip, and a click for none. */
export const press = (within: Locator, name: string): Promise<void> =>
  within
    .getByText(name, { exact: true })
    .or(within.getByLabel(name, { exact: true }))
    .first()
    .dispatchEvent("click");

export async function chooseInMenu(page: Page, row: string): Promise<void> {
  await press(page.locator(".mainPage"), "Más opciones");
  await press(page.locator(".dropdownMenu:not(.hide)"), row);
}

export async function chooseOrder(page: Page, order: string): Promise<void> {
  await press(page.locator(".mainPage"), "Ordenar");
  await press(sheet(page), order);
}

/** The parameters of an endpoint's own requests, once there are that many. */
export async function sentTimes(name: string, count: number) {
  const all = async () => (await requests(name)).filter(({ batch }) => !batch).map(({ parameters }) => parameters);
  await expect.poll(async () => (await all()).length).toBe(count);
  return all();
}

export const idsIn = (within: Locator): Promise<number[]> =>
  within.locator("[data-id]:not(.hide)").evaluateAll((all) => all.map((each) => Number(each.dataset.id)));
