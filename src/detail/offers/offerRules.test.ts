/*
 * Checks how offers from the service become rows: what a tap does, which note is shown, how
 * episodes are counted and which sites are hidden. Most samples go through `rightOffers` first, so
 * numbers and flags given as text are tested along with the rules themselves.
 */
import { expect, test } from "vitest";
import { allSites, hiddenSites, kindLine, noteOf, rightOffers, rowKind } from "./offerRules";

/**
 * Wraps the fields into one group with one site, so there is always a first one. The fields come
 * last and can replace the id. `allSites` converts again, so a sample passes the conversion twice.
 */
const site = (fields: object) => allSites(rightOffers([{ sites: [{ id: 1, name: "Claqueta", ...fields }] }]))[0]!;
const urls = [{ url: "https://a.example", title: "A" }];

// Addresses win over the disc shop, and the disc shop over the restriction, which spares groups 1
// and 4. The id "145" has to become a number to match.
test.each([
  [{}, 2, false, "link"],
  [{}, 2, true, "restricted"],
  [{}, 1, true, "link"],
  [{}, 4, true, "link"],
  [{ id: "145" }, 3, true, "discs"],
  [{ id: 146 }, 3, false, "link"],
  [{ id: 145, urls }, 3, false, "links"],
])("%j in group %i, restricted: %s, is a row of kind %s", (fields, group, restricted, kind) => {
  expect(rowKind(site(fields), group, restricted)).toBe(kind);
});

const from = { unix: 5, longText: "3 de mayo" };
/**
 * A `unix` of 0 means no date, even though a text comes with it.
 */
const undated = { unix: "0", longText: "1 de enero de 1970" };
const expirationDate = { unix: 9, longText: "Expira mañana" };

// Presale goes before "not yet available", and that before the expiry. In the fifth row "0" must
// be read as false, or the note would be "En preventa".
test.each([
  [{ presale: 1, notYetAvailable: 1, notYetAvailableDate: from, expirationDate }, "En preventa. 3 de mayo"],
  [{ presale: 1, notYetAvailableDate: undated }, "En preventa"],
  [{ notYetAvailable: 1, notYetAvailableDate: from, expirationDate }, "Próximamente. 3 de mayo"],
  [{ notYetAvailable: 1, notYetAvailableDate: undated }, "Todavia no disponible en Claqueta"],
  [{ presale: "0", expirationDate }, "Expira mañana"],
  [{ expirationDate: undated }, ""],
])("the note of %j is %j", (fields, note) => expect(noteOf(site(fields))).toBe(note));

// Prices that all cover the offer's own number leave one count at the offer; with 8 and 10 against
// 10, the counts move to the prices. The last row counts nothing but keeps its colon, because a
// price is listed.
test.each([
  [null, [], ["Sus", ""]],
  [10, [], ["Sus:", "10 / 12 cap"]],
  ["10", [10, 10], ["Sus:", "10 / 12 cap", "", ""]],
  [10, [8, 10], ["Sus:", "", "8 / 12 cap", "10 / 12 cap"]],
  ["0", [null], ["Sus:", "", ""]],
])("an offer of %j episodes with prices for %j reads %j", (episodes, covered, expected) => {
  const { types } = site({ types: [{ nameMin: "Sus", episodes, prices: covered.map((episodes) => ({ episodes })) }] });
  const { label, count, prices } = kindLine(types[0]!, 12);
  expect([label, count, ...prices.map((price) => price.count)]).toEqual(expected);
});

test("an offer of a season that isn't known counts its own episodes", () => {
  expect(kindLine({ id: "sub", nameMin: "Sus", episodes: 6, prices: [] }, 0).count).toBe("6 cap");
});

// The second value begins like a colour, so a check of its beginning alone would let it through.
test("only a colour gets into a quality's style", () => {
  const { types } = site({ types: [{ prices: [{ qualityColor: "a0b" }, { qualityColor: "fff;position:fixed" }] }] });
  expect(kindLine(types[0]!, 0).prices.map(({ qualityColor }) => qualityColor)).toEqual(["a0b", ""]);
});

// One group has `null` for its sites and one site has no user, and neither may throw. The id "3"
// comes out as the number 3.
test("hidden sites are found in every group, whatever else is missing", () => {
  const groups = [{ sites: null }, { sites: [{ id: "3", user: { hide: 1 } }, { id: 4 }] }];
  expect([...hiddenSites(groups as never)]).toEqual([3]);
});
