import type { Page } from "playwright-core";
import { test } from "vitest";
import { drag } from "../tests/finger.ts";
import { openExplore, run, shown } from "../tests/phone.ts";
import { frames, slowDown, smoothness } from "./measure.ts";

const ROUNDS = 10;

type Act = (page: Page) => Promise<void>;

/** Each gesture, and what makes the app ready for the next round; only the gesture counts. */
const gestures: Record<string, { gesture: Act; ready: Act }> = {
  "the header hides on scroll": {
    gesture: (page) => drag(page, [200, 600], [200, 300], { steps: 20 }),
    ready: (page) => page.locator(".mainPage > .content").evaluate((content) => content.scrollTo(0, 0)),
  },
  "the left menu is dragged": {
    gesture: (page) => drag(page, [20, 400], [300, 400], { steps: 20 }),
    ready: (page) => run(page, "mirvela.leftMenu(false)"),
  },
  "the filter panel is dragged": {
    gesture: (page) => drag(page, [370, 400], [60, 400], { steps: 20 }),
    ready: (page) => run(page, "mirvela.rightMenu(false)"),
  },
  "a page is swiped back": {
    gesture: async (page) => {
      await drag(page, [20, 400], [370, 400], { steps: 20 });
      await shown(page, "explore").waitFor();
    },
    ready: async (page) => {
      await run(page, 'mirvela.loadPage("settings_night_mode_theme")');
      await shown(page, "settings_night_mode_theme").waitFor();
    },
  },
};

test("what follows the finger", async () => {
  const page = await openExplore();
  await page.waitForTimeout(2000);
  await slowDown(page);
  const results: Record<string, object> = {};
  for (const [name, { gesture, ready }] of Object.entries(gestures)) {
    const gaps: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      await ready(page);
      await page.waitForTimeout(1000);
      gaps.push(...(await frames(page, () => gesture(page))));
    }
    results[name] = smoothness(gaps);
    await ready(page);
    await page.waitForTimeout(1000);
  }
  console.table(results);
});
