import type { CDPSession, Page } from "playwright-core";
import { beforeAll, expect, test } from "vitest";
import { pageCalls } from "./pageCalls.ts";
import { openSignedIn, run } from "./phone.ts";

/** One app serves all cases: a login for each would take longer than the case itself. */
let page: Page;
let devtools: CDPSession;

const patience = { timeout: 10_000, interval: 50 };

beforeAll(async () => {
  page = await openSignedIn();
  await page.locator(".pageName--login").waitFor({ state: "detached" });
  devtools = await page.context().newCDPSession(page);
  await devtools.send("Performance.enable");
  await countTimers(page);
  await startOnStillPage();
});

/** Home goes on drawing for a while, which would be counted against whichever page is visited meanwhile. */
async function startOnStillPage(): Promise<void> {
  await run(page, 'mirvela.loadPage("settings_ads")', "mirvela.cleanHistory()");
  await page.waitForFunction(() => document.querySelectorAll(".pages > .page").length === 1);
  await page.locator(".pageName--settings_ads .radio").first().waitFor();
}

/** Counts the repeating timers that start from now on; one that rests for hours belongs to the app, not to a page. */
const countTimers = (page: Page): Promise<void> =>
  page.evaluate(() => {
    const running = new Set<unknown>();
    const { setInterval, clearInterval } = window;
    const start = (...values: Parameters<typeof setInterval>) => {
      const timer = setInterval(...values);
      if (Number(values[1]) < 60_000) running.add(timer);
      return timer;
    };
    const stop = (timer?: number) => {
      running.delete(timer);
      clearInterval(timer);
    };
    Object.assign(window, { setInterval: start, clearInterval: stop, runningTimers: running });
  });

/** How much there is of all that a page could leave behind. */
async function takeStock() {
  await devtools.send("HeapProfiler.collectGarbage");
  const { metrics } = await devtools.send("Performance.getMetrics");
  const count = (name: string) => metrics.find((metric) => metric.name === name)!.value;
  const timers = await page.evaluate(() => (window as unknown as { runningTimers: Set<unknown> }).runningTimers.size);
  return { listeners: count("JSEventListeners"), nodes: count("Nodes"), timers };
}

/** Goes back to the first page, without the animations, which would only be waited for. */
async function returnHome(): Promise<void> {
  const first = page.locator(".pages > .page").first();
  while (!(await first.evaluate((element) => element.matches(".mainPage")))) await run(page, "mirvela.goBack(false, false)");
  await page.waitForFunction(() => document.querySelectorAll(".pages > .page").length === 1);
}

async function visit(name: string, parameters: unknown): Promise<void> {
  const first = await page.locator(".pages > .page").getAttribute("data-page-index");
  await run(page, `mirvela.loadPage("${name}", "visit", ${JSON.stringify(parameters)})`);
  // A page may lead on to another at once.
  const filled = page.locator(`.pages > .mainPage:not(.page--${first}) > .content > :not(.loadingContent)`);
  try {
    await filled.first().waitFor(patience);
    await page
      .locator(".linearLoading.active")
      .first()
      .waitFor({ ...patience, state: "detached" });
  } finally {
    // The onboarding has no way back.
    if (name === "onboarding") await startOnStillPage();
    await returnHome();
  }
}

test.for(Object.entries(pageCalls))("%s opens, and gives back what it took when it is left", async ([name, parameters]) => {
  // The first visit fills what belongs to the whole app.
  await visit(name, parameters);
  const before = await takeStock();
  await visit(name, parameters);
  const leftOver = async () =>
    Object.entries(await takeStock()).filter(([kind, now]) => now > before[kind as keyof typeof before]);
  await expect.poll(leftOver, patience).toEqual([]);
});
