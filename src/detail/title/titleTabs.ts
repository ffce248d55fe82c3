/** The tabs of a title's screen, and what each does when it is selected. */

import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { html, raw } from "../../app/templates/markup";
import { truncateText } from "../../app/values/text";
import { commentSections } from "../../community/records";
import { rightTrailers } from "../../discovery/whatsOn/trailers/trailerCards";
import { showTitles } from "../../filters/lists/titleList";
import { fichasJs } from "../../titles/fichasJs";
import { layOutTitles } from "../../titles/grid/layOut";
import { rightTitles } from "../../titles/rightRecords";
import type { CachedFicha } from "../../titles/titleMerge";
import { loadLazyTab } from "../../ui/tabs/lazyTabs";
import { loadDvdTab } from "../dvd/dvdTab";
import { openAdSlot } from "../info/adSlots";
import { loadThreadTab } from "../info/comments";
import { shownTitle } from "../menu/shownTitle";

/** Whoever follows a series comes for its episodes. */
export function titleTabs({ id, isSerie, user }: CachedFicha) {
  // Exactly one of the first two tabs starts active. `follows` includes `isSerie`, so when the
  // first tab gives way the episodes tab is sure to exist.
  const follows = isSerie && user.marked === "following";
  // The actions name functions that are put in the scope at the end of this module. For a title
  // that is not a series the episodes entry is `false` and gets filtered out.
  return [
    { tab: "info", name: "Información", active: !follows, onclick: action("loadFichaInfoBanner") },
    isSerie && { tab: "episodes", name: "Capítulos", active: follows, onclick: action("loadFichaEpisodesBanner") },
    { tab: "trailers", name: "Trailers", onclick: action("loadFichaTrailers", id) },
    {
      tab: "comments",
      name: "Críticas",
      class: "tabButton--comments",
      onclick: action("loadFichaComments", id),
      function: action("actions.hideLongComments"),
    },
    { tab: "dvd", name: "DVD / Blu-ray", class: "tabButton--dvd", hidden: true, onclick: action("loadFichaDVD", id) },
    { tab: "similar", name: "Similares", onclick: action("loadFichaSimilar", id), functionEnd: action("fichaSimilarSize") },
  ].filter(Boolean);
}

const notice = (text: string) => html`<div class="emptyContent">${text}</div>`;

/**
 * The ids "ficha" and "ficha2" are those of the slots that the information tab leaves among its
 * items, so the two places must change together.
 */
export function loadFichaInfoBanner(): void {
  openAdSlot("ficha", "fichaInfo", "rectangle, horizontal", shownTitle().disableAds);
  openAdSlot("ficha2", "fichaInfo2", "horizontal", shownTitle().disableAds);
}

export function loadFichaEpisodesBanner(): void {
  openAdSlot("episodes", "fichaEpisodes", "rectangle, horizontal", shownTitle().disableAds);
}

/**
 * Asks for the trailers through the lazy tab, which supplies the ways to show a result or a
 * failure.
 */
function loadFichaTrailers(fichaId: number): void {
  loadLazyTab("trailers", (tab) =>
    ask({
      name: "ficha_trailers",
      version: "v1.1",
      params: { fichaId, sites: ["all"] },
      vars: { allowAnonymous: true },
      failed: tab.failed,
      done({ result }) {
        const trailers = rightTrailers(result);
        const cards = mirvela.component("trailers", { trailers, fromFicha: true }, false);
        // `cards` is markup already, so `raw` keeps `html` from escaping it. An empty list shows a
        // notice instead.
        tab.show(trailers.length ? html`<div class="fichaTrailers">${raw(cards)}</div>` : notice("No hay ningún trailer."));
        // The answer may come after the user has gone to another page. `shownTitle()` gets no
        // index here, so the slot is opened just when this tab's page is the current one.
        if (tab.index === mirvela.currentPageData.index)
          openAdSlot("trailer", "fichaTrailers", "horizontal", shownTitle().disableAds);
      },
    }),
  );
}

/**
 * The title is cut to 22 so that the question fits the placeholder.
 */
function loadFichaComments(fichaId: number): void {
  loadThreadTab({
    section: commentSections.title,
    pageId: fichaId,
    headerExtraSize: 322,
    placeholder: `¿Qué te ha parecido ${truncateText(shownTitle().title, 22)}?`,
    emptyText: "Todavía no hay críticas.",
  });
}

/**
 * Gives the loader the name under which the tab's action looks for it.
 */
const loadFichaDVD = (fichaId: number): void => loadDvdTab(fichaId);

/**
 * Loads similar titles in two stages: an empty list goes into the tab first, then the cards go
 * into that list.
 */
function loadFichaSimilar(fichaId: number): void {
  loadLazyTab("similar", (tab) =>
    ask({
      name: "similar_fichas",
      version: "v1",
      params: { fichaId },
      vars: { allowAnonymous: true },
      failed: tab.failed,
      done({ result }) {
        const titles = rightTitles(result);
        // The records are handed to `fichasJs` before any card is drawn from them.
        fichasJs.setFichasData(titles);
        tab.show(
          titles.length ? html`<div class="fichaSimilar titleList"></div>` : notice("No se han encontrado fichas similares."),
        );
        // Needs the `.titleList` element from the call above, which is absent when the notice was
        // shown.
        if (titles.length) showTitles(tab.index, titles);
      },
    }),
  );
}

/** Posters come for the cards that are in sight, which these are only once their tab has slid in. */
function fichaSimilarSize(): void {
  // Does nothing when the main page has no list of similar titles, as after an empty answer.
  if (document.querySelector(".mainPage .fichaSimilar")) layOutTitles();
}

/**
 * The keys are the names that the actions above use. A function that is renamed here must be
 * renamed there too.
 */
const operations = {
  loadFichaInfoBanner,
  loadFichaEpisodesBanner,
  loadFichaTrailers,
  loadFichaComments,
  loadFichaDVD,
  loadFichaSimilar,
  fichaSimilarSize,
};
// Happens on import, so this module has to be loaded before one of its tabs is selected.
addToScope(operations);
/**
 * Taken from the object itself, so a new operation is added to the type of the scope without a
 * second list.
 */
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
