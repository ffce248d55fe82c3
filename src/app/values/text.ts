import type { Markup } from "../templates/markup";
import { removeDiacritics } from "./diacritics";

/** A markup text without its tags. Taking a tag out can join the pieces of another, so it goes on until none is left. */
export function removeTags(markup: string): string {
  let text = markup;
  for (let before = ""; before !== text; ) {
    before = text;
    text = text.replace(/<\/?[a-z][a-z\d]*[^>]*>/gi, "");
  }
  return text;
}

/** Shows character references as the characters they name; everything else stays text, also what looks like a tag. */
export function decodeReferences(text: string): string {
  if (!text.includes("&")) return text;
  const holder = document.createElement("div");
  holder.innerHTML = text.replaceAll("<", "&lt;");
  return holder.textContent;
}

const placeholder = /%(?:[a-z]|(\d+)\$s)/g;

/** Puts each value in the first free place that is meant for any value ("%s") or for the one at its position ("%2$s"). */
export function format(text: Markup, ...values: (Markup | number)[]): Markup {
  const places = [...text.matchAll(placeholder)];
  const taken = new Map<number, string>();
  values.forEach((value, i) => {
    const place = places.find(({ 1: number, index }) => !taken.has(index) && (!number || number === String(i + 1)));
    if (place) taken.set(place.index, String(value));
  });
  return text.replace(placeholder, (whole, _number, index) => taken.get(index) ?? whole) as Markup;
}

export function truncateText(value: unknown, length = 100, ellipsis = "..."): string {
  const text = String(value);
  return text.length > length ? text.slice(0, length - ellipsis.length).trimEnd() + ellipsis : text;
}

/** Whether at least one word has two characters, the least that a search is worth. */
export function characters2(text: string): boolean {
  return text.split(" ").some((word) => word.trim().length > 1);
}

/** Whether every word of the query occurs in the text, in any order and also inside words, whatever the accents and case. */
export function searchText(query: string, text: string): boolean {
  const searched = removeDiacritics(text).toLowerCase();
  const words = removeDiacritics(query).toLowerCase().split(" ");
  return words.every((word) => searched.includes(word.trim()));
}

/** Puts a backslash before the characters that mean something in a pattern, and before the pattern's delimiter. */
export function pregQuote(text: string, delimiter = ""): string {
  const special = `.\\+*?[^]$(){}=!<>|:-${delimiter}`;
  return Array.from(text, (character) => (special.includes(character) ? `\\${character}` : character)).join("");
}

/** What a group of a pattern caught in a text, or the empty text. */
export function extract(pattern: RegExp, text: string, group = 1): string {
  return pattern.exec(text)?.[group] ?? "";
}
