/*
 * Measures how evenly frames come while the screen follows a finger, for six gestures on a
 * slowed-down browser. Each entry of the table says how to prepare the screen, where the finger
 * goes and which selector proves that it worked. The test runs the entries in order on one page,
 * and some count on the state that an earlier one leaves. The gaps of all rounds of a gesture are
 * put together before smoothness sums them up.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSignedIn, run, shown } from "../tests/support/phone.ts";
import { frames, type Point, slowDown, smoothness, swipe } from "./measure.ts";

const ROUNDS = 5;

interface Gesture {
  /**
   * Both points are in pixels of the viewport, x before y.
   */
  from: Point;
  to: Point;
  /** Before each round; only the gesture itself counts. */
  ready(page: Page): Promise<void>;
  /** What shows that the screen has followed the finger. */
  result: string;
}

const gestures: Record<string, Gesture> = {
  "header hides on scroll": {
    from: [200, 600],
    to: [200, 300],
    ready: (page) => page.locator(".mainPage > .content").evaluate((content) => content.scrollTo(0, 0)),
    result: '.mainPage > .headerOverflow[style*="-56px"]',
  },
  "left menu is dragged": {
    from: [20, 400],
    to: [300, 400],
    ready: (page) => run(page, "mirvela.leftMenu(false)"),
    result: ".leftMenu.active",
  },
  "filter panel is dragged": {
    from: [370, 400],
    to: [60, 400],
    // The left menu is still open from the last round of the gesture before, so both menus are
    // closed.
    ready: (page) => run(page, "mirvela.leftMenu(false)", "mirvela.rightMenu(false)"),
    result: ".rightMenu.active",
  },
  "page is swiped back": {
    from: [20, 400],
    to: [370, 400],
    // Loads a page on top of explore, so that there is something to swipe back from in each round.
    ready: (page) => run(page, "mirvela.rightMenu(false)", 'mirvela.loadPage("settings_night_mode_theme")'),
    result: ".mainPage.pageName--explore",
  },
  "carousel is swiped": {
    from: [340, 120],
    to: [40, 120],
    async ready(page) {
      // Later rounds find home already shown and reload it, which brings the carousel back to its
      // first slide.
      await run(page, (await shown(page, "home").count()) ? "mirvela.reloadPage()" : 'mirvela.loadPage("home")');
      await shown(page, "home").locator(".homeHeaderButton--0.active").waitFor();
    },
    result: ".mainPage .homeHeaderButton--1.active",
  },
  "a title's header collapses": {
    from: [200, 780],
    to: [200, 330],
    async ready(page) {
      // The title is loaded once; later rounds just scroll it back to the top.
      if (!(await shown(page, "ficha").count())) await run(page, "fichasJs.loadFicha(3)");
      await shown(page, "ficha").locator(".fichaInfo").waitFor();
      await page.locator(".mainPage > .content").evaluate((content) => content.scrollTo(0, 0));
    },
    result: ".mainPage .pinningTabs.elevation-2",
  },
};

test("what follows the finger", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("explore")');
  await shown(page, "explore").locator(".fichas").first().waitFor();
  await page.waitForTimeout(2000);
  const browser = await slowDown(page);
  const results: Record<string, object> = {};
  for (const [name, { from, to, ready, result }] of Object.entries(gestures)) {
    const gaps: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      await ready(page);
      await page.waitForTimeout(1000);
      gaps.push(...(await frames(page, () => swipe(browser, from, to))));
      // Polled after the frames have been collected, so this wait adds nothing to the gaps.
      await expect.poll(() => page.locator(result).count(), { message: name }).toBe(1);
    }
    results[name] = smoothness(gaps);
  }
  console.table(results);
});
