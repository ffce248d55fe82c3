/*
 * Answers the two screens of releases, a calendar month and a list that can be scrolled both ways
 * from today, and gives the key of the feeds. Each screen passes its filters through its own saved
 * ones and then asks `releaseDays` for the days in a range.
 */
import type { ReleaseDay, ReleaseFilters } from "../../../src/discovery/whatsOn/releases/records.ts";
import { DAY } from "../../server/clock.ts";
import { dayDistance, dayText } from "../../server/days.ts";
import { type Call, get } from "../../server/endpoint.ts";
import { feedKey } from "./feeds.ts";
import { type Premiere, releaseDays, releaseFilters, toRelease } from "./releases.ts";

const DAYS_AT_ONCE = 7;

const sentFilters = (call: Call<keyof ReleaseFilters>): ReleaseFilters => ({
  onlyMine: call.flag("onlyMine"),
  fichaType: call.numbers("fichaType"),
  typeMarked: call.list("typeMarked"),
});

const toDay = ([day, premieres]: [number, Premiere[]], call: Call): ReleaseDay => ({
  day: new Date(day * 1000).getDate(),
  releases: premieres.map((premiere) => toRelease(premiere, call)),
});

get("calendar", "v1.2", (call) => {
  const userSettings = releaseFilters.calendar.take(call, sentFilters(call));
  // The month is sent from 1 but `Date` counts from 0, and it carries over the year: for December,
  // `start(1)` is month 12, the next January. That moment is the end of the range and is not part
  // of it.
  const start = (later: number) => new Date(call.number("year"), call.number("month") - 1 + later).getTime() / 1000;
  return { result: { userSettings, days: releaseDays(call, userSettings, start(0), start(1)).map((day) => toDay(day, call)) } };
});

/** A cursor is the last day that was sent to that side. The kind of title is a tab of the screen, and isn't remembered. */
get("coming_soon", "v1", (call) => {
  const now = call.state.clock.now();
  const sent = sentFilters(call);
  // The kind is saved as empty, and what was sent is put back only for this answer.
  const userSettings = releaseFilters.coming_soon.take(call, { ...sent, fichaType: [] });
  const all = releaseDays(call, { ...userSettings, fichaType: sent.fichaType }, now - 365 * DAY, now + 365 * DAY);
  const [prev, next] = [call.number("prev"), call.number("next")];
  // The place in `all` where the window meets the cursor: how many days come before `prev`, or up
  // to and including `next`, or up to now when there is no cursor.
  const meeting = all.filter(([day]) => (prev ? day < prev : day <= (next || now))).length;
  // With 40 days up to now, the first answer has places 37 to 46: three days already out and seven
  // to come. Going back from there gives 30 to 36, and going on gives 47 to 53.
  const from = next ? meeting : Math.max(0, meeting - (prev ? DAYS_AT_ONCE : 3));
  const to = prev ? meeting : meeting + DAYS_AT_ONCE;
  const window = all.slice(from, to);
  const days = window.map(([day, premieres]) => ({
    ...toDay([day, premieres], call),
    date: { text: dayText(day), nowDiff: dayDistance(day, now), reached: day <= now },
  }));
  // Going back, the days are sent with the nearest first. The cursors are read from `window`,
  // which keeps the order of time.
  return {
    result: { userSettings, days: prev ? days.reverse() : days },
    pagination: {
      prev: { have: from > 0, value: window[0]?.[0] ?? 0 },
      next: { have: to < all.length, value: window.at(-1)?.[0] ?? 0 },
    },
  };
});

get("feed_ukfp", "v1", ({ account, state }) => ({ result: { ukfp: feedKey(account, state) } }));
