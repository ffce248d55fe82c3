import Handlebars from "handlebars";
import type { Plugin } from "vite";

type PrecompileOptions = NonNullable<Parameters<typeof Handlebars.precompile>[1]>;

/** Helpers that templates may call; a call of any other name is a mistake that stops the build. */
const helpers =
  "compare calc ifOr ifNot times and or eq eqs ne lt gt lte gte json encodeURI breaklines normalizeNumber isEmpty " +
  "ratingRoundHelper ratingColorHelper chain action assign operation steps thisElement thisEvent";

const knownHelpers: Record<string, boolean> = Object.fromEntries(helpers.split(" ").map((name) => [name, true]));

/**
 * What a compiled template can do without: where each call stands in the source, and in every function a stand-in for a
 * look-up that the runtime always has.
 */
const ballast =
  /,"loc":\{"start":\{[^}]*\},"end":\{[^}]*\}\}| \|\| function\(parent, propertyName\) \{[^}]*\}\s*return undefined\s*\}/g;

/** Compiles templates while building, so that only the small runtime ships and the page never evaluates code. */
export function handlebars(): Plugin {
  return {
    name: "handlebars-templates",
    transform: {
      filter: { id: /\.hbs$/ },
      handler(source) {
        const compiled = String(
          Handlebars.precompile(source, {
            knownHelpers: knownHelpers as PrecompileOptions["knownHelpers"],
            knownHelpersOnly: true,
            preventIndent: true,
          }),
        );
        return {
          code: `import Handlebars from "handlebars/runtime";\nexport default Handlebars.template(${compiled.replace(ballast, "")});`,
          map: { mappings: "" },
        };
      },
    },
  };
}
