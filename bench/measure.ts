import type { CDPSession, Page } from "playwright-core";

/** Everything is measured on a browser that works this many times slower than this machine, like a modest phone. */
const SLOWDOWN = 4;

export async function slowDown(page: Page): Promise<CDPSession> {
  const browser = await page.context().newCDPSession(page);
  await browser.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  return browser;
}

export async function heapMB(browser: CDPSession): Promise<number> {
  await browser.send("HeapProfiler.collectGarbage");
  const { usedSize } = await browser.send("Runtime.getHeapUsage");
  return usedSize / 1024 ** 2;
}

export const median = (values: number[]): number => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]!;

/** From a tap that runs the action until the frame after it has been drawn. */
export const tapTime = (page: Page, action: string): Promise<number> =>
  page.evaluate(async (action) => {
    const carrier = document.body.appendChild(document.createElement("button"));
    carrier.dataset.onclick = action;
    const start = performance.now();
    carrier.click();
    await new Promise<void>((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    carrier.remove();
    return performance.now() - start;
  }, action);

/** The time from each frame to the next while something was done to the screen. */
export async function frames(page: Page, act: () => Promise<void>): Promise<number[]> {
  await page.evaluate(() => {
    const times: number[] = [];
    const next = (time: number) => {
      times.push(time);
      if (times.length < 100_000) frame = requestAnimationFrame(next);
    };
    let frame = requestAnimationFrame(next);
    Object.assign(window, {
      stopFrames() {
        cancelAnimationFrame(frame);
        return times.slice(1).map((time, i) => time - times[i]!);
      },
    });
  });
  await act();
  return page.evaluate(() => (window as unknown as { stopFrames(): number[] }).stopFrames());
}

/** The longest that the page kept a finger waiting while something was done. The browser tells of no task under 50 ms. */
export async function longestTask(page: Page, act: () => Promise<void>): Promise<number> {
  const lengths = await page.evaluateHandle(() => {
    const lengths = [50];
    new PerformanceObserver((list) => lengths.push(...list.getEntries().map(({ duration }) => duration))).observe({
      type: "longtask",
    });
    return lengths;
  });
  await act();
  return Math.max(...(await lengths.jsonValue()));
}

export function smoothness(gaps: number[]): Record<string, string | number> {
  // Timestamps of frames that were on time differ by a fraction of a millisecond.
  const slow = gaps.filter((gap) => gap > 17.5).length;
  return {
    frames: gaps.length,
    "over 16.7 ms (aim 2 %)": percent(slow / gaps.length),
    "longest (aim 50 ms)": ms(Math.max(...gaps)),
  };
}

export const ms = (value: number): string => `${value.toFixed(value < 10 ? 1 : 0)} ms`;
export const percent = (share: number): string => `${(100 * share).toFixed(1)} %`;
export const taskMs = (value: number): string => (value > 50 ? ms(value) : "under 50 ms");
export const mb = (value: number): string => `${value.toFixed(1)} MB`;
export const kb = (bytes: number): string => `${(bytes / 1024).toFixed(0)} KB`;

/** Moves of the finger in each gesture, one for each frame of the screen. */
const MOVES = 30;

export type Point = [x: number, y: number];

/** Moves a finger as a hand does, which doesn't wait for the screen. */
export async function swipe(browser: CDPSession, from: Point, to: Point): Promise<void> {
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...touchPoints: { x: number; y: number }[]) =>
    browser.send("Input.dispatchTouchEvent", { type, touchPoints });
  const start = performance.now();
  const sent = [touch("touchStart", { x: from[0], y: from[1] })];
  for (let move = 1; move <= MOVES; move++) {
    await new Promise((resolve) => setTimeout(resolve, start + (move * 1000) / 60 - performance.now()));
    const along = (axis: 0 | 1) => from[axis] + ((to[axis] - from[axis]) * move) / MOVES;
    sent.push(touch("touchMove", { x: along(0), y: along(1) }));
  }
  await Promise.all(sent);
  await touch("touchEnd");
}
