/*
 * Runs the toolbar's transforms on short texts and compares the complete result, caret or
 * selection included. A row of the table holds a transform's name, a marked text and the marked
 * text it should become. Data goes from read, which turns the marks into a Split, through the
 * transform to written, which puts the marks back, so both sides are compared in the same
 * notation.
 */
import { expect, test } from "vitest";
import { type Split, transforms } from "./transforms";

/** "|" is the caret, and «…» a selection. */
function read(marked: string): Split {
  // A caret becomes an empty selection, so both notations yield three parts: "una pa|labra" gives
  // "una pa", "" and "labra". Since « and » split the text, a row can't use them as ordinary
  // characters.
  const [before = "", selected = "", after = ""] = marked.replace("|", "«»").split(/[«»]/);
  return { before, selected, after };
}

const written = ({ before, selected, after }: Split): string => before + (selected ? `«${selected}»` : "|") + after;

// The type argument ties the first column to the keys of transforms, so a row with an unknown name
// fails type checking.
test.for<[keyof typeof transforms, string, string]>([
  ["bold", "una pa|labra más", "una **pa|labra** más"],
  ["bold", "una **pa|labra** más", "una pa|labra más"],
  ["bold", "|**palabra**", "|palabra"],
  ["bold", "a | b", "a **«TextoEnNegrita»** b"],
  ["bold", "a **«dos palabras»** b", "a «dos palabras» b"],
  ["bold", "a «****» b", "a | b"],
  ["italic", "«dos palabras»", "_«dos palabras»_"],
  ["strikethrough", "«~~no~~»", "«no»"],
  ["spoiler", "[spoiler]muere[/spoiler]| fin", "muere| fin"],
  ["mention", "'@teo'|", "teo|"],
  ["code", "a | b", "a `|` b"],
  ["code", "«a\nb»", "```\n«a\nb»\n```"],
  ["url", "mira |", "mira [«texto»](url)"],
  ["url", "«https://a.es»", "[«texto»](https://a.es)"],
  ["url", "HTTP://a|.es", "[HTTP://a.es](«url»)"],
  ["url", "a [tex|to](url) b", "a | b"],
  ["url", "[a](x) y [si|tio](https://a.es).", "[a](x) y si|tio: https://a.es."],
  ["url", "[sitio](https://a|.es)", "sitio: https://a|.es"],
  ["url", "[sitio](u|rl) b", "sitio| b"],
  ["url", "[|](https://a.es)", "|https://a.es"],
  ["url", "[a](x) |", "[a](x) [«texto»](url)"],
  ["image", "|", "![](«url»)"],
  ["image", "«https://a.es/b.png»", "![](«https://a.es/b.png»)"],
  ["image", "https://a|.es", "![](https://a|.es)"],
  ["image", "un ga|to", 'un ![](«url» "gato")'],
  ["image", "![ga|to](https://a.es) b", "|https://a.es b"],
  ["image", "a ![](ur|l) b", "a | b"],
  ["quote", "antes «uno\ndos» después", "antes\n\n«> uno\n> dos»\n\ndespués"],
  ["quote", "«> uno\n\ndos»", "«> > uno\n> \n> dos»"],
  ["quote", "a\n«> uno\n > > dos»\nb", "a\n«uno\n> dos»\nb"],
  ["quote", "uno d|os tres", "uno\n\n> d|os\n\ntres"],
  ["quote", "uno|", "> uno|\n\n"],
  ["quote", "a\n\n  u|no\n\nb", "a\n\n> u|no\n\nb"],
  ["quote", "a\n> > u|no", "a\n> u|no"],
  ["quote", "a\n | > uno", "a\n|uno"],
])("%s makes of %j %j", ([kind, text, expected]) => {
  expect(written(transforms[kind](read(text)))).toBe(expected);
});
