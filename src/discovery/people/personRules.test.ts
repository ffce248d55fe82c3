/*
 * Checks which facts of a life are listed, and the wording of a line of jobs. The answers pass
 * through `rightPerson` first, so its conversions are tested along with `factsOf`.
 */
import { expect, test } from "vitest";
import { factsOf, jobsLine, rightPerson } from "./personRules";

/**
 * One day before the epoch: a negative `unix` is a known date, since only 0 counts as unknown.
 */
const birthDate = { unix: -86_400, text: "31 dic 1969" };

test.each([
  [{ birthDate, age: 56, deathDate: { unix: "0" }, gender: { id: "0" } }, ["31 dic 1969 (56 años)"]],
  [{ birthDate, age: 40, deathDate: { unix: 9, text: "2010" } }, ["31 dic 1969", "2010 (40 años)"]],
  [{ birthDate, age: null }, ["31 dic 1969"]],
  [{ birthDate: null, gender: { id: 1, text: "Femenino" }, placeOfBirth: "Vigo" }, ["Femenino", "Vigo"]],
])("the age stands beside the last date, and what isn't known is left out", (answer, texts) => {
  expect(factsOf(rightPerson(answer)).map(({ text }) => text)).toEqual(texts);
});

test("jobs name the character with its episodes, or the work", () => {
  const line = jobsLine([{ as: "<Inés>", episodes: 1 }, { as: "Eco", episodes: 3 }, { name: "Guion" }]);
  // The spans are stripped so that only wording and escaping are compared.
  expect(line.replace(/<\/?span.*?>/g, "")).toBe("Aparece como &lt;Inés&gt; (1 capítulo), Aparece como Eco (3 capítulos), Guion");
});
