/** Heights and insets in pixels that the screen's layout depends on. */
export interface Distances {
  statusBar: number;
  /** What a system navigation bar drawn over the app takes. */
  systemBar: { bottom: number; left: number; right: number };
  banner: number;
  keyboard: number;
  bottomNavigation: number;
  /** The same where the current page shows the bar, else 0. */
  currentBottomNavigation: number;
  actionSheet: number;
}

/** How the system's insets are written in a style value; false where the app measures them itself. */
export type InsetFunction = "env" | "constant" | false;

export interface StyleVariable {
  name: string;
  /** Its key in `safeAreaCss`. */
  shortName: string;
  value: string;
}

interface Rule {
  pixels(distances: Distances): number;
  /** Where the system's own insets are used and the value depends on one. */
  inset?(distances: Distances, inset: (side: string) => string): string;
}

const bannerSum = "calc(var(--sa-bottom) + var(--banner-height))";
const maxBottomSum = "calc(var(--sa-bottom) + var(--banner-height) + var(--bottom-navigation-current-height))";

/** In the order in which they are written. */
const rules: Record<string, Rule> = {
  "--sa-top": { pixels: (d) => d.statusBar, inset: (_, inset) => inset("top") },
  "--sa-bottom": { pixels: (d) => d.systemBar.bottom, inset: (_, inset) => inset("bottom") },
  "--sa-left": { pixels: (d) => d.systemBar.left, inset: (_, inset) => inset("left") },
  "--sa-right": { pixels: (d) => d.systemBar.right, inset: (_, inset) => inset("right") },
  "--sa-bottom-only-if-not-banner": {
    pixels: (d) => (d.banner ? 0 : d.systemBar.bottom),
    inset: (d, inset) => (d.banner ? "0px" : inset("bottom")),
  },
  "--keyboard-height": { pixels: (d) => d.keyboard },
  "--keyboard-height-krv": { pixels: (d) => d.keyboard },
  "--banner-height": { pixels: (d) => d.banner },
  "--sa-banner": { pixels: (d) => d.banner + d.systemBar.bottom, inset: () => bannerSum },
  "--sa-only-if-banner": {
    pixels: (d) => (d.banner > 0 ? d.banner + d.systemBar.bottom : 0),
    inset: (d) => (d.banner > 0 ? bannerSum : "0px"),
  },
  "--sa-banner-keyboard": {
    pixels: (d) => d.keyboard || d.banner + d.systemBar.bottom,
    inset: (d) => (d.keyboard > 0 ? `${d.keyboard}px` : bannerSum),
  },
  "--bottom-navigation-height": { pixels: (d) => d.bottomNavigation },
  "--bottom-navigation-current-height": { pixels: (d) => d.currentBottomNavigation },
  "--sa-bottom-navigation": {
    pixels: (d) => d.banner + d.systemBar.bottom + d.bottomNavigation,
    inset: () => "calc(var(--sa-bottom) + var(--banner-height) + var(--bottom-navigation-height))",
  },
  "--sa-max-bottom": {
    pixels: (d) => d.keyboard || d.banner + d.systemBar.bottom + d.currentBottomNavigation,
    inset: (d) => (d.keyboard > 0 ? `${d.keyboard}px` : maxBottomSum),
  },
  "--header-height": { pixels: (d) => d.statusBar + 56, inset: () => "calc(var(--sa-top) + 56px)" },
  "--header-height-half": { pixels: (d) => (d.statusBar + 56) / 2, inset: () => "calc((var(--sa-top) + 56px) / 2)" },
  "--action-sheet-height": { pixels: (d) => d.actionSheet },
};

const shortNames: Record<string, string> = { "--header-height": "header", "--header-height-half": "header-half" };

/** Every distance that stylesheets and templates keep clear of, as a style variable. */
export function styleVariables(distances: Distances, insetFunction: InsetFunction = false): StyleVariable[] {
  const inset = (side: string) => `${insetFunction}(safe-area-inset-${side})`;
  return Object.entries(rules).map(([name, rule]) => ({
    name,
    shortName: shortNames[name] ?? name.replace(/^--(sa-)?/, ""),
    value: insetFunction && rule.inset ? rule.inset(distances, inset) : `${rule.pixels(distances)}px`,
  }));
}

/** Spacing for all four sides at once, from the values that inline styles use. */
export function spacingShorthands(value: Record<string, string>): Record<string, string> {
  return {
    "--sa-lr": `0px ${value["--sa-right"]} 0px ${value["--sa-left"]}`,
    "--sa-all": `${value["--sa-top"]} ${value["--sa-right"]} ${value["--sa-bottom"]} ${value["--sa-left"]}`,
    "--sa-not-bottom": `${value["--sa-top"]} ${value["--sa-right"]} 0px ${value["--sa-left"]}`,
  };
}
