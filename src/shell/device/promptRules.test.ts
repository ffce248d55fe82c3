/*
 * Pins the limits of the prompt rules with a fixed clock, mostly by pairs of cases on either side
 * of a limit. Times are in seconds, as the rules expect.
 */
import { expect, test } from "vitest";
import { isRatingDue, isRestricted, type RatingMemory, summarySeason } from "./promptRules";

const DAY = 86400;
const now = 1_800_000_000;
const ago = (days: number) => now - days * DAY;

/**
 * Lies just past each limit: 28 days are more than 27, and 14 starts less the stored 11 make 3,
 * more than 2. The cases below change one or two fields to fall short.
 */
const asked: Partial<RatingMemory> = {
  installationDate: ago(100),
  openTimes: 14,
  ratingAppShownDate: ago(28),
  ratingAppShownRememberLater: 11,
  ratingAppShownRememberLaterTimes: 1,
  ratingAppShownVersion: 2,
};

// The comparisons are strict, so exactly 14 days is still too early. With an answer of version 1
// the stored 0 is ignored and 1 taken instead: 14 - 1 = 13 starts, which is enough.
test.each<[string, Partial<RatingMemory>, boolean]>([
  ["at the first start", {}, false],
  ["after 15 days and 8 starts", { installationDate: ago(15), openTimes: 8 }, true],
  ["after 15 days and 7 starts", { installationDate: ago(15), openTimes: 7 }, false],
  ["after 14 days", { installationDate: ago(14), openTimes: 8 }, false],
  ["a month and three starts after being put off", asked, true],
  ["too few starts after being put off", { ...asked, openTimes: 13 }, false],
  ["too few days after being put off", { ...asked, ratingAppShownDate: ago(27) }, false],
  ["after the fourth answer", { ...asked, ratingAppShownRememberLaterTimes: 4 }, false],
  ["after a final answer", { ...asked, ratingAppShownRememberLater: 0 }, false],
  ["after an answer of an earlier version", { ...asked, ratingAppShownRememberLater: 0, ratingAppShownVersion: 1 }, true],
])("the rating prompt %s", (_, memory, due) => {
  const nothing = { installationDate: 0, openTimes: 0, ratingAppShownDate: 0, ratingAppShownRememberLater: 0 };
  const rest = { ratingAppShownRememberLaterTimes: 0, ratingAppShownVersion: 0 };
  expect(isRatingDue({ ...nothing, ...rest, ...memory }, now)).toBe(due);
});

test("the year's summary is offered from 1 to 14 January", () => {
  // Months count from 0, so 11 is December and 0 is January.
  const days = [new Date(2026, 11, 31), new Date(2027, 0, 1), new Date(2027, 0, 14), new Date(2027, 0, 15), new Date(2027, 1, 1)];
  expect(days.map(summarySeason)).toEqual([false, { year: 2027 }, { year: 2027 }, false, false]);
});

// A confirmation of 13 days ago still holds although the service opens the links; after 15 days
// its answer counts again.
test.each([
  ["never confirmed, and the service opens them", 0, true, false, false],
  ["never confirmed, and the service closes them", 0, false, false, true],
  ["confirmed 13 days ago", ago(13), true, false, true],
  ["confirmed 15 days ago", ago(15), true, false, false],
  ["confirmed, but the service decides again", ago(1), true, true, false],
])("links to paid films: %s", (_, confirmed, active, forceDisableLocal, restricted) => {
  expect(isRestricted(confirmed, now, { active, forceDisableLocal }, false).restricted).toBe(restricted);
});
