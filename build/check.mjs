/** Checks types, those of the names in templates included, and style. */
import { spawnSync } from "node:child_process";
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { basename, dirname, join } from "node:path";
import { templateUses } from "./templateUses.mjs";

const templates = readdirSync("src", { recursive: true })
  .filter((file) => file.endsWith(".hbs"))
  .map((file) => join("src", file));

function write(file, lines) {
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, lines.join("\n"));
}

function writeUses(template) {
  try {
    const lines = templateUses(readFileSync(template, "utf8"));
    // One "../" for each part of the path, the file's name included, since "generated" adds a
    // folder: src/a/b.hbs has three, and generated/src/a/b.hbs.ts lies three folders deep.
    const checks = `${"../".repeat(template.split(/[/\\]/).length)}build/templateChecks`;
    // The import goes last, as above the others it would shift the line numbers that the messages
    // below carry over to the template. A template whose lines are all empty gets no file.
    if (lines.some(Boolean)) write(`generated/${template}.ts`, [...lines, `import * as use from "${checks}";`]);
  } catch (error) {
    console.error(`${template}: ${error.message}`);
    process.exit(1);
  }
}

/** Two files of one name come out as a duplicate identifier. */
function writeComponents() {
  const files = templates.filter((file) => !file.endsWith(".page.hbs"));
  const members = files.map((file) => `"${basename(file, ".hbs")}": ${JSON.stringify(file)};`);
  const module = 'declare module "../src/app/templates/templates"';
  write("generated/components.ts", ["export {};", `${module} { interface Components {`, ...members, "} }"]);
}

// Otherwise the checks of a deleted or renamed template would stay behind.
rmSync("generated", { recursive: true, force: true });
templates.forEach(writeUses);
writeComponents();

const shell = process.platform === "win32";
const types = spawnSync("npx", ["tsc", "--noEmit"], { encoding: "utf8", stdio: ["ignore", "pipe", "inherit"], shell });
// A mistake is told at the template's own line.
process.stdout.write(types.stdout.replace(/^generated\/(.*\.hbs)\.ts\((\d+),\d+\)/gm, "$1($2)"));
// Style is checked only once the types are right. A run ended by a signal has a null status, which
// counts as failure.
process.exit(types.status === 0 ? (spawnSync("npx", ["biome", "check", "."], { stdio: "inherit", shell }).status ?? 1) : 1);
