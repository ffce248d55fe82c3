import type { Plugin } from "vite";

/** As a script's very first line it lets Chromium compile all of its functions beside the page, before the first call of each. */
const hint = "//# allFunctionsCalledOnLoad\n";

/** For the two scripts that every start runs. */
export const compileAhead = (): Plugin => ({
  name: "compile-ahead",
  generateBundle: {
    order: "post",
    handler(_options, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === "chunk" && (file.isEntry || file.name === "screens")) file.code = hint + file.code;
      }
    },
  },
});
