/*
 * Measures how smoothly the TV grid scrolls sideways on a slowed-down page. The broadcasts'
 * response is intercepted and its channels multiplied, so the route has to stand before the page
 * is loaded. Swipes then repeat until the grid has moved by a whole day, and the gaps between
 * their frames end up in one table.
 */
import { expect, test } from "vitest";
import type { TvWindow } from "../src/discovery/whatsOn/tv/records.ts";
import { openSignedIn, run, shown } from "../tests/support/phone.ts";
import { frames, slowDown, smoothness, swipe } from "./measure.ts";

const CHANNELS = 40;
const HOURS = 24;
const HOUR_WIDTH = 300;

test("the TV grid is dragged through a day", async () => {
  const page = await openSignedIn();
  await page.route("**/api/json/get/tv_broadcasts/**", async (route) => {
    const json = (await (await route.fetch()).json()) as { result: TvWindow };
    const { channels } = json.result;
    // Repeats the received channels under new ids: of 15, id 17 copies the one at 2.
    json.result.channels = Array.from({ length: CHANNELS }, (_, id) => ({ ...channels[id % channels.length]!, id }));
    await route.fulfill({ json });
  });
  await run(page, 'mirvela.loadPage("tv_broadcasts")');
  const grid = shown(page, "tv_broadcasts");
  await expect.poll(() => grid.locator(".tvBroadcastChannel").count()).toBe(CHANNELS);
  await page.waitForTimeout(2000);
  const browser = await slowDown(page);
  const moved = () => grid.locator(".tvBroadcasts--broadcasts > div").evaluate(({ style }) => -new DOMMatrix(style.transform).e);
  const gaps: number[] = [];
  while ((await moved()) < HOURS * HOUR_WIDTH) gaps.push(...(await frames(page, () => swipe(browser, [345, 500], [35, 500]))));
  const cells = await grid.locator(".tvBroadcast").count();
  console.table({ [`${HOURS} hours of ${CHANNELS} channels`]: { ...smoothness(gaps), "cells drawn": cells } });
});
