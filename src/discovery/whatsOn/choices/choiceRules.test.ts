/*
 * Checks how tiles reorder and change the sites, and where their summary is cut.
 */
import { expect, test } from "vitest";
import type { VodSite } from "../../../filters/records";
import { chosenSites, sitesSummary } from "./choiceRules";

/**
 * One site for each letter, with ids from 1; letters in `hidden` are switched off.
 */
const sites = (names: string, hidden = "") =>
  [...names].map((name, i) => ({ id: i + 1, name, user: { hide: hidden.includes(name), notifications: false } }) as VodSite);

test("sites take the order and the choices of their tiles; one without a tile stays, switched on", () => {
  const tiles = [
    { id: 3, hide: true, notifications: true },
    { id: 1, hide: false, notifications: false },
  ];
  // Site 2 was hidden but has no tile, so it comes last and switched on.
  expect(chosenSites(sites("abc", "ab"), tiles).map(({ id, user }) => ({ id, ...user }))).toEqual([
    ...tiles,
    { id: 2, hide: false, notifications: true },
  ]);
});

// Seven names are cut after six; with one hidden, exactly six remain, without dots.
test.for([
  ["abcdefg", "", "a, b, c, d, e, f..."],
  ["abcdefg", "b", "a, c, d, e, f, g"],
  ["ab", "ab", "No tiene ningún sitio bajo demanda"],
])("the summary of %s without '%s'", ([names, hidden, summary]) => {
  expect(sitesSummary(sites(names!, hidden))).toBe(summary);
});
