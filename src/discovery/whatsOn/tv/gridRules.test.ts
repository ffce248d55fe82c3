/*
 * Checks the arithmetic of the grid, the merging of loaded windows, the progress of a broadcast
 * and the clean-up of what the service sends. The cases use plain numbers or whole hours counted
 * from zero, so that the expected values can be worked out by hand at 300 pixels an hour.
 */
import { expect, test } from "vitest";
import { broadcastProgress, rightBroadcast } from "./broadcastRules";
import {
  dayLabelPlace,
  gridOrigin,
  missingWindow,
  overviewBox,
  overviewShift,
  rightWindow,
  shownSpan,
  withWindow,
  wordsLead,
} from "./gridRules";

const HOUR = 3600;
const DAY = 24 * HOUR;
const hours = (from: number, to: number) => ({ from: from * HOUR, to: to * HOUR });

// Of 970 pixels, 70 go to the channels; a third of the other 900 is one hour, so the grid begins
// at 9 and shows three hours. Half the bar moves it by -3600 pixels, twelve hours later.
test("now stands at a third of the grid, and half the overview bar is twelve hours", () => {
  const origin = gridOrigin(10 * HOUR, 970);
  expect(shownSpan(origin, 0, 970)).toEqual(hours(9, 12));
  expect(shownSpan(origin, overviewShift(485, 970), 970)).toEqual(hours(21, 24));
});

// A day is 480 pixels, 20 for each hour. Hour 30 counts as 6 and hour -6 as 18.
test.for([
  [6, 120],
  [23, 460],
  [30, 120],
  [-6, 360],
])("hour %i lies at %i px of the overview bar, whichever day it is", ([hour, left]) => {
  expect(overviewBox(hours(hour!, hour! + 2), 0, 480)).toEqual({ left: expect.closeTo(left!), width: 40 });
});

// At hour 24 the next day begins at pixel 70, so the label of 150 ends just before it: 70 - 150 -
// 1 = -81.
test.for([
  ["waits where its day begins", -1, 370],
  ["stays at the edge during its day", 12, -1],
  ["is pushed out by the next day", 24, -81],
] as const)("a day's label %s", ([, hour, place]) => {
  expect(dayLabelPlace({ from: 0, to: DAY }, 150, hours(hour, hour + 1))).toBe(place);
});

// The third case hides 300 pixels of a cell 330 wide, but 100 are kept for the words, which leaves
// 230.
test.for([
  ["begins on screen", 10.5, 12, 0],
  ["began half an hour before", 9.5, 12, 150],
  ["is nearly over", 9, 10.1, 230],
  ["is over", 8, 10, 0],
] as const)("the words of a programme that %s", ([, from, to, lead]) => {
  expect(wordsLead({ start: from * HOUR, end: to * HOUR }, hours(10, 11))).toBe(lead);
});

test("a window is complete where every channel with broadcasts is, and what is loaded only widens", () => {
  const window = (...spans: number[][]) =>
    rightWindow({ channels: spans.map(([start, end]) => ({ broadcasts: end ? [{ start, end }] : null })) });
  const first = withWindow({}, window([10, 50], [], [20, 60]));
  // The latest start and the earliest end count, and the channel without broadcasts is passed
  // over.
  expect(first.complete).toEqual({ from: 20, to: 50 });
  expect(withWindow(first, window([40, 90])).complete).toEqual({ from: 20, to: 90 });
  // Without any broadcast the bounds are infinite, and the known span stays.
  expect(withWindow(first, window([])).complete).toEqual(first.complete);
});

// In the last case the hours reach to 60, more than a day past 11, so nothing is asked for
// although no span is complete.
test.for([
  ["inside what has come", { complete: hours(0, 20) }, undefined],
  ["past its end", { complete: hours(0, 10.5) }, "next"],
  ["before its start", { complete: hours(10.5, 20) }, "prev"],
  ["without any broadcast", {}, "next"],
  ["without any broadcast for days", { hours: hours(8, 60) }, undefined],
] as const)("a move %s", ([, loaded, missing]) => {
  expect(missingWindow(hours(10, 11), loaded)).toBe(missing);
});

// At exactly 200 all has gone by, yet the broadcast is over only after its end.
test.for([
  [50, 0, 0, false],
  [150, 0, 50, false],
  [100, 50, 50, false],
  [200, 0, 100, false],
  [201, 0, 100, true],
] as const)("at %i with an offset of %i a broadcast is at %i per cent", ([now, offset, percent, finalized]) => {
  expect(broadcastProgress({ start: 100, end: 200, offset }, now)).toEqual({ percent, finalized });
});

test("what the service sends is put right", () => {
  expect(rightBroadcast({ start: "5", ficha: { id: null } })).toEqual(expect.not.objectContaining({ ficha: expect.anything() }));
  // Ids sent as text become numbers, and the episode takes over the id of its title.
  expect(rightBroadcast({ ficha: { id: "3", episode: { id: "9" } } }).ficha).toEqual({ id: 3, episode: { id: 9, fichaId: 3 } });
  expect(rightBroadcast({ ficha: { id: 3, episode: {} } }).ficha).toEqual({ id: 3 });
  const { userSettings } = rightWindow({ userSettings: { onlyMine: true, channels: ["all"] } });
  expect(userSettings).toEqual({ onlyMine: 1, typeMarked: [], channels: [] });
});
