import { readFileSync, writeFileSync } from "node:fs";

/**
 * Replaces the last occurrence of each text in a generated file. Stops at one that isn't there, since a newer template would
 * otherwise lose a setting without a word.
 * @param {string} file
 * @param {[old: string, text: string][]} changes
 */
export function editFile(file, changes) {
  let content = readFileSync(file, "utf8");
  for (const [old, text] of changes) {
    const position = content.lastIndexOf(old);
    if (position < 0) throw new Error(`${file} has no ${old}`);
    content = content.slice(0, position) + text + content.slice(position + old.length);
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
