/*
 * Checks the season rules and the menu built on them, with small series written as strings of seen
 * and unseen episodes. `series` sends them through the same door and linking as a real answer, so
 * ids and numbers start as text and a season without episodes starts as null. Where a rule works
 * on cached seasons, the tests convert them with `withEntries` first.
 */
import { expect, test } from "vitest";
import { removeTags } from "../../app/values/text";
import type { Episode } from "../../titles/records";
import { seasonMenu } from "./seasonMenu";
import {
  episodesUpTo,
  fittingLogos,
  linkSeasons,
  rightSeasons,
  roomForLogos,
  seasonShownFirst,
  withEntries,
} from "./seasonRules";

/** Seasons by number, each as its episodes: "x" is seen, "-" is not. Episode 2 of season 1 has the id 12. */
function series(...listed: [season: number, episodes: string][]) {
  const seasons = rightSeasons(
    listed.map(([season, episodes]) => ({
      id: String(100 + season),
      season: String(season),
      name: `Temporada ${season}`,
      episodes: episodes
        ? [...episodes].map((sign, i) => ({ id: `${season}${i + 1}`, user: { viewed: sign === "x" ? "1" : "0" } }))
        : null,
    })),
  );
  // Also works out whether each season is viewed, which the tests of the first season and of the
  // menu rely on.
  linkSeasons(seasons, 7);
  return seasons;
}

test("episodes lead to their neighbours across seasons, also across one without episodes", () => {
  const seasons = series([1, "x-"], [2, ""], [3, "-"]);
  // Season 2 has no episodes, so nothing in it is unseen and it counts as viewed.
  expect(seasons.map(({ prevSeason, nextSeason, user }) => [prevSeason, nextSeason, user?.viewed])).toEqual([
    [undefined, 102, false],
    [101, 103, true],
    [102, undefined, false],
  ]);
  // Episode 12 is followed by 31, because the neighbours come from one list of all episodes.
  expect(seasons.flatMap(({ episodes }) => episodes).map((each) => [each.fichaId, each.prevEpisode, each.nextEpisode])).toEqual([
    [7, undefined, 12],
    [7, 11, 31],
    [7, 12, undefined],
  ]);
});

// No episode has the id 0, so a pending 0 leaves the choice to the seen marks. The third case
// lists season 2 before season 1 to show that the number decides, not the position.
test.for([
  ["that of the next episode to see", series([1, "xx"], [2, "x-"], [3, "--"]), 22, 2],
  ["the specials, when the next episode is one", series([1, "--"], [0, "-"]), 1, 0],
  ["the highest, when all numbered ones are seen", series([2, "x"], [1, "x"], [0, "-"]), 0, 2],
  ["the first numbered one, while episodes are to come", series([0, "-"], [1, "x"], [2, "x-"]), 0, 1],
  ["none of a series with specials only", series([0, "-"]), 0, undefined],
] as const)("the season shown first is %s", ([, seasons, pending, shown]) => {
  expect(seasonShownFirst(seasons, pending)?.season).toBe(shown);
});

test("marking up to an episode leaves the specials out", () => {
  const seasons = series([0, "-"], [1, "x-"], [2, "--"]).map(withEntries);
  expect(episodesUpTo(seasons, 21).map(({ id }) => id)).toEqual([11, 12, 21]);
  // No episode has the id 1: the search gives -1, and adding one makes the slice empty.
  expect(episodesUpTo(seasons, 1)).toEqual([]);
});

// Three logos need 66 pixels and fit in 70. Four need 88, so the dot's 14 come off first and 56
// pixels hold 2. With 10 pixels the result would be negative and is raised to 0.
test.for([
  [3, 70, 3],
  [4, 70, 2],
  [2, 10, 0],
])("of %i logos in %i pixels %i show", ([count, room, shown]) => {
  expect(fittingLogos(count!, room!)).toBe(shown);
});

test.each([
  [390, 5],
  [360, 3],
  [320, 1],
])("a window %i wide leaves room for %i logos beside the mark", (width, shown) => {
  // The added 14 cancels the dot's width: 390 - 280 leaves 110 pixels, which is exactly 5 logos of
  // 22.
  expect(fittingLogos(9, roomForLogos(width, true) + 14)).toBe(shown);
});

const last = { id: 21, season: 2, episodeText: "01" } as Episode;

test.for([
  [
    series([1, "x"], [2, "--"]),
    ["Marcar todas las temporadas", "Marcar hasta el capítulo 2X01", "|", "✓T1, Temporada 1", "T2, Temporada 2"],
  ],
  [series([2, "x-"]), ["Marcar todas las temporadas", "✓Marcar hasta el capítulo 2X01 (off)", "|", "T2, Temporada 2"]],
  [series([2, "x"], [0, "-"]), ["✓Desmarcar todas las temporadas", "|", "✓T2, Temporada 2", "|", "Extras"]],
] as const)("the menu of seasons, case %#", ([seasons, rows]) => {
  const shown = seasonMenu(seasons.map(withEntries), last).map(({ text, active, disabled }) =>
    text ? `${active ? "✓" : ""}${removeTags(text)}${disabled ? " (off)" : ""}` : "|",
  );
  expect(shown).toEqual(rows);
});
