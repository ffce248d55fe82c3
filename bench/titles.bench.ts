import type { Page } from "playwright-core";
import { test } from "vitest";
import { action } from "../src/app/actions/action.ts";
import { openSignedIn, run, shown } from "../tests/support/phone.ts";
import { median, ms, slowDown, tapTime } from "./measure.ts";

/** As many pages keep their content behind the one on screen. */
const PAGES = 10;

const posters = (page: Page) => shown(page, "explore").locator(".fichas img");

test("marking a title that many pages show", async () => {
  const page = await openSignedIn();
  for (let i = 0; i <= PAGES; i++) {
    await run(page, `mirvela.loadPage("explore", "explore--${i}")`);
    await posters(page).first().waitFor();
    // Another tap on the same destination within a moment would be taken for a slip.
    await page.waitForTimeout(2100);
  }
  await slowDown(page);
  const times: number[] = [];
  for (let i = 0; i < 10; i++) {
    times.push(await tapTime(page, action("fichasJs.markFicha", 2, i % 2 ? "viewed" : "pending")));
  }
  const copies = await page.locator(".ficha--2").count();
  console.table({ [`mark a title with ${copies} copies (aim 100 ms)`]: ms(median(times)) });
});
