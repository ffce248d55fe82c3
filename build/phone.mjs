import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { installPackages, run } from "./install.mjs";
import { phoneSettings } from "./phoneSettings.mjs";

installPackages();
if (existsSync(".env")) process.loadEnvFile(".env");
const settings = phoneSettings(process.env);

run("npx", ["vite", "build", "--logLevel", "warn"]);
for (const [platform, { file, insertions }] of Object.entries(settings.projects)) {
  const isNew = !existsSync(platform);
  run("npx", ["cap", isNew ? "add" : "sync", platform]);
  if (isNew) insert(file, insertions);
}

const missing = settings.needs.filter(({ isThere }) => !isThere()).map(({ text }) => `  - ${text}`);
console.log("\nThe projects are in android/ and ios/. Delete one to have it made anew with changed settings.");
if (missing.length > 0) console.log(`Still missing, to build and run them:\n${missing.join("\n")}`);

/**
 * Puts texts into a generated file, each before the place that is named first.
 * @param {string} file
 * @param {[before: string, text: string][]} insertions
 */
function insert(file, insertions) {
  let content = readFileSync(file, "utf8");
  for (const [before, text] of insertions) {
    const position = content.lastIndexOf(before);
    if (position < 0) throw new Error(`${file} has no ${before}`);
    content = content.slice(0, position) + text + content.slice(position);
  }
  writeFileSync(file, content);
}
