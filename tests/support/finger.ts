import type { Page } from "playwright-core";
import { letPass } from "./rest.ts";

type Point = [x: number, y: number];

/**
 * Options of a test whose finger races a timer of the app, such as that of a long touch: a busy machine may hold it up in
 * the middle. No other test is tried twice, which would hide the app's own races.
 */
export const againstTheClock = { retry: 2 };

/** A finger that rests for longer means to hold what is under it. */
const LONG_TOUCH = 300;

interface Manner {
  /** The system takes the touch away. */
  cancelled?: boolean;
  steps?: number;
  /** Milliseconds before it moves, and again before it lifts. */
  rest?: number;
  /** What the test does while the finger is still down at the end of its way. */
  meanwhile?(): Promise<unknown>;
}

/**
 * Moves a finger over the screen, through the browser's own input. The touches carry the times at which a finger would make
 * them, however long this machine takes.
 */
export async function drag(page: Page, from: Point, to: Point, manner: Manner = {}): Promise<void> {
  const { cancelled = false, steps = 12, rest = 0, meanwhile } = manner;
  const browser = await page.context().newCDPSession(page);
  let timestamp = Date.now() / 1000;
  const touch = (type: "touchStart" | "touchMove" | "touchEnd" | "touchCancel", ...touchPoints: { x: number; y: number }[]) =>
    browser.send("Input.dispatchTouchEvent", { type, touchPoints, timestamp });
  const wait = async (time: number) => {
    timestamp += time / 1000;
    await (time > LONG_TOUCH ? letPass(page, time) : page.waitForTimeout(time));
  };
  const start = touch("touchStart", { x: from[0], y: from[1] });
  // Without a rest the first move goes out with the touch, or a stalled machine would make a long one of it.
  if (rest) await start.then(() => wait(rest));
  for (let step = 1; step <= steps; step++) {
    const along = (axis: 0 | 1) => from[axis] + ((to[axis] - from[axis]) * step) / steps;
    await Promise.all([start, touch("touchMove", { x: along(0), y: along(1) })]);
    await wait(16);
  }
  await meanwhile?.();
  await wait(rest);
  await touch(cancelled ? "touchCancel" : "touchEnd");
  await letPass(page, 0);
  await browser.detach();
}

/** Two quick taps, a fifth of a second apart by their own clock, however long that takes which the test does `between` them. */
export async function tapTwice(page: Page, x: number, y: number, between?: () => Promise<unknown>): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const start = Date.now() / 1000 - 0.3;
  const tap = (later: number) =>
    (["touchStart", "touchEnd"] as const).map((type, i) =>
      browser.send("Input.dispatchTouchEvent", {
        type,
        touchPoints: i ? [] : [{ x, y }],
        timestamp: start + later + i * 0.05,
      }),
    );
  const first = tap(0);
  if (between) await Promise.all(first).then(between);
  await Promise.all([...first, ...tap(0.2)]);
  await browser.detach();
}

/** For touches that go on while the test looks at the screen: each call names where all fingers are now. */
export async function fingers(page: Page) {
  const browser = await page.context().newCDPSession(page);
  return (type: "touchStart" | "touchMove" | "touchEnd", ...points: { x: number; y: number }[]) =>
    browser.send("Input.dispatchTouchEvent", { type, touchPoints: points.map((point, id) => ({ ...point, id })) });
}
