/*
 * Checks the shortcut rules without a device: how uses are logged and capped, how they are ranked,
 * and which action texts a tapped shortcut may run. Published forms must survive the round trip,
 * and anything else must yield undefined.
 */
import { expect, test } from "vitest";
import { action } from "../../app/actions/action";
import type { BarePage } from "../../app/pages/screens";
import { rankUses, type ShortcutAction, type ShortcutCategory, shortcutTarget, withUse } from "./shortcutRules";

const use = (id: string, title = id, category: ShortcutCategory = "pages"): ShortcutAction => ({
  id,
  category,
  title,
  icon: "",
  action: action("mirvela.loadPage", id as BarePage),
});

test("the log keeps the latest uses of each category", () => {
  // Pages are capped at 50, so of these 60 page0 to page9 drop out and page10 to page59 stay.
  const sixty = Array.from({ length: 60 }, (_, i) => use(`page${i}`));
  const log = sixty.reduce(withUse, { fichas: [use("ficha--1", "Uno", "fichas")] });
  expect(log.pages?.map(({ id }) => id)).toEqual(sixty.slice(10).map(({ id }) => id));
  expect(log.fichas).toHaveLength(1);
  // An unknown category must return the very same log object, not a copy.
  expect(withUse(log, use("x", "x", "other" as ShortcutCategory))).toBe(log);
});

test("the most used come first, among equals the one that was used first, under its first name", () => {
  const uses = [use("a", "Old name"), use("b"), use("c"), use("a", "New name"), use("c"), use("d")];
  // Uses group as a, b, c, d in order of first use; the stable sort then lifts c (2) over b (1)
  // but leaves it behind a (2).
  const ranked = rankUses(uses).map(({ id, title, num }) => [id, title, num]);
  expect(ranked).toEqual([
    ["a", "Old name", 2],
    ["c", "c", 2],
    ["b", "b", 1],
    ["d", "d", 1],
  ]);
});

test.each([
  action("mirvela.loadPage", "calendar"),
  action("mirvela.loadPage", "vod", "vod--8", { id: "8" }),
  action("fichasJs.loadFicha", 12),
])("a shortcut runs %s", (published) => {
  expect(shortcutTarget(published)).toBe(published);
});

// Each text breaks one rule: "constructor" has the page form but names no destination, and
// "vod--8" with id "9" fails because both numbers must match.
test.each([
  undefined,
  "",
  "mirvela.logout()",
  'mirvela.loadPage("settings")',
  'mirvela.loadPage("constructor")',
  'mirvela.loadPage("calendar");mirvela.logout()',
  'mirvela.loadPage("calendar", "calendar", {"reload":true})',
  'mirvela.loadPage("vod", "vod--8", {"id":"9"})',
  "fichasJs.loadFicha(12)\nmirvela.logout()",
  "fichasJs.loadFicha(mirvela.logout())",
])("a forged shortcut %j runs nothing", (text) => {
  expect(shortcutTarget(text)).toBeUndefined();
});
