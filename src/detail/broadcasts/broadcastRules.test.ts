/*
 * Checks two pure rules: where withGaps puts separators, and how fichaTvBroadcastsPrepare folds
 * days and counts what it folds.
 */
import { expect, test } from "vitest";
import { fichaTvBroadcastsPrepare, rightDays, withGaps } from "./broadcastRules";

test.each([
  ["touch", "1-2 2-3", []],
  ["leave time between them", "1-2 4-5", ["2-4"]],
  ["overlap", "1-3 2-4", []],
  ["lie within a long one", "1-9 2-3 5-6 10-11", ["9-10"]],
])("broadcasts that %s", (_, times, gaps) => {
  // Each span doubles as label and number. In "1-9 2-3 5-6 10-11" the latest end stays 9 although
  // later broadcasts end sooner, so the gap is 9-10 and not 6-10.
  const broadcasts = times.split(" ").map((span) => {
    const [startHour = "", endHour = ""] = span.split("-");
    return { startHour, endHour, start: Number(startHour), end: Number(endHour) };
  });
  const found = withGaps(broadcasts).filter(({ separator }) => separator);
  expect(found.map(({ startHour, endHour }) => `${startHour}-${endHour}`)).toEqual(gaps);
});

test("two days with the user's channels show; days without them don't count, and each other channel counts once", () => {
  const [own, other] = [
    { id: 1, userChannel: 1 },
    { id: "2", userChannel: "0" },
  ];
  // The fifth day is the third with an own channel, so it alone adds to hiddenDays. The ids "2"
  // and 2 become the same number in rightDays and count as one channel.
  const given = [[own], [other], null, [own, { ...other, id: 2 }], [own], [other]].map((channels) => ({ channels }));
  const { days, ...counts } = fichaTvBroadcastsPrepare(rightDays(given));
  expect(days.map((day) => !day.hiddenDay && !day.allChannelsHidden)).toEqual([true, false, false, true, false, false]);
  expect(counts).toEqual({ hiddenDays: 1, hiddenChannels: 1 });
});
