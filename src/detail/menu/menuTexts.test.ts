/*
 * Checks the Spanish texts that the menu shows around updates, and the status label, by calling
 * plain functions without a page or a request.
 */
import { expect, test } from "vitest";
import { removeTags } from "../../app/values/text";
import { statusOf } from "../status/statusTables";
import { foundEpisodesText, sourceNamed, updateDataText } from "./updateTexts";

/**
 * A path of its own is needed only where two links share a name and must be told apart.
 */
const link = (name: string, path = name) => ({ name, link: `https://base.example/${path}` });

// The names come out in a fixed order, whatever the order of the links.
test.for([
  [[link("TheMovieDB"), link("FilmAffinity")], "de FilmAffinity y TheMovieDB. Es"],
  [[link("IMDb"), link("TheMovieDB")], "de TheMovieDB. Es"],
  [[], "de sus fuentes. Es"],
] as const)("an update names the sources that the title has, case %#", ([links, text]) => {
  expect(removeTags(updateDataText([...links]))).toContain(text);
});

test("a source is the last link of its name, and a title may have none", () => {
  expect(sourceNamed("TheTVDB", [link("TheTVDB", "old"), link("TheTVDB", "new")])?.link).toMatch(/new$/);
  expect(sourceNamed(undefined, [{ link: "https://base.example" }])).toBeUndefined();
});

// The source is named only when nothing was found, and its angle brackets must come out escaped.
test.for([
  [0, "añádelo en &lt;b&gt; y vuelva"],
  [1, "Se ha encontrado 1 capítulo nuevo"],
  [3, "Se han encontrado 3 capítulos nuevos."],
] as const)("%i new episodes", ([count, text]) => {
  expect(foundEpisodesText(count, "<b>")).toContain(text);
});

// "constructor" is a key that plain objects inherit, so it must not pass for a known status.
test.for([
  [{ isSerie: true, status: "finalized", endStatus: "open" }, "Finalizada • Final abierto"],
  [{ isSerie: true, status: "season break", endStatus: "" }, "Parón de la temporada"],
  [{ isSerie: true, status: "constructor" }, "Sin especificar"],
  [{ isSerie: false, status: "released", endStatus: "open" }, "Estrenada"],
  [{ isSerie: false, status: "" }, undefined],
] as const)("%o is shown as %s", ([title, label]) => {
  expect(statusOf(title)?.label).toBe(label);
});
