import { readdirSync, readFileSync } from "node:fs";
import { relative, resolve } from "node:path";
import { normalizePath, type Plugin } from "vite";

const addsNames = /^(Object\.assign\((?!globalThis|window)\w+, |addToScope\()/m;

const declaresNames = (file: string): boolean =>
  file.endsWith(".hbs") || (/(?<!\.test)\.ts$/.test(file) && addsNames.test(readFileSync(file, "utf8")));

/**
 * The types know an operation or a component as soon as its file exists, the app only once that file is loaded. So the build
 * stops at such a file that nothing imports.
 */
export function forgottenFiles(): Plugin {
  return {
    name: "forgotten-files",
    apply: "build",
    buildEnd(error) {
      if (error) return;
      const imported = new Set(this.getModuleIds());
      const forgotten = readdirSync("src", { recursive: true, encoding: "utf8" })
        .map((file) => normalizePath(resolve("src", file)))
        .filter((file) => !imported.has(file) && declaresNames(file));
      if (forgotten.length) this.error(`Nothing imports ${forgotten.map((file) => relative(".", file)).join(", ")}`);
    },
  };
}
