/*
 * Checks, on one made-up series, which seasons can be chosen and which episodes count as seen. The
 * series goes through rightSeries first, so the cases also cover ids and numbers that come as
 * texts.
 */
import { expect, test } from "vitest";
import { availableSeasons, rightSeries, seenEpisodes } from "./seasonRules";

/** Extras and three seasons of three episodes, whose ids are season and number; numbers come as texts. */
const series = (lastAvailableEpisode: string | null) =>
  rightSeries({
    id: "5",
    lastAvailableEpisode,
    seasons: [0, 1, 2, 3].map((season) => ({
      season: String(season),
      episodes: [1, 2, 3].map((number) => ({ id: `${season}${number}`, season, episodeText: `0${number}` })),
    })),
  });

// With "22", season 2 keeps two of its three episodes and season 3 is never reached; with "23"
// season 2 is whole, but the list still ends there.
test.each([
  [null, []],
  ["2", []],
  ["23", ["1", "2"]],
  ["22", ["1", "2 in part"]],
  ["33", ["1", "2", "3"]],
])("with %s as the last episode that is out, the seasons to choose from are %o", (last, chips) => {
  const seasons = availableSeasons(series(last));
  expect(seasons.map(({ season, notAllAvailable }) => season + (notAllAvailable ? " in part" : ""))).toEqual(chips);
});

// Episode 22 is the last one out, so having seen up to season 3 gives no more than season 2.
test.each([
  [0, []],
  [1, [11, 12, 13]],
  [2, [11, 12, 13, 21, 22]],
  [3, [11, 12, 13, 21, 22]],
])("having seen up to season %i marks neither extras nor what is still to come", (lastSeen, ids) => {
  expect(seenEpisodes(series("22"), lastSeen).map(({ id }) => id)).toEqual(ids);
});
