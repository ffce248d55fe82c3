import type { Page } from "playwright-core";
import { test } from "vitest";
import { action } from "../src/app/actions/action.ts";
import { drag } from "../tests/finger.ts";
import { openApp, openSignedIn, run, shown, signIn } from "../tests/phone.ts";
import { frames, heapMB, mb, median, ms, slowDown, smoothness, tapTime } from "./measure.ts";

const TITLES = 2000;
const FLICKS = 60;
/** As many pages keep their content behind the one on screen. */
const PAGES = 10;

const posters = (page: Page) => shown(page, "explore").locator(".fichas img");

test("from signing in to the first posters", async () => {
  const page = await openApp();
  await page.waitForTimeout(2000);
  await slowDown(page);
  const start = performance.now();
  await signIn(page);
  await run(page, 'mirvela.loadPage("explore")');
  await posters(page)
    .first()
    .evaluate((image: HTMLImageElement) => image.decode());
  console.table({ "sign-in to first posters": ms(performance.now() - start) });
});

test("scrolling through thousands of titles", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("explore")');
  await posters(page).first().waitFor();
  const browser = await page.context().newCDPSession(page);
  const before = await heapMB(browser);
  const content = shown(page, "explore").locator("> .content");
  while ((await content.locator(".fichas").count()) < TITLES) {
    await content.evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await page.waitForTimeout(100);
  }
  const after = await heapMB(browser);

  await slowDown(page);
  const gaps: number[] = [];
  for (let i = 0; i < FLICKS; i++) {
    // Up and down by turns: at the first title a pull would load the list anew.
    const [from, to] = Math.floor(i / 5) % 2 ? [750, 200] : [200, 750];
    gaps.push(...(await frames(page, () => drag(page, [200, from], [200, to], { steps: 8 }))));
  }
  console.table({ [`scrolling among ${TITLES} titles`]: smoothness(gaps) });
  console.table({ "heap at the first titles": mb(before), "heap at the last": mb(after) });
});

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
  console.table({ [`mark a title with ${copies} copies`]: ms(median(times)) });
});
