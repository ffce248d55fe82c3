/*
 * Checks the layout strings and button widths that `frameLayout.ts` derives from a page's
 * configuration, one table of cases for each function.
 */
import { expect, test } from "vitest";
import type { Action } from "../actions/action";
import type { HeaderButtons, PageConfig } from "../types";
import { buttonsWidth, frameLayout } from "./frameLayout";

/**
 * Single letters stand for the style values, so an expected string shows which of them were used
 * and in what order.
 */
const css = {
  top: "T",
  bottom: "B",
  header: "H",
  "banner-height": "A",
  "bottom-navigation-height": "N",
  "action-sheet-height": "S",
};

test("a page's content gets what its header and the bars leave", () => {
  const cases: [PageConfig, taken: string, below: string, topMargin: string, bars: number][] = [
    [{}, " - 0px - A", "B", "0px", 0],
    [{ header: "goBack" }, " - H - A", "B", "H", 52],
    [{ header: "normal", bottomNavigation: true }, " - H - A - N - B", "0px", "H", 52],
    [{ header: "immersive", reloadablePosition: "top" }, " - 0px - A", "B", "0px", 0],
    [{ header: "goBack", headerImmersive: true, actionSheetStandar: true }, " - 0px - A - S", "B", "0px", 52],
    [{ header: "normal", bottomNavigation: true, contentSafeArea: false }, " - H - A - N", "0px", "H", 52],
  ];
  // The expected number of `bars` is the distance below the top inset: 52 under a header,
  // otherwise 0. `toMatchObject` leaves the other fields unchecked, and the configuration is the
  // message that identifies a failing case.
  for (const [config, taken, contentBottom, topMargin, bars] of cases) {
    const layout = { taken, contentBottom, topMargin, barsTop: `calc(T + ${bars}px)` };
    expect(frameLayout(config, css), JSON.stringify(config)).toMatchObject(layout);
  }
});

test("the header's title gets what its buttons leave", () => {
  // In the third case `more` takes 36 and the button with its own width 100, together 136.
  const cases: [HeaderButtons | false, number][] = [
    [false, 0],
    [{ search: true, not: true }, 96],
    [{ more: "menu()" as Action, cancel: { buttonText: "Cancelar", width: 100 } }, 136],
    [{ share: { materialIcon: "share" } }, 48],
  ];
  for (const [buttons, width] of cases) expect(buttonsWidth(buttons), JSON.stringify(buttons)).toBe(width);
});
