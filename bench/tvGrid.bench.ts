import { expect, test } from "vitest";
import type { TvWindow } from "../src/discovery/whatsOn/tv/records.ts";
import { openSignedIn, run, shown } from "../tests/phone.ts";
import { frames, slowDown, smoothness, swipe } from "./measure.ts";

const CHANNELS = 40;
/** An hour is as wide as each of these drags is long. */
const HOURS = 24;

test("the TV grid is dragged through a day", async () => {
  const page = await openSignedIn();
  await page.route("**/api/json/get/tv_broadcasts/**", async (route) => {
    const json = (await (await route.fetch()).json()) as { result: TvWindow };
    const { channels } = json.result;
    json.result.channels = Array.from({ length: CHANNELS }, (_, id) => ({ ...channels[id % channels.length]!, id }));
    await route.fulfill({ json });
  });
  await run(page, 'mirvela.loadPage("tv_broadcasts")');
  const grid = shown(page, "tv_broadcasts");
  await expect.poll(() => grid.locator(".tvBroadcastChannel").count()).toBe(CHANNELS);
  await page.waitForTimeout(2000);
  const browser = await slowDown(page);
  const gaps = await frames(page, async () => {
    for (let hour = 0; hour < HOURS; hour++) await swipe(browser, [355, 500], [35, 500]);
  });
  const moved = await grid.locator(".tvBroadcastsRows").evaluate((rows) => rows.getBoundingClientRect().left);
  expect(moved).toBeLessThan(-300 * (HOURS - 1));
  const cells = await grid.locator(".tvBroadcast").count();
  const laidOut = await grid.locator(".tvBroadcast:not([hidden])").count();
  console.table({ [`${HOURS} hours of ${CHANNELS} channels`]: { ...smoothness(gaps), cells, "laid out": laidOut } });
});
