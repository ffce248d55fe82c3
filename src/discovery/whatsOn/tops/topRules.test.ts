/*
 * Checks the rules of the rankings without a page: the groups and their filters, the order of the
 * countries, and the texts of a row. The year is passed in, so the results do not depend on
 * today's date.
 */
import { expect, test } from "vitest";
import type { Ficha } from "../../../titles/records";
import { processTopFichas, splitCountries, topsList } from "./topRules";

// Group 2 holds the years, and `slice(4)` cuts off "Top ". Eight single years end at 2019, so the
// span from 2000 overlaps them.
test("the years go from this one down to the first half of the last century", () => {
  expect(
    topsList(2026)[2]!
      .list.map(({ title }) => title.slice(4))
      .join(", "),
  ).toBe(
    "2026, 2025, 2024, 2023, 2022, 2021, 2020, 2019, 2000 - 2026, 1990 - 1999, 1980 - 1989, 1970 - 1979, 1960 - 1969, 1950 - 1959, 1900 - 1949",
  );
});

// Entry 1 is the series ranking, with `fichaType` 1, yet its page takes the group's first name.
// Entry 0 stands for all kinds and sends an empty list.
test("a genre narrows every ranking, and is named in it", () => {
  const [best, popular] = topsList(2026, { key: "genres", value: "5", title: "Drama" });
  expect(best!.title).toBe("Lo mejor valorado: Drama");
  expect(best!.list[1]!.vars).toEqual({
    fichaType: 1,
    order: "best_rating_reliable",
    genres: ["5"],
    title: "Top Mirvela: Drama",
  });
  expect(popular!.list[0]!.vars).toEqual({
    fichaType: [],
    order: "more_popular",
    genres: ["5"],
    title: "Top popularidad: Drama",
  });
});

// 2, 1 and 52 follow the order of the leading ids, and 7 is skipped as it is not given; 4 and 5
// keep their own order.
test("leading countries come first and once, as far as there are any", () => {
  const parts = splitCountries([4, 1, 52, 2, 5].map((id) => ({ id, name: "" })));
  expect(parts.map((some) => some.map(({ id }) => id).join())).toEqual(["2,1,52", "4,5"]);
});

// Covers rounding to two decimals, the singular for one vote, and a rating of 0, shown as dashes.
// A `start` of 40 makes the position 41.
test.for([
  [8.567, 12345, "8.57 12.345 votos"],
  [7, 1, "7.00 1 voto"],
  [0, 1000, "-- 1.000 votos"],
] as const)("a row of %f with %i votes says %s", ([rating, votes, text]) => {
  const [{ position, listRight } = {} as never] = processTopFichas([{ rating, votes } as Ficha], 40);
  expect([position, `${listRight?.text1} ${listRight?.text2} ${listRight?.text3}`]).toEqual([41, text]);
});
