/*
 * Times taps in the seasons tab of a very long series on a slowed-down browser. timeOf runs a list
 * of taps one after another and gives their median. The rows of the table are measured in the
 * order they are written, and the later ones need the tab that the first has left open.
 */
import { expect, test } from "vitest";
import { action } from "../src/app/actions/action.ts";
import { openSignedIn, shown } from "../tests/support/phone.ts";
import { openTitle } from "../tests/support/series.ts";
import { median, ms, slowDown, tapTime } from "./measure.ts";

const LONGEST_SERIES = 3034;

test("the seasons tab of a series of 30 seasons", async () => {
  const page = await openSignedIn({ user: "nerea" });
  await openTitle(page, LONGEST_SERIES);
  await slowDown(page);
  /** The median of these taps; each comes once the one before has come to rest. */
  const timeOf = async (taps: string[], before?: string) => {
    const times: number[] = [];
    for (const tap of taps) {
      // Leaves the tab again so that the next tap really opens it; the time of this tap is thrown
      // away.
      if (before) await tapTime(page, before);
      await page.waitForTimeout(700);
      times.push(await tapTime(page, tap));
    }
    return ms(median(times));
  };
  const five = (tap: string) => Array<string>(5).fill(tap);
  // Five different seasons, because a season has just one first visit.
  const seasons = [5, 11, 17, 23, 29].map((season) => action("fichaGoToSeason", season));
  console.table({
    "open the tab (aim 100 ms)": await timeOf(five(action("selectTab", "episodes")), action("selectTab", "info")),
    "first visit of a season (aim 100 ms)": await timeOf(seasons),
    "open the menu of seasons (aim 100 ms)": await timeOf(five(action("markSeasons", 29))),
    "mark or unmark all 700 episodes (aim 100 ms)": await timeOf(five(action("markAllSeasons"))),
  });
  // Marking and unmarking take turns, and five taps are an odd number, so the last one leaves all
  // 30 seasons marked.
  expect(await shown(page, "ficha").locator(".fichaSeasonMark.viewed").count()).toBe(30);
});
