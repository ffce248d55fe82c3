/*
 * Checks the pure rules of a title's screen with tables of cases, most of them placed right at the
 * borders where a result changes. The header's landmarks are also tried together with `lookAt`,
 * which turns a scroll position into flags.
 */
import { expect, test } from "vitest";
import { lookAt } from "../../shell/scrolling/headerPosition";
import type { TitleSeason } from "./records";
import { landmarksFor, linkTarget, profitOf, shortDuration } from "./titleRules";

// Width and height must both reach a step: 600 x 459 still gives 277, and 1300 x 819 stays at 377.
test.each([
  [599, 460, 277],
  [600, 459, 277],
  [600, 460, 377],
  [1300, 819, 377],
  [1300, 820, 477],
])("in a window of %i x %i the tabs are pinned after %i", (width, height, pinned) => {
  expect(landmarksFor(width, height).pinned).toBe(pinned);
});

// For 390 x 844 the landmarks are 147, 205 and 277. Each pair of rows stands on a landmark and one
// past it, so a change happens just after the landmark, not on it.
test.each([
  [147, ["overCover"]],
  [148, []],
  [205, []],
  [206, ["titled"]],
  [277, ["titled"]],
  [278, ["titled", "pinned"]],
])("scrolled by %i, a phone's header is %j", (position, expected) => {
  // Keeps the names of the flags that are true, in the order in which `lookAt` returns them.
  const look = Object.entries(lookAt(position, landmarksFor(390, 844)));
  expect(look.filter(([, holds]) => holds).map(([name]) => name)).toEqual(expected);
});

test.each([
  ["1 hora 35 minutos", "1 h 35 min"],
  ["2 horas 1 minuto", "2 h 1 min"],
])("%s is written %s", (text, short) => expect(shortDuration(text)).toBe(short));

// Two rows end in a half: 150.5 - 100 = 50.5 becomes 51, while 2.5 - 301 = -298.5 becomes -298,
// since `Math.round` goes upwards. The sign is dropped after rounding, hence 298.
test.each([
  [0, 500, undefined],
  [500, 0, undefined],
  [100, 301, { revenueColor: "green", revenueDiff: 51, revenueDiffColor: "green" }],
  [100, 150, { revenueColor: "green", revenueDiff: 25, revenueDiffColor: "red" }],
  [301, 5, { revenueColor: "red", revenueDiff: 298, revenueDiffColor: "red" }],
])("a budget of %i and a revenue of %i", (budget, revenue, expected) => {
  expect(profitOf({ budget, revenue })).toEqual(expected);
});

/**
 * Holds the awkward cases: a season 0, two episodes that share their numbers, and a season whose
 * id is 0.
 */
const seasons = [
  { id: 10, season: 0, episodes: [{ id: 100, season: 0, episode: 1 }] },
  { id: 11, season: 1, episodes: [110, 111].map((id) => ({ id, season: 1, episode: 1 })) },
  { id: 0, season: 2, episodes: [] },
] as TitleSeason[];

// Episode 1 of season 1 must lead to 111, the later of the two. An episode without a season leads
// nowhere, and neither does season 2, which is found but has no id to open.
test.each([
  [{}, undefined],
  [{ episode: 1 }, undefined],
  [{ season: 0 }, { page: "season", id: 10 }],
  [
    { season: 0, episode: 1 },
    { page: "episode", id: 100 },
  ],
  [
    { season: 1, episode: 1 },
    { page: "episode", id: 111 },
  ],
  [{ season: 1, episode: 5 }, undefined],
  [{ season: 2 }, undefined],
])("a link to %j leads to %j", (link, target) => expect(linkTarget(seasons, link)).toEqual(target));
