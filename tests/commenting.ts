import type { Locator, Page } from "playwright-core";
import { run } from "./phone.ts";
import { requests } from "./service.ts";

export const main = (page: Page): Locator => page.locator(".mainPage");

export const button = (within: Page | Locator, name: string | RegExp): Locator =>
  within.getByRole("button", { name, exact: true }).first();

export const lastAsked = async (endpoint: string) => (await requests(endpoint)).at(-1)?.parameters;

/** Opens the reviews of the title that has one of every kind of comment; answers their list. */
export async function openReviews(page: Page): Promise<Locator> {
  await run(page, "fichasJs.loadFicha(1)");
  await main(page)
    .getByRole("tab", { name: /^Críticas/ })
    .tap();
  return main(page).locator(".commentComments");
}

/** Changes the answers of an endpoint on their way to the app. */
export async function changeAnswers(page: Page, endpoint: string, change: (result: any) => void): Promise<void> {
  await page.route(`**/api/json/get/${endpoint}/**`, async (route) => {
    const json = await (await route.fetch()).json();
    change(json.result);
    await route.fulfill({ json });
  });
}
