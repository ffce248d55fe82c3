/*
 * Checks which sentence `refusalText` chooses for each form of the service's answer, and how it
 * writes the release in it.
 */
import { expect, test } from "vitest";
import type { NotReleased } from "../records";
import { refusalText } from "./ratingRefusal";

const date = { unix: 1, text: "3 de mayo", nowDiff: "En 2 días" };
/**
 * Season 1 and the text "01" become the label "1X01".
 */
const episode = { id: 5, season: 1, episodeText: "01" };

// Each row holds a description, the kind, the answer and a part of the expected sentence.
test.each<[string, "ficha" | "season" | "episode", NotReleased | undefined, string]>([
  ["an answer without reasons", "ficha", undefined, "Error desconocido, intente de nuevo mas tarde."],
  [
    "a series before its first episode",
    "ficha",
    { date: { ...date, hour: "22:00" }, episode },
    "serie hasta que no se haya estrenado, fecha de estreno del capítulo 1X01: 3 de mayo, 22:00 (En 2 días)",
  ],
  ["a title", "ficha", { date }, "ficha hasta que no se haya estrenado, fecha de estreno: 3 de mayo (En 2 días)"],
  [
    "a title of which only the year is known",
    "ficha",
    { year: 2030 },
    "serie hasta que no se haya estrenado, estreno en el 2030",
  ],
  ["a season", "season", { date }, "la temporada hasta que no se haya estrenado, fecha de estreno: 3 de mayo (En 2 días)"],
  ["an episode without a date", "episode", {}, "el capítulo hasta que no se haya estrenado, fecha de estreno: Desconocida"],
])("the refusal of a score for %s says why", (_, kind, answer, text) => {
  // `isSerie` is true in every row, yet the title with a date is still called "ficha": the flag
  // counts only where the year alone is known. `toContain` leaves the sentence's opening
  // unchecked.
  expect(refusalText(kind, answer, true)).toContain(text);
});
