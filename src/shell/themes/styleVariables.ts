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

/** A number is one of pixels. `inset` writes what the system takes on a side, which it may tell to stylesheets itself. */
type Formula = (distances: Distances, inset: (side: string, measured: number) => string) => string | number;

/** In the order in which they are written. */
const formulas: Record<string, Formula> = {
  "--sa-top": (d, inset) => inset("top", d.statusBar),
  "--sa-bottom": (d, inset) => inset("bottom", d.systemBar.bottom),
  "--sa-left": (d, inset) => inset("left", d.systemBar.left),
  "--sa-right": (d, inset) => inset("right", d.systemBar.right),
  "--sa-bottom-only-if-not-banner": (d) => (d.banner ? 0 : "var(--sa-bottom)"),
  "--keyboard-height": (d) => d.keyboard,
  "--keyboard-height-krv": (d) => d.keyboard,
  "--banner-height": (d) => d.banner,
  "--sa-banner": () => "calc(var(--sa-bottom) + var(--banner-height))",
  "--sa-only-if-banner": (d) => (d.banner ? "var(--sa-banner)" : 0),
  "--sa-banner-keyboard": (d) => d.keyboard || "var(--sa-banner)",
  "--bottom-navigation-height": (d) => d.bottomNavigation,
  "--bottom-navigation-current-height": (d) => d.currentBottomNavigation,
  "--sa-bottom-navigation": () => "calc(var(--sa-banner) + var(--bottom-navigation-height))",
  "--sa-max-bottom": (d) => d.keyboard || "calc(var(--sa-banner) + var(--bottom-navigation-current-height))",
  "--header-height": () => "calc(var(--sa-top) + 56px)",
  "--header-height-half": () => "calc(var(--sa-top) / 2 + 28px)",
  "--action-sheet-height": (d) => d.actionSheet,
};

const shortNames: Record<string, string> = { "--header-height": "header", "--header-height-half": "header-half" };

/** Every distance that stylesheets and templates keep clear of, by the name of its style variable. */
export function styleVariables(distances: Distances, knowsInsets = false): Record<string, string> {
  const inset = (side: string, measured: number) => (knowsInsets ? `env(safe-area-inset-${side})` : `${measured}px`);
  const value = (formula: Formula) => {
    const result = formula(distances, inset);
    return typeof result === "number" ? `${result}px` : result;
  };
  return Object.fromEntries(Object.entries(formulas).map(([name, formula]) => [name, value(formula)]));
}

/** These change from page to page, so only what floats over the pages has them: on the root they would restyle every card. */
const ofCurrentPage = ["--bottom-navigation-current-height", "--sa-max-bottom"];
const overPages = ".snackbars,.id--editButtons";

export function styleRules(variables: Record<string, string>): string {
  const declared = (ofPage: boolean) =>
    Object.entries(variables).flatMap(([name, value]) => (ofCurrentPage.includes(name) === ofPage ? `${name}:${value}` : []));
  return `:root{${declared(false).join(";")}}${overPages}{${declared(true).join(";")}}`;
}

/** What code writes into inline styles, by the variables' short names: "top", "header", "banner" and so on. */
export const inlineDistances: Record<string, string> = Object.fromEntries(
  Object.keys(formulas).map((name) => [shortNames[name] ?? name.replace(/^--(sa-)?/, ""), `var(${name})`]),
);

/** What templates write into inline styles: the variables by their names, and spacing for all four sides at once. */
export const templateVariables: Record<string, string> = {
  ...Object.fromEntries(Object.keys(formulas).map((name) => [name, `var(${name})`])),
  "--sa-lr": "0px var(--sa-right) 0px var(--sa-left)",
  "--sa-all": "var(--sa-top) var(--sa-right) var(--sa-bottom) var(--sa-left)",
  "--sa-not-bottom": "var(--sa-top) var(--sa-right) 0px var(--sa-left)",
};
