/*
 * Checks the counting and marking rules on small made-up seasons, without a document. The fixture
 * numbers seasons from 0 and has the first two episodes of each seen, which the expected counts
 * rest on.
 */
import { expect, test } from "vitest";
import type { Season } from "../records";
import { countReleased, markInSeasons, progressText, seenAfter } from "./episodeRules";

/** Seasons with that many episodes, whose ids are 100 × the season plus their number. */
const seasons = (...lengths: number[]): Season[] =>
  lengths.map((length, season) => ({
    id: season,
    season,
    name: "",
    rating: 0,
    votes: 0,
    episodes: Array.from({ length }, (_, i) => ({ id: 100 * season + i + 1, episode: i + 1, user: { viewed: i < 2 } })),
  }));

// Season 0 is dropped before the last episode is looked up: 203 gives 8 + 3 = 11, while 0 and
// special 2 are not found, so all 8 + 10 count.
test.each([
  ["the third episode of the second season", 203, [11, 4]],
  ["an unknown one", 0, [18, 4]],
  ["a special", 2, [18, 4]],
])("with %s as the last one released, specials never count", (_, last, [available, viewed]) => {
  expect(countReleased(seasons(5, 8, 10), last)).toEqual({ availableEpisodes: available, viewedEpisodes: viewed });
});

// Unclamped, the last two rows would give -1 and 11.
test.each([
  // seen, was viewed, is viewed → seen, of 10
  [3, false, true, 4],
  [3, true, true, 3],
  [3, true, false, 2],
  [0, true, false, 0],
  [10, false, true, 10],
])("with %s seen, an episode going from %s to %s leaves %s", (seen, was, is, expected) => {
  expect(seenAfter(seen, 10, was, is)).toBe(expected);
});

test("progress tells how many episodes are left while it is more than one", () => {
  expect([4, 9, 10].map((seen) => progressText(seen, 10))).toEqual([
    "4/10 capítulos ·\u00a06\u00a0restantes",
    "9/10 capítulos",
    "10/10 capítulos",
  ]);
});

test("a season is seen when all its episodes are", () => {
  // Season 1 lacks only 103; season 2 starts fully seen.
  const all = seasons(0, 3, 2);
  expect(markInSeasons(all, new Set([103]), true)).toEqual([all[1]]);
  expect(all[1]!.user?.viewed).toBe(true);
  markInSeasons(all, new Set([101, 201]), false);
  // Season 0 holds none of the ids, so its user stays unset.
  expect(all.map(({ user }) => user?.viewed)).toEqual([undefined, false, false]);
});
