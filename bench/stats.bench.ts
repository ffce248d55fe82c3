/*
 * Measures the statistics page of a large collection on a slowed-down browser: how fast its
 * sections are drawn, how smoothly its map pans and how long its pictures take to share. drawing
 * runs inside the page and must be started before the page is loaded, since it waits for elements
 * to appear. The map and the pictures then use the statistics page that the last round has left
 * open.
 */
import type { Page } from "playwright-core";
import { test } from "vitest";
import { action } from "../src/app/actions/action.ts";
import { openSignedIn, run, shown } from "../tests/support/phone.ts";
import { frames, median, ms, slowDown, smoothness, swipe, taskMs } from "./measure.ts";

const ELVIRA = 21;
const ROUNDS = 3;

/** From the end of the answer to the frame with the first sections, and the longest task from then until the map stands. */
const drawing = (page: Page): Promise<{ first: number; longest: number }> =>
  page.evaluate(async () => {
    const frame = () => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    // Looks just when the document changes, so an element that is already there isn't noticed
    // until the next change. The extra frame lets what was found be painted.
    const untilThere = (selector: string) =>
      new Promise<void>((found) => {
        const observer = new MutationObserver(() => {
          if (!document.querySelector(`.mainPage ${selector}`)) return;
          observer.disconnect();
          found();
        });
        observer.observe(document.body, { childList: true, subtree: true });
      }).then(frame);
    const tasks: PerformanceEntry[] = [];
    new PerformanceObserver((list) => tasks.push(...list.getEntries())).observe({ type: "longtask" });
    // Drops the requests of earlier rounds, so that find below meets the answer of this one.
    performance.clearResourceTimings();
    await untilThere(".userStats--weekStats svg");
    const shownAt = performance.now();
    const answer = performance.getEntriesByType("resource").find(({ name }) => name.includes("/user_stats/"))!;
    await untilThere(".graphMap");
    await frame();
    // Tasks that began before the first sections were shown are left out, even if they ended
    // later.
    const later = tasks.filter(({ startTime }) => startTime >= shownAt);
    // An answer asked for at 2000 that took 500 ms, with sections shown at 2720, gives 220 ms. The
    // 50 is the least a long task can last, and taskMs prints it as "under 50 ms".
    return { first: shownAt - answer.startTime - answer.duration, longest: Math.max(50, ...later.map((task) => task.duration)) };
  });

test("the statistics of the largest collection", async () => {
  const page = await openSignedIn({ user: "elvira" });
  await page.waitForTimeout(2000);
  const browser = await slowDown(page);
  const results: Record<string, string> = {};
  // Last year rather than this one, so that the period is a complete year.
  for (const [name, period] of Object.entries({ "all time": { all: true }, year: { year: new Date().getFullYear() - 1 } })) {
    const rounds = [];
    for (let round = 0; round < ROUNDS; round++) {
      // Not awaited yet: the observers have to be in place before the next line loads the page.
      const measured = drawing(page);
      await run(page, action("mirvela.loadPage", "user_stats", `${name} ${round}`, { userId: ELVIRA, ...period }));
      rounds.push(await measured);
      await page.waitForTimeout(1000);
    }
    results[`${name}: answer to first sections (aim 300 ms)`] = ms(median(rounds.map(({ first }) => first)));
    results[`${name}: longest task after that (aim 100 ms)`] = taskMs(median(rounds.map(({ longest }) => longest)));
  }

  const map = shown(page, "user_stats").locator(".graphMap");
  await map.scrollIntoViewIfNeeded();
  for (let step = 0; step < 14; step++) await page.getByLabel("Acercar").last().dispatchEvent("click");
  await page.waitForTimeout(2000);
  // Read after scrolling and zooming, because the swipes need the place of the map within the
  // viewport.
  const { x, y } = (await map.boundingBox())!;
  const gaps = await frames(page, async () => {
    for (let round = 0; round < 3; round++) {
      await swipe(browser, [x + 320, y + 160], [x + 100, y + 80]);
      // Brings the finger back the same way, so the map doesn't drift off over the three rounds.
      await swipe(browser, [x + 100, y + 80], [x + 320, y + 160]);
    }
  });

  await run(page, action("userStats.share"));
  for (const [name, index] of Object.entries({ summary: 0, "best rated": 3, genres: 5 })) {
    await run(page, action("actions.closeSnackbar"), action("userStatsShare.shareGoIndex", index));
    await page.waitForTimeout(2000);
    const start = performance.now();
    // The wait for the download is set up before the tap, so that a quick one can't be missed.
    await Promise.all([page.waitForEvent("download"), run(page, action("userStatsShare.shareSystem"))]);
    results[`tap to the picture of "${name}" (aim 3000 ms)`] = ms(performance.now() - start);
  }
  console.table(results);
  console.table({ "panning the map": smoothness(gaps) });
});
