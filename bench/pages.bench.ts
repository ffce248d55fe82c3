import { test } from "vitest";
import { openSignedIn, run } from "../tests/phone.ts";
import { heapMB, mb, median, ms, slowDown, tapTime } from "./measure.ts";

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
