import type { Locator, Page } from "playwright-core";
import { front, run } from "./phone.ts";

export const button = (within: Page | Locator, name: string | RegExp): Locator =>
  within.getByRole("button", { name, exact: true }).first();

/** Opens the reviews of the title that has one of every kind of comment; answers their list. */
export async function openReviews(page: Page): Promise<Locator> {
  await run(page, "fichasJs.loadFicha(1)");
  await front(page)
    .getByRole("tab", { name: /^Críticas/ })
    .tap();
  return front(page).locator(".commentComments");
}

/** Changes the answers of an endpoint on their way to the app. */
export async function changeAnswers(page: Page, endpoint: string, change: (result: any) => void): Promise<void> {
  await page.route(`**/api/json/get/${endpoint}/**`, async (route) => {
    const json = await (await route.fetch()).json();
    change(json.result);
    await route.fulfill({ json });
  });
}
