/*
 * Shows one ranking as a list of titles with its own filters, order and banners. `load` sets the
 * filters from the preset and asks for the first titles through `topApi`; `topApiMore` continues
 * the same list. The order sheet and the filter menu both hand their choice to `apply`, which
 * leads back to `topApi`. `filtered` and `titles` are shared by these paths, so first and later
 * batches are treated alike.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { html } from "../../../app/templates/markup";
import type { PageScript } from "../../../app/types";
import { withLists } from "../../../filters/engine/filterRecord";
import { applyWith } from "../../../filters/lists/applyWith";
import { type FilteredPage, titleCatalogues } from "../../../filters/lists/filteredPage";
import { openOrderSheet, titleOrders } from "../../../filters/lists/orderSheet";
import { loadTitles, returnToTitles, type TitleList, type TitlesLoader, titlesLoader } from "../../../filters/lists/titleList";
import { openAd } from "../../../shell/ads/openAd";
import { openTypedList } from "../typedList";
import template from "./top.page.hbs";
import { BEST, processTopFichas } from "./topRules";

/**
 * The text has to match the name in `operations` below.
 */
const apply = applyWith("topApi");
const orders = titleOrders("more_popular", "less_popular", "best_rating_reliable", "bad_rating_reliable");
const filtered: FilteredPage = { panel: "explore_filters", ignored: ["fichaType", "order"], catalogues: titleCatalogues };

const titles: TitleList = {
  name: "explore",
  version: "v2",
  more: action("topApiMore"),
  cards: { listView: true, showFichaTypeSecond: true },
  empty: html`No hay ningún resultado.`,
  // `start` carries the place on from batch to batch: one that starts at 40 begins with position
  // 41.
  prepare: (fichas, { start }) => processTopFichas(fichas, start),
  between: ({ start }) =>
    html`<div class="webViewBanner webViewBannerSize--auto webViewBannerSize--top webViewBannerSize--tops-${start} empty"><div></div></div>`,
  // The class carries the batch's `start`, so the ad goes into the banner that `between` made for
  // this batch and not into an earlier one. Both have to build the class in the same way.
  drawn: ({ index, start }) => openAd(onPage(index, `.webViewBannerSize--tops-${start}`), "topsBetween", "rectangle, horizontal"),
};

/** One ranking. What it was opened with is what its filters go back to. */
export default {
  template,

  // A reload skips the setup, so the filters are not set from the preset again. The preset is
  // spread after `BEST` and its own order wins; one opened without a preset is ordered by `BEST`.
  load(preset, reload = false) {
    if (!reload) openTypedList({ ...filtered, defaults: { order: BEST, ...withLists(preset || {}) } }, apply);
    topApi({}, false, true);
  },

  goBack: (info) => returnToTitles(info, filtered),
} satisfies PageScript<"top">;

/**
 * Defined below the exported object that uses it, which works because `load` runs after the module
 * has been evaluated.
 */
const topApi: TitlesLoader = titlesLoader(filtered, titles);
const topApiMore = (): void => loadTitles(titles, true);
const topFichaOrder = (): void => openOrderSheet("Orden de las fichas", orders, apply);
const topFichaFilter = (): void => mirvela.rightMenu(true, apply);

const operations = { topApi, topApiMore, topFichaOrder, topFichaFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
