/*
 * Draws a page of labelled colour swatches and, where the platform has dynamicColours, writes the
 * palette into CSS variables on the root element. The page is drawn at once and the colours follow
 * when the promise resolves; nothing here removes them when the page is left.
 */
import { mirvela } from "../../app/mirvela";
import type { PageScript } from "../../app/types";
import { platform } from "../../platform";
import "./debug.css";
import template from "./test.page.hbs";

const family = (name: string): [label: string, isLight: boolean][] => [
  [name, false],
  [`On ${name}`, true],
  [`${name} Container`, true],
  [`On ${name} Container`, false],
];

const ground = (name: string): [label: string, isLight: boolean][] => [
  [name, true],
  [`On ${name}`, false],
];

/**
 * Four families of four and two grounds of two make 20 swatches. The role is the label in the form
 * that CSS names take: "On Primary Container" becomes on-primary-container.
 */
const swatches = [
  ...["Primary", "Secondary", "Tertiary", "Error"].flatMap(family),
  ...["Background", "Surface"].flatMap(ground),
].map(([label, isLight]) => ({ label, isLight, role: label.toLowerCase().replaceAll(" ", "-") }));

/** Shows the system's own palette, and dresses the whole app in it until the next start. */
export default {
  template,
  load() {
    mirvela.content("test", mirvela.template("test", { swatches: platform.dynamicColours && swatches }, false));
    mirvela.linearLoading(false);
    // Without dynamicColours the whole chain stops at the optional call, and the then is skipped
    // too.
    void platform.dynamicColours?.().then(({ light, dark }) => wear(mirvela.inDarkTheme() ? dark : light));
  },
} satisfies PageScript<"test">;

function wear(palette: Record<string, string>): void {
  const { style, classList } = document.documentElement;
  // Mixes 5% of the primary colour into 95% of the role's own.
  const tinted = (role: string) => `color-mix(in srgb, ${palette.primary} 5%, ${palette[role]})`;
  // The palette is spread first so that the two tinted colours replace its plain background and
  // surface; the other roles pass unchanged.
  const colours = { ...palette, background: tinted("background"), surface: tinted("surface") };
  for (const [role, colour] of Object.entries(colours)) style.setProperty(`--md-sys-color-${role}`, colour);
  classList.add("dynamicColorTheme");
}
