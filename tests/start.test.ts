/*
 * Checks that the app loads and sets its page title.
 */
import { expect, test } from "vitest";
import { openApp } from "./phone.ts";

test("the app opens", async () => {
  const page = await openApp();
  expect(await page.title()).toBe("Mirvela");
});
