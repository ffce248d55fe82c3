import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openApp } from "../support/phone.ts";

const explore = (page: Page) => page.locator(".mainPage").getByText("Explorar").first();
const login = (page: Page) => page.locator(".mainPage .login form");

/** That the user went on without an account is a setting: the next start opens the catalogue instead of the login. */
async function goOnWithoutAccount(page: Page): Promise<void> {
  await page.getByText("Continuar sin una cuenta").tap();
  await explore(page).waitFor();
}

async function expectKnownAtNextStart(page: Page): Promise<void> {
  await page.reload();
  await explore(page).or(login(page)).first().waitFor();
  expect(await login(page).isVisible()).toBe(false);
}

/** Waits until the database has been opened that many times in this run and its file holds what was written. */
async function databaseRests(page: Page, openings = 1): Promise<void> {
  const rests = () =>
    page.evaluate(async (openings) => {
      const { platform, called } = window.simulatedPhone;
      const file = await platform.database!.info("mirvela.db").catch(() => undefined);
      return called("database.open").length === openings && file !== undefined;
    }, openings);
  await expect.poll(rests).toBe(true);
}

test("settings outlast the app in a browser", async () => {
  const page = await openApp();
  await goOnWithoutAccount(page);
  await expectKnownAtNextStart(page);
});

test("on a phone a damaged database recovers from its mirror, and then stands alone again", async () => {
  const page = await openApp({ platform: "android" });
  await goOnWithoutAccount(page);
  await databaseRests(page);
  await page.evaluate(() => window.simulatedPhone.platform.database!.overwrite("mirvela.db", "some file data"));
  await expectKnownAtNextStart(page);
  await databaseRests(page, 2);
  await expectKnownAtNextStart(page);
  await databaseRests(page);
  await page.evaluate(() => localStorage.clear());
  await expectKnownAtNextStart(page);
});
