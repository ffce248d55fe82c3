/*
 * Checks how a series of taps changes the choice in a select menu. `tapAll` feeds each result of
 * `choose` into the next call, then flattens the last one together with its `summary` text. The
 * tables give taps as row indexes and compare just the fields they name.
 */
import { expect, test } from "vitest";
import type { Markup } from "../../app/templates/markup";
import type { MenuItem } from "./dropdownMenu";
import { type BoxKind, type Choice, choose, type Selection, summary } from "./selectChoice";

const row = (text: string, more: MenuItem = {}): MenuItem => ({ text: text as Markup, value: text.toLowerCase(), ...more });
const types = [row("Todo", { value: [], isAll: true, isNull: true }), row("Películas"), row("Series"), row("Documentales")];
/**
 * The first row is the same object as in `types`, so both lists share its empty list as value.
 */
const sites = [types[0]!, row("Mis sitios", { isAlone: true }), row("Claqueta"), row("Butaca"), row("Nitrato")];
const plain: BoxKind = { excludes: false, nullIsAll: false };
const excluding: BoxKind = { excludes: true, nullIsAll: false };
const nullIsAll: BoxKind = { excludes: false, nullIsAll: true };

/** Taps rows one after the other in a menu whose first row is chosen, as it is when nothing else is. */
function tapAll(rows: MenuItem[], taps: number[], kind: BoxKind) {
  // The first row starts out marked while `values` is still empty.
  let state: Selection = { marks: rows.map((_, i) => (i ? "none" : "chosen")), values: [] };
  for (const index of taps) state = choose(rows, state, index, kind);
  // The cast holds only after at least one tap, because the starting state has no `change` or
  // `value`.
  const choice = state as Choice;
  return {
    text: summary(choice, (value) => rows.find((one) => one.value === value)!),
    inputs: choice.values.map(({ value, excluded }) => (excluded ? `-${value}` : value)),
    marks: choice.marks.map((mark) => mark[0]).join(""),
    change: choice.change,
    value: choice.value,
  };
}

// Text and inputs follow the order of the taps, marks that of the rows: taps 2 and 1 give "Series
// | Películas" but `nccn`. A row with `isAlone` drops the rows chosen before it, yet one tapped
// afterwards joins it. Where a box excludes, the second tap on a row turns it into an excluded
// one, written with a minus, and the third takes it out.
test.each([
  ["two rows", types, [2, 1], plain, { text: "Series | Películas", inputs: ["series", "películas"], marks: "nccn", change: 2 }],
  ["the last row taken out", types, [1, 1], plain, { text: "Todo", inputs: [], marks: "cnnn", change: 0, value: "" }],
  ["every row", types, [1, 2, 3], plain, { text: "Todo", inputs: [], marks: "cnnn", change: 0, value: false }],
  ["the row for all again", types, [0], plain, { text: "Todo", marks: "cnnn", change: 0 }],
  ["the row for all after others", types, [1, 2, 0], plain, { text: "Todo", inputs: [], marks: "cnnn", change: 0 }],
  ["one row taken out of two", types, [1, 2, 1], plain, { text: "Series", marks: "nncn", change: 1, value: "películas" }],
  ["a row that stands alone", sites, [2, 3, 1], plain, { text: "Mis sitios", inputs: ["mis sitios"], marks: "ncnnn", change: 3 }],
  ["another after it, and taken out again", sites, [1, 2, 2], plain, { text: "Mis sitios", marks: "ncnnn", change: 1 }],
  ["another after it", sites, [1, 2], plain, { text: "Mis sitios | Claqueta", marks: "nccnn", change: 2 }],
  [
    "a second tap that excludes",
    types,
    [1, 2, 2],
    excluding,
    { text: "Películas | <s>Series</s>", inputs: ["películas", "-series"], marks: "ncen" },
  ],
  [
    "a third that takes it out",
    types,
    [1, 2, 2, 2],
    excluding,
    { text: "Películas", inputs: ["películas"], marks: "ncnn", change: 1 },
  ],
  [
    "nothing where that means everything",
    types.slice(1),
    [1, 1, 0],
    nullIsAll,
    { inputs: ["películas", "series", "documentales"], marks: "ccc" },
  ],
])("choosing %s", (_case, rows, taps, kind, expected) => {
  expect(tapAll(rows, taps, kind)).toMatchObject(expected);
});

test("short texts stand for rows and are shown as text", () => {
  const rows = [row("Vistos", { selectText: "C: <Vistos>" }), row("Otros")];
  // The angle brackets of `selectText` have to come out escaped, because the summary is markup:
  // excluded rows get real `<s>` tags in it.
  expect(tapAll(rows, [0, 0], plain).text).toBe("C: &lt;Vistos&gt;");
});
