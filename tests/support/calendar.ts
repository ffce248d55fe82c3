import type { Page } from "playwright-core";

/** When every test takes place unless it sets the clock: an evening on which the app has no seasonal offer to make. */
export const TODAY = new Date(2025, 9, 15, 19);

/** Milliseconds that the tests' time is ahead of the machine's. */
let ahead = 0;

export const now = (): number => Date.now() + ahead;

export function travelTo(time: Date): void {
  ahead = time.getTime() - Date.now();
}

/** Runs in a page. Unlike Playwright's clock, this leaves its timers and frames to the browser. */
function putForward(ahead: number): void {
  const { now } = Date;
  const shifted = () => now() + ahead;
  Date.now = shifted;
  globalThis.Date = new Proxy(Date, {
    construct: (Real, values, Made) => Reflect.construct(Real, values.length ? values : [shifted()], Made),
  });
}

/** Gives a phone the tests' date. */
export const shareDate = (page: Page): Promise<unknown> => page.context().addInitScript(putForward, ahead);

/** Lets an open phone catch up with the tests' date, as after hours in a pocket. */
export const catchUp = async (page: Page): Promise<void> =>
  page.evaluate(putForward, now() - (await page.evaluate(() => Date.now())));
