/*
 * Times two things on a slowed-down browser: the steps through a large collection of marked
 * titles, and the dragging of a bubble that holds nine. For the first, a local longestTask wraps
 * JSON.parse in the page and watches long tasks, so that reading a long answer is reported apart
 * from the work that follows it. For the second, frames collects the gaps between frames while
 * swipe moves the bubble back and forth.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { action } from "../src/app/actions/action.ts";
import { openSignedIn, run } from "../tests/support/phone.ts";
import { frames, ms, type Point, slowDown, smoothness, swipe, taskMs } from "./measure.ts";

/** The longest task while something is done; one that receives a long answer counts from when it has parsed that. */
async function longestTask(page: Page, act: () => Promise<unknown>): Promise<Record<string, string>> {
  const watch = await page.evaluateHandle(() => {
    const { parse } = JSON;
    const parsings: { start: number; time: number }[] = [];
    JSON.parse = (...values) => {
      const start = performance.now();
      const parsed = parse(...values);
      // Texts of up to 10,000 characters aren't noted, so their parsing stays part of the task's
      // length.
      if (values[0].length > 10_000) parsings.push({ start, time: performance.now() - start });
      return parsed;
    };
    const tasks: PerformanceEntry[] = [];
    const observer = new PerformanceObserver((list) => tasks.push(...list.getEntries()));
    observer.observe({ type: "longtask" });
    return () => {
      // Disconnecting drops entries that haven't been delivered, which is why the caller waits
      // after act before it calls this. JSON.parse is put back so that the next step doesn't wrap
      // the wrapper.
      observer.disconnect();
      JSON.parse = parse;
      // Takes off what came before the parsing as well as the parsing itself. A task that starts
      // at 100 and lasts 300, with a parsing of 80 that starts at 150, counts as 100 + 300 - 150 -
      // 80 = 170 ms.
      const afterParsing = ({ startTime, duration }: PerformanceEntry) => {
        const parsing = parsings.find(({ start }) => start >= startTime && start < startTime + duration);
        return parsing ? startTime + duration - parsing.start - parsing.time : duration;
      };
      // The 0 stands in when nothing was recorded; without it, Math.max of an empty list would be
      // -Infinity.
      return [Math.max(0, ...tasks.map(afterParsing)), Math.max(0, ...parsings.map(({ time }) => time))];
    };
  });
  await act();
  await page.waitForTimeout(2500);
  const [task = 0, parsing = 0] = await watch.evaluate((stop) => stop());
  return { "longest task (aim 100 ms)": taskMs(task), parsing: ms(parsing) };
}

test("the titles of a member who has marked 3,000", async () => {
  const page = await openSignedIn({ user: "elvira" });
  await page.waitForTimeout(4000);
  await slowDown(page);
  const front = page.locator(".mainPage");
  const drawn = (within: string) => page.waitForFunction((cards) => document.querySelector(cards), `.mainPage ${within} .fichas`);
  const tap = (selector: string) => front.locator(selector).dispatchEvent("click");
  // The order matters: the tabs belong to the page that the first step opens, and the last two
  // steps work inside the films tab.
  const steps: Record<string, () => Promise<unknown>> = {
    "open Tus fichas": () => run(page, action("mirvela.loadPage", "my_fichas")).then(() => drawn(".tab--episode")),
    "tab of series": () => tap("[tab=series]").then(() => drawn(".tab--series")),
    "tab of films": () => tap("[tab=movie]").then(() => drawn(".tab--movie")),
    "scroll a row on": () => front.locator(".tab--movie .myFichas--pending").evaluate((row) => row.scrollTo(2000, 0)),
    "expand a section": () => tap(".tab--movie .subHeader--viewed .button").then(() => drawn(".titleList")),
  };
  const results: Record<string, object> = {};
  for (const [name, step] of Object.entries(steps)) results[name] = await longestTask(page, step);
  console.table(results);
});

test("dragging the bubble", async () => {
  const page = await openSignedIn();
  await run(page, action("mirvela.loadPage", "explore"));
  await page.locator(".mainPage .ficha--1").waitFor();
  await run(page, ...Array.from({ length: 9 }, (_, i) => action("fichasJs.addToFloatTab", i + 1)));
  await page.waitForTimeout(3000);
  const browser = await slowDown(page);
  const middle = async (): Promise<Point> => {
    const { x, y, width, height } = (await page.locator(".floatTab9Items").boundingBox())!;
    return [x + width / 2, y + height / 2];
  };
  const gaps: number[] = [];
  for (let round = 0; round < 6; round++) {
    // Found anew in each round, since the round before has left the bubble elsewhere.
    const from = await middle();
    gaps.push(...(await frames(page, () => swipe(browser, from, round % 2 ? [300, 600] : [90, 200]))));
    await page.waitForTimeout(600);
    // The two targets are 400 px apart in height, so a bubble that stayed behind fails here
    // instead of giving fine figures for a drag that never happened.
    expect(Math.abs((await middle())[1] - from[1])).toBeGreaterThan(200);
  }
  console.table({ "bubble is dragged": smoothness(gaps) });
});
