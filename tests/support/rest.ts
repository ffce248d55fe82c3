import type { Page } from "playwright-core";

/**
 * Lets time pass on the page's own timers, after the input so far has reached it. So whatever the app had set for an
 * earlier moment has run by then, however busy the machine is.
 */
export const letPass = (page: Page, milliseconds: number): Promise<void> =>
  page.evaluate(async (milliseconds) => {
    await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve, milliseconds));
  }, milliseconds);

/** Ends when all that slides, grows or fades has arrived; `after` is for what a timer of the app sets off. */
export async function atRest(page: Page, { after = 0 } = {}): Promise<void> {
  await letPass(page, after);
  await page.waitForFunction(() =>
    document.getAnimations().every(({ playState, effect, timeline }) => {
      const ends = timeline === document.timeline && Number.isFinite(effect?.getComputedTiming().endTime);
      return playState !== "running" || !ends;
    }),
  );
}
