/*
 * Works out positions and heights as CSS text, without touching the document. `frameLayout`
 * returns the values for the page's frame, and `buttonsWidth` adds up the header's buttons in
 * pixels. The style values stay strings, so lengths are combined by `calc` in the browser.
 */
import type { HeaderButton, HeaderButtons, PageConfig } from "../types";

/** Where the parts of a page stand, from its configuration and the style values (`safeAreaCss`). */
export function frameLayout(config: PageConfig, css: Record<string, string>) {
  const hasHeader = Boolean(config.header);
  // An immersive header lies over the content: it is there, but takes no height from it.
  const headerTakesRoom = hasHeader && config.header !== "immersive" && !config.headerImmersive;
  const barsBelowHeader = hasHeader && config.reloadablePosition !== "top";
  const keepsSafeArea = config.contentSafeArea !== false;
  const underTransparentHeader = config.headerColor === "white" && Boolean(config.headerNotShadow);
  // Entries that don't apply are falsy and drop out; the rest become a chain of subtractions. A
  // normal header with bottom navigation gives header, banner, navigation and bottom inset, and
  // `contentBottom` is then 0px, so the inset isn't counted twice.
  const taken = [
    headerTakesRoom ? css.header : "0px",
    css["banner-height"],
    config.bottomNavigation && css["bottom-navigation-height"],
    config.actionSheetStandar && css["action-sheet-height"],
    config.bottomNavigation && keepsSafeArea && css.bottom,
  ];
  return {
    safeTop: css.top,
    statusBarTransparent: !hasHeader || Boolean(config.headerTransparent),
    reloadingTransparent: !hasHeader && !config.headerTransparent,
    loadingTransparent: !((hasHeader || config.headerTransparent) && config.reloadablePosition !== "top"),
    barsTop: `calc(${css.top} + ${barsBelowHeader ? 52 : 0}px)`,
    topMargin: headerTakesRoom ? css.header : "0px",
    taken: taken
      .filter(Boolean)
      .map((height) => ` - ${height}`)
      .join(""),
    contentBottom: keepsSafeArea && !config.bottomNavigation ? css.bottom : "0px",
    spinnerFrom: headerTakesRoom || underTransparentHeader ? css.top : css.header,
  };
}

/** What the header's buttons take of its width. */
export function buttonsWidth(buttons: HeaderButtons | false | undefined): number {
  return Object.entries(buttons || {}).reduce((sum, [name, button]) => sum + buttonWidth(name, button), 0);
}

function buttonWidth(name: string, button: HeaderButtons[string]): number {
  if (name === "more") return 36;
  // A width of 0 counts as not given and becomes 48.
  return (typeof button === "object" && (button as HeaderButton).width) || 48;
}
