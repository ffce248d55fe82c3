import type { Plugin } from "vite";

export function iconFonts(): Plugin {
  return { name: "icon-fonts" };
}
