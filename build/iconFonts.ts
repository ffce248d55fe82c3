import { createHash } from "node:crypto";
import { existsSync } from "node:fs";
import { mkdir, mkdtemp, readFile, rename, rm, writeFile } from "node:fs/promises";
import { join, resolve } from "node:path";
import { Readable } from "node:stream";
import { text } from "node:stream/consumers";
import svg2ttf from "svg2ttf";
import { SVGIcons2SVGFontStream } from "svgicons2svgfont";
import type { Plugin } from "vite";
import { compress } from "wawoff2";
import { icons, renamedIcons } from "../src/ui/styles/icons.ts";

const drawings = resolve("node_modules/@material-symbols/svg-600");
const cache = resolve("node_modules/.icons");

/** Ligature (the word in the markup) to the file of its drawing. */
type Glyphs = Map<string, string>;

function symbols(ending: string): Glyphs {
  const names = [...icons.map((name) => [name, name]), ...Object.entries(renamedIcons)] as [string, string][];
  const glyphs = new Map(names.map(([name, drawing]) => [name, join(drawings, "rounded", `${drawing}${ending}.svg`)]));
  const missing = [...glyphs].filter(([, file]) => !existsSync(file)).map(([name]) => name);
  if (missing.length > 0) throw new Error(`src/ui/styles/icons.ts: no drawing for ${missing.join(", ")}`);
  return glyphs;
}

async function makeFont(glyphs: Glyphs): Promise<Uint8Array> {
  const font = new SVGIcons2SVGFontStream({ fontName: "icons", fontHeight: 960, descent: 0, normalize: true, round: 1 });
  for (const [name, file] of glyphs) {
    // Without these the font keeps the units of the drawing's own view box, which need not begin at 0.
    const drawing = Readable.from([(await readFile(file, "utf8")).replace(/ (width|height)="48"/g, "")]);
    font.write(Object.assign(drawing, { metadata: { name, unicode: [name] } }));
  }
  font.end();
  return compress(svg2ttf(await text(font), { ts: 0 }).buffer);
}

/** The fonts of one state of the list, made once: several servers may start from the same tree at the same time. */
async function makeFonts(): Promise<string> {
  const fonts = { outlined: symbols(""), filled: symbols("-fill") };
  const lists = JSON.stringify(Object.values(fonts).map((glyphs) => [...glyphs]));
  const state = createHash("sha256").update(lists).update(makeFont.toString());
  state.update(await readFile(join(drawings, "package.json")));
  const folder = join(cache, state.digest("hex").slice(0, 12));
  if (existsSync(folder)) return folder;

  await mkdir(cache, { recursive: true });
  const unfinished = await mkdtemp(join(cache, "making-"));
  for (const [name, glyphs] of Object.entries(fonts)) await writeFile(join(unfinished, `${name}.woff2`), await makeFont(glyphs));
  await rename(unfinished, folder).catch(() => rm(unfinished, { recursive: true }));
  return folder;
}

/** Icons in markup that code writes; the type check sees those of templates and fields. */
const written = /materialIcon[^"'`<>]*["'][^<>]*>\s*([a-z0-9_]+)\s*</g;

/**
 * Makes the icon fonts before anything else runs and lets stylesheets refer to them as `@icons/outlined.woff2`. The list is
 * part of the configuration, so a development server starts again by itself when it changes.
 */
export function iconFonts(): Plugin {
  const known = new Set<string>([...icons, ...Object.keys(renamedIcons)]);
  return {
    name: "icon-fonts",
    enforce: "pre",
    async config() {
      return { resolve: { alias: { "@icons": await makeFonts() } } };
    },
    transform: {
      filter: { id: /\/src\/.*\.ts$/ },
      handler(source) {
        for (const match of source.matchAll(written)) {
          const name = match[1]!;
          if (!known.has(name)) this.error(`The icon "${name}" is missing in src/ui/styles/icons.ts`);
        }
      },
    },
  };
}
