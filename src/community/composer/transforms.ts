/** What the toolbar's buttons do to a text. Each one toggles: on text that carries its marks already, it takes them away. */

/** A field's text, split at its selection; `selected` is empty at a caret. */
export interface Split {
  /**
   * Joined in order, the three parts give the whole text; the length of this one is the offset of
   * the caret or of the selection's start.
   */
  before: string;
  selected: string;
  after: string;
}

const split = (before: string, selected: string, after: string): Split => ({ before, selected, after });

const withoutStart = (text: string, start: string): string => (text.startsWith(start) ? text.slice(start.length) : text);
/**
 * The end must not be empty, because slice(0, -0) would return an empty text.
 */
const withoutEnd = (text: string, end: string): string => (text.endsWith(end) ? text.slice(0, -end.length) : text);
const isAddress = (text: string): boolean => /^https?:\/\//.test(text);

/** The word at a caret in its parts left and right of it, and the text around that word. */
function caretWord({ before, after }: Split) {
  // Whitespace bounds the word, so either half may be empty. "una pa|labra más" gives head "una ",
  // left "pa", right "labra" and tail " más".
  const left = before.split(/\s/).at(-1)!;
  const right = after.split(/\s/, 1)[0]!;
  return { head: before.slice(0, before.length - left.length), left, right, tail: after.slice(right.length) };
}

/**
 * Offsets count in the text as it was before any change; several changes must be given in
 * ascending order without overlapping.
 */
type Change = [from: number, to: number, replacement?: string];

/** Changes a text around a caret, which keeps its place among the characters that remain. */
function changed({ before, after }: Split, ...changes: Change[]): Split {
  let text = before + after;
  let caret = before.length;
  // Working from the last change to the first keeps the offsets of the earlier ones valid.
  for (const [from, to, replacement = ""] of changes.reverse()) {
    text = text.slice(0, from) + replacement + text.slice(to);
    // A caret behind the range moves with the text; one inside it falls back to the range's start.
    caret = caret >= to ? caret + replacement.length - (to - from) : Math.min(caret, from);
  }
  return split(text.slice(0, caret), "", text.slice(caret));
}

function markdownStandard(open: string, close: string, placeholder: string | false, text: Split): Split {
  if (text.selected) return markSelection(open, close, text);
  const { before, after } = text;
  const { head, left, right, tail } = caretWord(text);
  // At a caret, both marks are looked for only within the word there, on either side of the caret.
  if ((left.includes(open) || right.startsWith(open)) && (right.includes(close) || left.endsWith(close))) {
    const [rest, following] = left.includes(open) ? [left.replace(open, ""), right] : [left, withoutStart(right, open)];
    const end = following.lastIndexOf(close);
    if (end < 0) return split(head + withoutEnd(rest, close), "", following + tail);
    return split(head + rest, "", following.slice(0, end) + following.slice(end + close.length) + tail);
  }
  // The placeholder comes back selected, so typing replaces it. Without one, the next line leaves
  // the caret between the marks.
  if (placeholder && !left && !right) return split(before + open, placeholder, close + after);
  return split(head + open + left, "", right + close + tail);
}

function markSelection(open: string, close: string, { before, selected, after }: Split): Split {
  const opensBefore = before.endsWith(open);
  const closesAfter = after.startsWith(close);
  // Each mark may lie just outside the selection or at its inner edge. Unless both are found, a
  // new pair is added.
  if (!(opensBefore || selected.startsWith(open)) || !(closesAfter || selected.endsWith(close))) {
    return split(before + open, selected, close + after);
  }
  const opened = opensBefore ? selected : withoutStart(selected, open);
  return split(withoutEnd(before, open), closesAfter ? opened : withoutEnd(opened, close), withoutStart(after, close));
}

