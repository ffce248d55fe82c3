/*
 * Sizes and packs a page's grids before measuring their cards, since both steps move the cards.
 */
import { mirvela } from "../../app/mirvela";
import type { PageIndex } from "../../app/types";
import { fichasJs } from "../fichasJs";

/** After cards have come or gone. */
export function layOutTitles(index: PageIndex = mirvela.currentPageData.index): void {
  fichasJs.fichasResize(false, true, index);
  fichasJs.fichasIsVisible(false, true, index);
}
