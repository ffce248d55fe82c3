/*
 * Checks which editions `editionsOf` finds for a season and how `detailsOf` words them. The
 * samples pass `rightSections` first and mix numbers with numeric strings, so the conversion is
 * tested along the way.
 */
import { expect, test } from "vitest";
import { detailsOf, editionsOf, rightSections } from "./editionRules";

const sections = rightSections([
  {
    section: 1,
    dvd: [
      { title: "all", seasons: { all: 1 } },
      { title: "unnamed", seasons: { start: "", end: null } },
    ],
  },
  {
    section: "2",
    dvd: [
      { title: "1-3", seasons: { start: "1", end: "3" } },
      { title: "2", seasons: { start: 2, end: "2" } },
    ],
  },
]);

// Season 3 is within "1-3" but not "2"; for season 4 the second section has no edition left and
// vanishes, hence one inner list.
test.each([
  [0, [["all"]]],
  [2, [["all"], ["1-3", "2"]]],
  [3, [["all"], ["1-3"]]],
  [4, [["all"]]],
])("season %i is in the editions %j", (season, titles) => {
  expect(editionsOf(sections, season).map(({ dvd }) => dvd.map(({ title }) => title))).toEqual(titles);
});

test("an edition names the seasons that it holds", () => {
  expect(sections.flatMap(({ dvd }) => dvd).map(detailsOf)).toEqual([
    ["Serie completa"],
    [],
    ["Temporadas 1 - 3"],
    ["Temporada 2"],
  ]);
});
