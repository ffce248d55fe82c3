/*
 * Registers the pages test, test_ads and empty, and adds their names and parameters to Screens.
 * Each script is a dynamic import, so a page's code is fetched only when its script function is
 * called.
 */
import { mirvela } from "../../app/mirvela";
import { searchAndBell } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";

/** How many cards to draw in one of four ways, or else how many plain blocks. */
export type EmptyPageParameters = Partial<Record<"fichas" | "fichas2" | "fichas3" | "fichas4" | "len", number>>;

declare module "../../app/pages/screens" {
  interface Screens {
    test: Screen;
    test_ads: Screen;
    empty: Screen<EmptyPageParameters | false>;
  }
}

/**
 * Spread first in each config, so a later key replaces the whole value: the headerButtons of empty
 * stand in place of the search button here and aren't merged with it.
 */
const frame = { header: "goBack", reloadable: true, headerButtons: { search: true } } as const;

mirvela.pages("test", {
  config: () => ({ ...frame, title: html`Test dynamicColours`, floatTab: false }),
  script: () => import("./test"),
});

mirvela.pages("test_ads", {
  config: () => ({ ...frame, title: html`Test WebView API for Ads` }),
  script: () => import("./testAds"),
});

mirvela.pages("empty", {
  config: () => ({ ...frame, title: html`Empty`, headerButtons: searchAndBell }),
  script: () => import("./empty"),
});
