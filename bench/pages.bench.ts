/*
 * Checks that moving between screens is quick and doesn't let memory grow. The first test times
 * opening a page and going back, and compares the heap after one round with the heap after fifty
 * more. The second walks through all of pageNames twice as a member and compares the heap after
 * each walk. Both print the two sizes through growth.
 */
import { describe, test } from "vitest";
import { openSignedIn, run } from "../tests/support/phone.ts";
import { pageNames, walkAs } from "../tests/walk/walker.ts";
import { heapMB, mb, median, ms, percent, slowDown, tapTime } from "./measure.ts";

const ROUNDS = 50;

test("opening pages and going back", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("explore")');
  await page.waitForTimeout(2000);
  const browser = await slowDown(page);

  const opened: number[] = [];
  const left: number[] = [];
  const round = async () => {
    opened.push(await tapTime(page, 'mirvela.loadPage("settings_night_mode_theme")'));
    await page.waitForTimeout(100);
    left.push(await tapTime(page, "mirvela.goBack()"));
    await page.waitForTimeout(100);
  };
  const heapAfter = async (rounds: number) => {
    for (let i = 0; i < rounds; i++) await round();
    // Both readings follow the same detour through another page, so they compare the same state of
    // the app.
    await run(page, 'mirvela.loadPage("lists")', "mirvela.goBack()");
    await page.waitForTimeout(1000);
    return heapMB(browser);
  };
  // The first call finishes before the second starts. Both add to opened and left, so the medians
  // cover 51 rounds.
  const [before, after] = [await heapAfter(1), await heapAfter(ROUNDS)];
  console.table({
    "open a page (aim 100 ms)": ms(median(opened)),
    "go back (aim 100 ms)": ms(median(left)),
    [`heap, before and after ${ROUNDS} pages (aim: under 10 % more)`]: growth(before, after),
  });
});

describe("every screen", () => {
  const walker = walkAs("member");

  test("is opened and closed twice", async () => {
    const browser = await walker.page.context().newCDPSession(walker.page);
    const round = async () => {
      for (const name of pageNames) {
        await walker.open(name);
        await walker.startOver();
      }
      return heapMB(browser);
    };
    console.table({ "heap, after the first round and the second (aim: under 10 % more)": growth(await round(), await round()) });
  });
});

/**
 * 20 MB before and 21 MB after give "20.0 MB, 21.0 MB: 5.0 %"; a heap that shrank gives a negative
 * share.
 */
const growth = (before: number, after: number): string => `${mb(before)}, ${mb(after)}: ${percent(after / before - 1)}`;
