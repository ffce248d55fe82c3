/*
 * Checks the figures and wording of the stats page without a browser page: chart inputs, counters,
 * widths, header titles, story texts and the repair of an answer. Tooltips are markup, so `read`
 * and `shown` first reduce them to plain text and bars to pairs of length and colour. Most
 * expected values are worked out by hand from small counts, so a change to a weight, scale or
 * rounding shows up here.
 */
import { expect, test } from "vitest";
import type { Column } from "../charts/columnGeometry";
import type { Only, RatedTitle, StatsCountry, Tally } from "../records";
import { rightStats } from "../screen/rightStats";
import { bestRatingTitle, shareMessage, tallyTitle } from "../stories/storyTexts";
import { dayInput, mapInput, spreadRows, tallyRows, weekColumns, yearColumns } from "./chartInputs";
import { colorScales, colors } from "./colors";
import { fichasLeftRight } from "./headerTitles";
import { generateResume } from "./texts";
import { calcAvailableWidth, spreadSize, tallyWidth } from "./widths";

/**
 * The dark theme's scales; the colours written out in the map's table belong to it.
 */
const { day: dayShades, map: mapShades } = colorScales(true);
/**
 * The order matters: breaks and stars are replaced while their tags are still there, and the last
 * step strips what tags remain.
 */
const read = (markup?: string) =>
  markup
    ?.replaceAll("<br>", " | ")
    .replace(/<i .*?<\/i>/g, "★")
    .replace(/<.*?>/g, "");
const shown = ({ text, items }: Column) => [read(text), ...items.map(({ percent, color }) => [percent, color])];

// One film outweighs 2 episodes (3 against 2) but not 4. Four episodes give place 1.33, the second
// shade, and 1,234 go far past the end and get the last. A day without plays of the wanted kind
// has no colour.
test.each<[number, number, Only, string | undefined, string]>([
  [1, 2, false, dayShades.movies[1], "2 Capítulos | 1 Película"],
  [1, 4, false, dayShades.series[1], "4 Capítulos | 1 Película"],
  [0, 1234, "series", dayShades.series[3], "1.234 Capítulos"],
  [0, 2, "movies", undefined, "Nada"],
  [0, 0, false, undefined, "Nada"],
])("a day with %i films and %i episodes, limited to %s", (movies, episodes, only, color, text) => {
  const day = { movies, episodes, day: "3 Ene", dayLong: "3 de enero", reached: true };
  // The second day is not reached yet, so it is disabled and has no tooltip. Its text "4" has no
  // letters, so its month is empty.
  const [past, coming] = dayInput({ firstWeekDay: 1, days: [day, { ...day, day: "4", reached: false }] }, only, dayShades).days;
  expect({ ...past, text: read(past!.text) }).toEqual({ color, month: "Ene", disabled: false, text: `3 de enero | ${text}` });
  expect(coming).toMatchObject({ month: "", disabled: true, text: undefined });
});

test("weeks show both kinds on one scale, and the service's texts as texts", () => {
  const [week] = weekColumns([{ week: "<b>1", days: "1 - 7", movies: 10, episodes: 30 }], false);
  // The "<b>" survives `read` as entities, which proves that it was escaped; as a real tag it
  // would have been stripped. On the shared scale the 30 episodes reach 1 and the 10 films 0.5.
  expect(shown(week!)).toEqual(["30 Capítulos | 10 Películas | &lt;b&gt;1 | 1 - 7", [1, colors.series], [0.5, colors.movies]]);
});

test("genres have ten rows: shares of the largest count, or ratings out of ten", () => {
  // Drama's 8 is the top: its series' bar is 2 / 8 = 0.25, in front of a full one for the films.
  // Terror has no films, so it gets a single bar of 4 / 8.
  const drama: Tally = { name: "Drama", count: 8, series: 2, movies: 6, percent: 40, rating: 6, votes: 3 };
  const entries = [drama, { ...drama, name: "Terror", count: 4, series: 4, movies: 0, rating: 0 }];
  const { rows, names } = tallyRows(entries, false);
  expect([rows.length, names]).toEqual([10, ["Drama", "Terror"]]);
  expect(rows.slice(0, 3).map(shown)).toEqual([
    ["40% | 2 Series | 6 Películas", [0.25, colors.series], [1, colors.movies]],
    ["40% | 4 Series", [0.5, colors.series]],
    ["0% | Nada", [0, colors.series]],
  ]);
  // By rating, the text counts the 3 votes and not the 8 titles, and the bar is 6 / 10. Terror's
  // rating of 0 takes its name off the list.
  const rated = tallyRows(entries, "movies", true);
  expect([shown(rated.rows[0]!), rated.names]).toEqual([["6.00★ | 3 Películas", [0.6, colors.rating]], ["Drama"]]);
});

test("ratings and release years join the rows of their three lists", () => {
  const rows = (...counts: number[]) => counts.map((count, i) => ({ count, rating: 7 + i, year: 2020 + i, percent: 10 * count }));
  // In each row `all` is the sum of the other two: 2 + 6 and 4 + 0.
  const lists = { all: rows(8, 4), series: rows(2, 4), movies: rows(6, 0) };
  // The second row comes first because the spread is reversed. Its bar is 4 / 8, measured against
  // the larger row.
  expect(shown(spreadRows(lists, false)[0]!)).toEqual(["8★ | 4 Series | 40%", [0.5, colors.series]]);
  // A percentage of 0 is left out of the text instead of being written as "0%".
  expect(shown(spreadRows(lists, "movies")[0]!)).toEqual(["8★ | Nada", [0, colors.movies]]);
  expect(shown(yearColumns(lists, false)[0]!)).toEqual([
    "2020 | 2 Series | 6 Películas",
    [0.25, colors.series],
    [1, colors.movies],
  ]);
  // By rating, the year moves from the top of the tooltip to its last line.
  expect(shown(yearColumns(lists, "series", true)[1]!)).toEqual(["8.00★ | 4 Series | 2021", [0.8, colors.rating]]);
});

