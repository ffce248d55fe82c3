import { readFileSync } from "node:fs";

const files = new Map<string, string>();

/** What a drawing of `service/art` holds, without its outermost element. */
export function art(path: string): string {
  let inner = files.get(path);
  if (inner === undefined) {
    const text = readFileSync(new URL(`../art/${path}.svg`, import.meta.url), "utf8");
    inner = text.slice(text.indexOf(">") + 1, text.lastIndexOf("</svg>"));
    files.set(path, inner);
  }
  return inner;
}
