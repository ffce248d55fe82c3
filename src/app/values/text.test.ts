/*
 * Checks the text, number and accent helpers against fixed results, mostly in tables with one case
 * to a row. Apart from `rand` the helpers depend on their arguments alone, so the tests need no
 * set-up and no order. Several cases sit on both sides of a limit, such as 100 and 101 characters
 * or 999 and 1000, and have to move with it.
 */
import { expect, test } from "vitest";
import { html, type Markup } from "../templates/markup";
import { removeDiacritics } from "./diacritics";
import { compactNumber, floor, numberFormat, rand, round } from "./numbers";
import { extract, format, pregQuote, removeTags, searchText, truncateText } from "./text";

// In the last row the first pass takes out the inner b tag, which joins the rest into an img tag
// that the second pass removes.
test.each([
  ["a <b class='x'>bold</B> word<br/>", "a bold word"],
  ["1 < 2 &amp; 3 > 2 <3", "1 < 2 &amp; 3 > 2 <3"],
  ["<scr<b>ipt>alert(1)</scr</b>ipt>", "ipt>alert(1)ipt>"],
  ["<<b>img src=x onerror=alert(1)>", ""],
])("%s without tags is %s", (markup, expected) => {
  expect(removeTags(markup)).toBe(expected);
});

test("format fills its placeholders in any order and never inside a value", () => {
  // The title itself holds a placeholder and `$&`: a single pass with a replacing function neither
  // scans inserted values again nor expands `$` patterns.
  const title = html`<b>%1$s $&</b>`;
  const text = (markup: string) => markup as Markup;
  expect(format(text("Ha comentado en el capítulo %2$sX%3$s de %1$s"), title, 2, 5)).toBe(
    `Ha comentado en el capítulo 2X5 de ${title}`,
  );
  expect(format(text("%s con %d y %3$s %4$s"), title, 7, 8)).toBe(`${title} con 7 y 8 %4$s`);
});

test("truncateText keeps the length with its ellipsis", () => {
  expect(truncateText("x".repeat(100))).toHaveLength(100);
  expect(truncateText("x".repeat(101))).toBe(`${"x".repeat(97)}...`);
  expect(truncateText("largometraj", 10)).toBe("largome...");
  expect(truncateText("una  película", 7)).toBe("una...");
});

test("accents fold to plain letters, other letters stay", () => {
  expect(removeDiacritics("ÁÑçøŁßſŉ Ǽꜳǲƕ Ⓐｚ ấ")).toBe("ANcoLsln AEaaDzhv Az a");
  // `Œ` and `Ǯ` lie in the accented range but stay: the first does not decompose, the second
  // decomposes to a letter outside a to z.
  const others = "Œœ Þð ŋ Əə ª² ℃ \u212a\u212b Ǯ Ёйώ 한 🎬";
  expect(removeDiacritics(others)).toBe(others);
});

// The double space in the third query yields an empty word, which every text contains.
test.each([
  ["espana", "España", true],
  ["ESP in", "En ESPAÑA, sin más", true],
  ["cion  ac", "Acción", true],
  ["accion terror", "Acción", false],
  ["oeuvre", "Œuvre", false],
  ["(.*)", "abc", false],
])("searching %s in %s: %s", (query, text, expected) => {
  expect(searchText(query, text)).toBe(expected);
});

test("pregQuote makes any text match itself", () => {
  const text = ".\\+*?[^]$(){}=!<>|:-/a";
  expect(extract(new RegExp(`^(${pregQuote("a.b*c")})$`), "a.b*c")).toBe("a.b*c");
  expect(pregQuote(text, "/")).toBe([...text].map((character) => (character === "a" ? "a" : `\\${character}`)).join(""));
  expect(extract(/a(b)?/, "a")).toBe("");
});

// Values are cut, not rounded: 1999 / 1000 is 1.999 and gives 1.9K. 99999 still has its decimal,
// 123456 has none.
test.each([
  [999, 999],
  [1000, "1K"],
  [1999, "1.9K"],
  [99999, "99.9K"],
  [123456, "123K"],
  [1250000, "1.2M"],
  [99999999, "99.9M"],
  [123456789, "123M"],
  [-5, -5],
  [0, "--"],
  ["", "--"],
  [undefined, "--"],
])("compactNumber(%s) is %s", (number, expected) => {
  expect(compactNumber(number)).toBe(expected);
});

test("numbers", () => {
  // Halves go up, so -2.5 gives -2. The arrow function keeps `map` from passing the index as
  // `digits`.
  expect([2.5, -2.5].map((value) => round(value))).toEqual([3, -2]);
  expect([round(7.256, 2), floor(7.259, 2)]).toEqual([7.26, 7.25]);
  expect([999, 1000, -1234, "1234567"].map(numberFormat)).toEqual(["999", "1.000", "-1.234", "1.234.567"]);
  expect(rand(1, 1)).toBe(1);
  expect(new Set(Array.from({ length: 200 }, () => rand(1, 3)))).toEqual(new Set([1, 2, 3]));
});