// Spain's 4 series weigh 12 against its 6 films, so it gets the last series shade. France's 4
// films, measured against that 12, land on the sixth films shade. Peru is known by name alone and
// so reads "Nada". A rating of 0, as in the row for Spain's films, adds no line.
test.each<[Only, string, string | undefined, string]>([
  [false, "ES", "#00a043", "España | 4 Series | 6 Películas | 7.13★"],
  [false, "FR", "#9a5810", "Francia | 4 Películas"],
  ["series", "FR", undefined, "Francia | Nada"],
  ["movies", "ES", "#ff8600", "España | 6 Películas"],
  [false, "PE", undefined, "Perú | Nada"],
])("the map limited to %s shows %s", (only, iso, color, text) => {
  const countries: StatsCountry[] = [
    { iso: "ES", name: "España", series: 4, movies: 6, count: 10, rating: { all: 7.125, series: 0, movies: 0 } },
    { iso: "FR", name: "Francia", series: 0, movies: 4, count: 4, rating: { all: 0, series: 0, movies: 0 } },
  ];
  const country = mapInput({ PE: "Perú" }, countries, only, mapShades)[iso]!;
  expect([country.color, read(country.text)]).toEqual([color, text]);
});

test("a counter of one has its word in the singular", () => {
  const counters = generateResume({ count: 1, hours: 1234, ratings: 0, reviews: 1, countries: 1, lists: 2 }, "series");
  expect(counters.map(({ value, name }) => `${value} ${name}`).join()).toBe(
    "1 Capítulo,1234 Horas,0 Valoraciones,1 Crítica,1 País,2 Listas",
  );
});

// After the screen come the available width, the width of one tally chart and the width of the
// rating spread.
test.each([
  [400, 364, 172, 204],
  [800, 764, 134, 504],
  [1200, 1100, 200, 294],
  [1600, 1400, 200, 344],
])("a screen of %i px", (screen, ...expected) => {
  const widths = calcAvailableWidth(screen);
  expect([widths.availableWidth, tallyWidth(widths), spreadSize(widths).width]).toEqual(expected);
});

test("either side of the header gets films and series in turn", () => {
  const titles = (...ids: number[]) => ids.map((id) => ({ ficha: { id } }) as RatedTitle);
  // The titles are dealt as 1, 11, then 12, 2 with the pair turned round, then 3. Even places go
  // left and odd ones right, which gives 1, 12, 3 and 11, 2.
  const best = { all: [], movies: titles(1, 2, 3), series: titles(11, 12) };
  expect(fichasLeftRight(best)).toEqual({ fichasLeft: titles(1, 12, 3), fichasRight: titles(11, 2) });
  expect(fichasLeftRight(best, "movies")).toEqual({ fichasLeft: titles(1, 3), fichasRight: titles(2) });
});

// A period that ends in the current year, 2024 here, reads "Hasta la fecha" instead of "Resumen".
// The address names the year for a single year and not for a range or for all time.
test.each([
  [0, 0, "Todas las estadísticas de Ana en Mirvela web/user/7/stats"],
  [2022, 0, "2022 Resumen del año de Ana en Mirvela web/user/7/stats/2022"],
  [2024, 0, "2024 Hasta la fecha de Ana en Mirvela web/user/7/stats/2024"],
  [2019, 2021, "2019 - 2021 Resumen de los años de Ana en Mirvela web/user/7/stats"],
  [2022, 2024, "2022 - 2024 Hasta la fecha de Ana en Mirvela web/user/7/stats"],
])("the period from %i to %i is shared in words", (year, yearEnd, message) => {
  expect(shareMessage({ id: 7, name: "Ana", year, yearEnd, currentYear: 2024, singleYear: year > 0 && !yearEnd }, "web")).toBe(
    message,
  );
});

test("the headings of stories name their kind and year", () => {
  expect([
    bestRatingTitle(false, 2024),
    bestRatingTitle("series", 2024),
    bestRatingTitle("movies"),
    tallyTitle("Países", "movies"),
  ]).toEqual([
    "Mejor valorado estrenado en 2024",
    "Series mejor valoradas estrenadas en 2024",
    "Películas mejor valoradas",
    "Países de películas más vistos",
  ]);
});

test("what an answer lacks, or sends as text, is put right", () => {
  // Ids, ratings and years arrive as text, a list is null or absent, and one entry has no title.
  const stats = rightStats({
    year: "",
    years: ["2024"],
    bestRating: { all: [{ ficha: { id: "4" }, rating: "7.5" }, { ficha: null }], series: null },
    curiosities: { movies: { first: false, lowest: [], highest: { rating: 0 } } },
  });
  expect(stats).toMatchObject({ year: 0, years: [2024], cast: { bestRating: { movies: [] } }, resume: { all: { hours: 0 } } });
  // The entry without a title is dropped, not kept with gaps, and each of the three lists exists
  // even when empty.
  expect(stats.bestRating).toEqual({ all: [{ ficha: { id: 4 }, rating: 7.5 }], series: [], movies: [] });
  // `false`, an empty list and an object with nothing but a rating all count as no title.
  expect(stats.curiosities.movies).toEqual({});
});