/** The link, or with `opening` "![" the image, in whose text or address the caret stands. */
function linkAt({ before, selected, after }: Split, opening: "[" | "![") {
  if (selected) return undefined;
  const caret = before.length;
  // The address holds no whitespace. Excluding a further opening from the text makes a match begin
  // at the nearest one.
  const pattern = opening === "[" ? /\[([^[\n]*?)\]\((\S*?)\)/g : /!\[((?:(?!!\[).)*?)\]\((\S*?)\)/g;
  for (const { 0: whole, 1: text = "", 2: address = "", index: start } of (before + after).matchAll(pattern)) {
    const textEnd = start + opening.length + text.length;
    const end = start + whole.length;
    // Skips a link when the caret is before its text, between "]" and "(", or after ")"; in
    // "[a](x) |" a new link is therefore inserted.
    if (caret < start + opening.length || caret === textEnd + 1 || caret >= end) continue;
    // The placeholders count as empty, so a second tap on a freshly inserted link takes it away
    // whole.
    return { start, textEnd, end, hasText: !["", "texto"].includes(text), hasAddress: !["", "url"].includes(address) };
  }
}

type Link = NonNullable<ReturnType<typeof linkAt>>;

/**
 * Keeps the bare address if there is a real one, and otherwise deletes the whole link or image.
 */
const toAddress = (text: Split, { start, textEnd, end, hasAddress }: Link): Split =>
  hasAddress ? changed(text, [start, textEnd + 2], [end - 1, end]) : changed(text, [start, end]);

/** The selection, or else the word at the caret. */
function chosen(text: Split): Split {
  const { head, left, right, tail } = caretWord(text);
  return text.selected ? text : split(head, left + right, tail);
}

function markdownUrl(text: Split): Split {
  const link = linkAt(text, "[");
  if (link) {
    const { start, textEnd, end, hasText, hasAddress } = link;
    if (!hasText) return toAddress(text, link);
    if (!hasAddress) return changed(text, [start, start + 1], [textEnd, end]);
    return changed(text, [start, start + 1], [textEnd, textEnd + 2, ": "], [end - 1, end]);
  }
  const { before, selected, after } = chosen(text);
  // Whichever part is still missing gets the placeholder and the selection: the text for an
  // address or an empty choice, the address for other words.
  if (!selected || isAddress(selected)) return split(`${before}[`, "texto", `](${selected || "url"})${after}`);
  return split(`${before}[${selected}](`, "url", `)${after}`);
}

function markdownImage(text: Split): Split {
  const image = linkAt(text, "![");
  if (image) return toAddress(text, image);
  const { before, selected, after } = chosen(text);
  // A chosen word that is no address becomes the image's title: "un ga|to" gives 'un ![](«url»
  // "gato")'.
  if (!isAddress(selected)) return split(`${before}![](`, "url", `${selected && ` "${selected}"`})${after}`);
  // The halves are needed again because chosen joined them, and the caret should stay where it was
  // inside the address.
  const { left, right } = caretWord(text);
  return text.selected ? split(`${before}![](`, selected, `)${after}`) : split(`${before}![](${left}`, "", `${right})${after}`);
}

const blanks = String.raw`[^\S\n]*`;
const quoteLevel = new RegExp(`^${blanks}>${blanks}`);
/**
 * Can match nothing at all, so the breaks below also insert two newlines where there was no
 * whitespace, and replace up to two existing ones.
 */
const gap = String.raw`${blanks}(?:\n${blanks}){0,2}`;
const blankLine = String.raw`\n${blanks}\n`;

const startsParagraph = (before: string): boolean => new RegExp(String.raw`^\s*$|${blankLine}${blanks}$`).test(before);
const breakBefore = (before: string): string => before.replace(new RegExp(`${gap}$`), "\n\n");
const breakAfter = (after: string): string => after.replace(new RegExp(`^${gap}`), "\n\n");

function markdownQuote(text: Split): Split {
  if (text.selected) return quoteLines(text);
  const lineStart = text.before.lastIndexOf("\n") + 1;
  // Reads the line on both sides of the caret, since the caret may stand before the ">". Only one
  // level goes: "> > u|no" becomes "> u|no".
  const level = quoteLevel.exec((text.before + text.after).slice(lineStart));
  if (level) return changed(text, [lineStart, lineStart + level[0].length]);
  const { head, left, right, tail } = caretWord(text);
  // Spaces before the word are dropped at a paragraph's start, so that ">" begins the line.
  const before = startsParagraph(head) ? head.replace(new RegExp(`${blanks}$`), "") : breakBefore(head);
  const endsParagraph = new RegExp(`^${blanks}${blankLine}`).test(tail);
  // Only the caret's word is quoted: "uno d|os tres" puts "dos" in a paragraph of its own. At the
  // text's end two newlines still follow.
  return split(`${before}> ${left}`, "", right + (endsParagraph ? tail : breakAfter(tail)));
}

function quoteLines({ before, selected, after }: Split): Split {
  const lines = selected.split("\n");
  const each = (change: (line: string) => string) => lines.map(change).join("\n");
  // A level is removed only if every line has one; in a mixed selection all lines gain one.
  if (lines.every((line) => quoteLevel.test(line))) {
    const unquoted = each((line) => line.replace(quoteLevel, ""));
    return split(before, unquoted, after);
  }
  // The first replacement adds a level behind the existing ones, the second tidies the line's
  // start: "> uno" passes through ">  > uno" to "> > uno".
  const quoted = each((line) => line.replace(/^[\s>]*/, "$& > ").replace(/^\s*>?\s*/, "> "));
  const endsParagraph = new RegExp(String.raw`^\s*$|^${blankLine}`).test(after);
  return split(startsParagraph(before) ? before : breakBefore(before), quoted, endsParagraph ? after : breakAfter(after));
}

const pair = (open: string, close: string, placeholder: string) => (text: Split) =>
  markdownStandard(open, close, placeholder, text);

/**
 * The toolbar's markdownAdd accepts these keys as its kinds. Each entry returns a new Split and
 * leaves the given one unchanged.
 */
export const transforms = {
  bold: pair("**", "**", "TextoEnNegrita"),
  italic: pair("_", "_", "TextoEnCursiva"),
  strikethrough: pair("~~", "~~", "TextoATachar"),
  spoiler: pair("[spoiler]", "[/spoiler]", "TextoConSpoiler"),
  mention: pair("'@", "'", "NombreDeUsuario"),
  // Several selected lines get a fence on lines of its own, anything else single backticks.
  code: (text: Split) =>
    text.selected.includes("\n") ? markdownStandard("```\n", "\n```", false, text) : markdownStandard("`", "`", false, text),
  url: markdownUrl,
  image: markdownImage,
  quote: markdownQuote,
};

/** Puts a text in the place of the selection, with the caret after it. */
export const insertion =
  (added: string) =>
  ({ before, after }: Split): Split =>
    split(before + added, "", after);
