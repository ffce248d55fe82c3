import { test } from "vitest";
import { openSignedIn, run } from "../tests/phone.ts";
import { heapMB, mb, median, ms, slowDown } from "./measure.ts";

const ROUNDS = 50;

test("opening pages and going back", async () => {
  const page = await openSignedIn();
  await run(page, 'mirvela.loadPage("explore")');
  await page.waitForTimeout(2000);
  const browser = await slowDown(page);

  /** From the tap until the frame after it has been drawn. */
  const time = (action: string) =>
    page.evaluate(async (action) => {
      const carrier = document.body.appendChild(document.createElement("button"));
      carrier.dataset.onclick = action;
      const start = performance.now();
      carrier.click();
      await new Promise<void>((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
      carrier.remove();
      return performance.now() - start;
    }, action);

  const opened: number[] = [];
  const left: number[] = [];
  const round = async () => {
    opened.push(await time('mirvela.loadPage("settings_night_mode_theme")'));
    await page.waitForTimeout(100);
    left.push(await time("mirvela.goBack()"));
    await page.waitForTimeout(100);
  };
  await round();
  const before = await heapMB(browser);
  for (let i = 0; i < ROUNDS; i++) await round();
  await run(page, 'mirvela.loadPage("lists")', "mirvela.goBack()");
  await page.waitForTimeout(1000);
  console.table({
    "open a page": ms(median(opened)),
    "go back": ms(median(left)),
    "heap before": mb(before),
    [`heap after ${ROUNDS} pages`]: mb(await heapMB(browser)),
  });
});
