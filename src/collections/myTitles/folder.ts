/*
 * Shows a folder without a request of its own: it looks the folder up among those already loaded,
 * passes each title through `asItIsNow` and hands them to the common title list.
 */
import "./myTitles.css";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import { returnToTitles, showTitles } from "../../filters/lists/titleList";
import { asItIsNow } from "../../titles/grid/strip";
import { markedCards } from "../../titles/marks/ownTitles";
import { cachedFolder } from "../pages";
import template from "./title_grid.page.hbs";

/** The titles of a folder, as the page that shows its card has got them. */
export default {
  template,

  load(parameters) {
    // A folder that isn't found counts as an empty one, and the page shows the text for that.
    const titles = (cachedFolder(parameters)?.fichas ?? []).map(asItIsNow);
    mirvela.content("folder", mirvela.template("folder", false))?.classList.add("fichasScroll");
    showTitles(mirvela.currentPageData.index, titles, { cards: markedCards, empty: html`Esta carpeta está vacía` });
  },

  goBack: (info) => returnToTitles(info),
} satisfies PageScript<"folder">;
