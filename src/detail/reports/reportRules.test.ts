/*
 * Checks the rules of a title's report: when it may go out, what a new choice forgets, which
 * options are offered and how the message is put together.
 */
import { expect, test } from "vitest";
import { inSection, type ReportChoice, reportMessage, siteOptions, subsectionsOf, whatIsMissing } from "./reportRules";

const forOther = 'Tiene que escribir un mensaje si selecciona la sección "Otro"';

// The rows follow the order of the checks, from no section to a complete report. "0" counts as no
// message. "Brother TV" contains "other" but is a site like the rest, so it needs none.
test.for<[ReportChoice, string, string | undefined]>([
  [{}, "Hola", "Tiene que seleccionar una sección"],
  [{ section: 1 }, "Hola", "Tiene que seleccionar una subsección"],
  [{ section: 7, subsection: "vod-other" }, "", "Se ha dejado de seleccionar la última selección"],
  [{ section: 6, subsection: "tv-empty" }, "", "Tiene que escribir un mensaje"],
  [inSection({}, 5), "0", forOther],
  [{ section: 7, subsection: "vod-old", site: "another" }, "", forOther],
  [{ section: 7, subsection: "vod-old", site: "Brother TV" }, "", undefined],
  [inSection({}, 5), "Hola", undefined],
])("%o with the message '%s' lacks: %s", ([choice, message, missing]) => {
  expect(whatIsMissing(choice, message)).toBe(missing);
});

// Choosing the same section again must not cost the user the rest of the choice.
test("another section forgets subsection and site, the same one keeps them", () => {
  const choice = { section: 7, subsection: "vod-old", site: "Faro" };
  expect([inSection(choice, 7), inSection(choice, 1)]).toEqual([choice, { section: 1 }]);
});

// The lengths come in pairs, without and with series: section 1 has 4 and 5, section 7 has 5 and
// 6.
test("what is only wrong with series is offered for series, and each site once", () => {
  expect([1, 7].flatMap((section) => [false, true].map((isSerie) => subsectionsOf(section, isSerie).length))).toEqual([
    4, 5, 5, 6,
  ]);
  expect(siteOptions([{ name: "Faro" }, { name: "Faro" }]).map(([key]) => key)).toEqual(["Faro", "another"]);
});

// Empty parts leave no separator behind.
test("site and place stand before the message where there are any", () => {
  expect(reportMessage({ site: "another" }, "T0", "Ya no está")).toBe("another: T0: Ya no está");
  expect(reportMessage({}, "", "")).toBe("");
});
