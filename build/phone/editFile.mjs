import { readFileSync, writeFileSync } from "node:fs";

/**
 * Changes a generated file: the last occurrence of a text, or all that a pattern finds. Stops at one that isn't there, since a
 * newer template would otherwise lose a setting without a word.
 * @param {string} file
 * @param {[old: string | RegExp, text: string][]} changes
 */
export function editFile(file, changes) {
  let content = readFileSync(file, "utf8");
  for (const [old, text] of changes) {
    const position = typeof old === "string" ? content.lastIndexOf(old) : content.search(old);
    if (position < 0) throw new Error(`${file} has no ${old}`);
    if (typeof old === "string") content = content.slice(0, position) + text + content.slice(position + old.length);
    else content = content.replace(old, text);
  }
  writeFileSync(file, content);
}

/**
 * The change that puts a text before a place.
 * @param {string} place
 * @param {string} text
 * @returns {[string, string]}
 */
export const before = (place, text) => [place, text + place];
