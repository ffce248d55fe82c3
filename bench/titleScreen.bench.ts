/*
 * Measures the opening of a film, a running series and a very long series on a slowed-down
 * browser. openTimes splits it in two by holding back the answer: first the time until the tap has
 * drawn something, then the longest task once the answer is let through. It ends by going back, so
 * each opening starts from the same page.
 */
import type { Page } from "playwright-core";
import { test } from "vitest";
import { action } from "../src/app/actions/action.ts";
import { holdBack, openSignedIn, run, shown } from "../tests/support/phone.ts";
import { longestTask, median, ms, slowDown, tapTime, taskMs } from "./measure.ts";

const ROUNDS = 3;
const LONGEST_SERIES = 3034;
const titles = { "a film": 3, "a running series": 1, "a series of 700 episodes": LONGEST_SERIES };

/**
 * Waits for the element to be in the document, whether or not it is visible.
 */
const filled = (page: Page) => shown(page, "ficha").locator('.fichaInfo[aria-busy="false"]').waitFor({ state: "attached" });

/** Opens a title as its poster does, and lets the answer come once the page stands still. */
async function openTimes(page: Page, id: number): Promise<{ head: number; answer: number }> {
  // Set up before the tap, or the answer could arrive while the head is being timed.
  const letAnswer = await holdBack(page, "ficha");
  const head = await tapTime(page, action("fichasJs.loadFicha", id));
  await page.waitForTimeout(1000);
  const answer = await longestTask(page, async () => {
    letAnswer();
    await filled(page);
    await page.waitForTimeout(500);
  });
  // Removes the routes of this page, so they don't pile up from one opening to the next.
  await page.unrouteAll();
  await run(page, "mirvela.goBack()");
  await page.waitForTimeout(1000);
  return { head, answer };
}

test("opening a title", async () => {
  const page = await openSignedIn();
  await run(page, action("mirvela.loadPage", "explore"));
  await page.waitForTimeout(3000);
  await slowDown(page);
  const results: Record<string, object> = {};
  for (const [name, id] of Object.entries(titles)) {
    const rounds = [];
    // Runs four times: the first opening is reported by itself, and the medians are taken over the
    // three after it.
    for (let round = 0; round <= ROUNDS; round++) rounds.push(await openTimes(page, id));
    // A title that no poster has shown is in the cache from its second opening on.
    const [first, ...later] = rounds;
    results[name] = {
      "tap to cover and title (aim 150 ms)": ms(median(later.map(({ head }) => head))),
      "longest task of the answer (aim 100 ms)": taskMs(median(later.map(({ answer }) => answer))),
      "the first time": `${ms(first!.head)}, ${taskMs(first!.answer)}`,
    };
  }
  console.table(results);
});
