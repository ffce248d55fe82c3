/*
 * Checks that the style variables add up to the right pixels in several screen states. The
 * formulas refer to one another through `var()`, so `values` resolves these references and
 * calculates the sums as a browser would, and the table compares only the distances that matter to
 * each state. The last test looks at the unresolved text instead.
 */
import { expect, test } from "vitest";
import { calculate } from "../../app/templates/arithmetic";
import { type Distances, inlineDistances, styleVariables } from "./styleVariables";

const none: Distances = {
  statusBar: 24,
  systemBar: { bottom: 48, left: 0, right: 0 },
  banner: 0,
  keyboard: 0,
  bottomNavigation: 0,
  currentBottomNavigation: 0,
  actionSheet: 0,
};

/** What the variables come to, by their short names. */
function values(distances: Partial<Distances>): Record<string, string> {
  const variables = styleVariables({ ...none, ...distances });
  // Resolves references recursively, then strips `calc`, units and brackets. With a banner of 51,
  // "max-bottom" becomes 48 + 51 + 0, so 99. Dropping the brackets is harmless only while nested
  // sums are merely added to; a formula that divides or multiplies a variable holding a sum would
  // come out wrong.
  const pixels = (text: string): string =>
    text.replace(/var\((.*?)\)/g, (_, name) => pixels(variables[name]!)).replace(/calc|px|[()]/g, "");
  // Starts from `inlineDistances`, so the short names and the variables they point to are tested
  // along with the formulas.
  return Object.fromEntries(Object.entries(inlineDistances).map(([name, text]) => [name, `${calculate(pixels(text))}px`]));
}

test.each<[string, Partial<Distances>, Record<string, string>]>([
  [
    "nothing but the system's bars",
    {},
    { banner: "48px", "banner-keyboard": "48px", "bottom-navigation": "48px", "max-bottom": "48px", "only-if-banner": "0px" },
  ],
  [
    "a banner above the system's bar",
    { banner: 51 },
    { banner: "99px", "only-if-banner": "99px", "bottom-only-if-not-banner": "0px", "max-bottom": "99px" },
  ],
  [
    "an open keyboard covers banner and bar",
    { keyboard: 300, banner: 51, bottomNavigation: 80, currentBottomNavigation: 80 },
    { "banner-keyboard": "300px", "max-bottom": "300px", "bottom-navigation": "179px" },
  ],
  [
    "a page without the bottom bar",
    { bottomNavigation: 80 },
    { "bottom-navigation-height": "80px", "bottom-navigation-current-height": "0px", "max-bottom": "48px" },
  ],
  ["an odd status bar", { statusBar: 25 }, { top: "25px", header: "81px", "header-half": "40.5px" }],
])("distances with %s", (_, distances, expected) => {
  // Matches only the listed names. The open keyboard replaces the sum in "max-bottom", while
  // "bottom-navigation" ignores it and stays 48 + 51 + 80 = 179.
  expect(values(distances)).toMatchObject(expected);
});

test("where the system tells its insets to stylesheets, they take the place of the measured ones", () => {
  // Compared as written, since `env()` has no number here. The banner is no system inset and keeps
  // its measured pixels.
  expect(styleVariables({ ...none, banner: 51 }, true)).toMatchObject({
    "--sa-top": "env(safe-area-inset-top)",
    "--banner-height": "51px",
  });
});
