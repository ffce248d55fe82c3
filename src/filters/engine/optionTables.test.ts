/*
 * Checks the option tables and the menu rows built from them as one chain: titleOptions turns
 * catalogues into options, and severalRows turns options plus a record into marked rows. The
 * catalogues are small literals, so nothing has to be fetched. Labels are compared literally,
 * which ties these tests to the Spanish wording.
 */
import { expect, test } from "vitest";
import { durationSteps, prices, ratings, titleOptions } from "./optionTables";
import { hasTopic, severalRows } from "./pickerRows";

test("the steps of the ranges have round keys and the app's own labels", () => {
  const labels = (options: { value: string }[], ...places: number[]) => places.map((place) => options.at(place)!.value);
  expect(prices.slice(1, 4).map(({ key }) => key)).toEqual([0.4, 0.6, 0.8]);
  expect(labels(prices, 0, -1)).toEqual(["0.20 €", "30.00 €"]);
  // Place 65 is 1 + 65 × 0.1 = 7.5, and the top rating drops its decimal.
  expect(labels(ratings, 0, 65, -1)).toEqual(["1.0+ ★", "7.5+ ★", "10+ ★"]);
  expect(labels(durationSteps, 58, 59, 89, -2, -1)).toEqual(["59m", "1h", "1h 30m", "3h 20m", "3h 20m+"]);
  // The empty choice comes first here, so place and minutes agree: place 60 is 60 minutes, which a
  // menu still writes as "60m".
  expect(labels(titleOptions({}).toDuration!, 59, 60, 61)).toEqual(["59m", "60m", "1h 1m"]);
});

test("while the catalogues are missing, only the fixed options are offered", () => {
  const { available, genres, fromYear } = titleOptions({ genres: null });
  expect([available, genres, fromYear].map((options) => options!.map(({ value }) => value))).toEqual([
    ["Todo", "Mis sitios"],
    ["Todos"],
    ["Desde"],
  ]);
});

test("a menu marks what the record asks for and what it leaves out", () => {
  const genres = [
    { id: 1, name: "Drama", isTopic: false },
    { id: 2, name: "<i>Comedia</i>", isTopic: false },
    { id: 3, name: "Viajes en el tiempo", isTopic: true },
  ];
  const options = titleOptions({ genres }).genres!;
  const record = { genres: ["1"], withoutGenres: ["2"] };
  // The record holds ids as strings and the genres hold numbers, yet they must match.
  const marks = severalRows(options, record, "genres", "withoutGenres").map((row) => [row.active, row.activeWithout]);
  expect(marks).toEqual([
    [false, undefined],
    [true, false],
    [true, true],
    [false, false],
  ]);
  expect(severalRows(options, {}, "genres")[0]!.active).toBe(true);
  expect(severalRows(options, {}, "genres")[2]!.text).toBe("&lt;i&gt;Comedia&lt;/i&gt;");
  expect([hasTopic(genres, ["1"]), hasTopic(genres, ["1", "3"])]).toEqual([false, true]);
});
