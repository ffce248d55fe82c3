/*
 * Shows a filtered list of trailers that grows page by page. A change of filter, order or language
 * goes through `getApiTrailers`, which applies it and starts the list anew; a request for more
 * goes straight to `loadTrailers` with the filters as they are. Both end in `showTrailers`, which
 * hands the titles to `fichasJs` before it builds the cards, since these ask it for their marks.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { type ListPlace, loadList } from "../../../app/api/pagedList";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { registerComponents } from "../../../app/templates/templates";
import type { PageScript } from "../../../app/types";
import { editedFilters } from "../../../filters/engine/editedFilters";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { singleRows } from "../../../filters/engine/pickerRows";
import { filters } from "../../../filters/filters";
import { applyWith } from "../../../filters/lists/applyWith";
import { applyFilters, type FilteredPage, sentFilters, showPanel } from "../../../filters/lists/filteredPage";
import { type Order, openOrderSheet } from "../../../filters/lists/orderSheet";
import { showType } from "../../../filters/lists/typeTabs";
import { notePageUse } from "../../../shell/entry/pageUse";
import { fichasJs } from "../../../titles/fichasJs";
import { marks } from "../../../titles/marks/markKinds";
import { actions } from "../../../ui/actions";
import { hexColor } from "../../../ui/content/picture";
import type { FilterOption } from "../../../ui/controls/defaultRules";
import { openTypedList } from "../typedList";
import type { Trailer } from "./records";
import { rightTrailers } from "./trailerCards";
import "./trailers.css";
import template from "./trailers.page.hbs";

registerComponents(import.meta.glob("./trailers_*.hbs", { eager: true }));

const apply = applyWith("getApiTrailers");

const orders: Order[] = [
  { key: "last", text: "Últimos trailers", icon: "movie_filter" },
  { key: "year", text: "Fichas más nuevas", icon: "arrow_upward" },
  { key: "rand", text: "Aleatorio", icon: "shuffle" },
];

/**
 * Each key is the place in the list, from 1 for "V.O" to 6 for the last, so a language put in
 * between would shift the keys after it. The empty key matches the default of `trailerLang`.
 */
const languages: FilterOption[] = [
  { key: "", value: "Todos", empty: true },
  ...["V.O", "Español", "Español latino", "Subtítulado", "Subtítulado al español", "Subtítulado al español latino"].map(
    (value, i) => ({ key: i + 1, value }),
  ),
];

const filtered: FilteredPage = {
  panel: "trailers_filters",
  defaults: { order: "last", trailerLang: "" },
  ignored: ["fichaType", "order"],
  catalogues: ["genres", "countries", "year_range"],
  // A function, so that the sources are read when the options are wanted and not when this module
  // loads. The languages are fixed here and win over a source of the same name.
  options: () => ({ ...filters.sources(), trailerLang: languages }),
};

/** The latest trailers of all titles. */
export default {
  template,

  load(_, reload = false) {
    if (!reload) {
      openTypedList(filtered, apply, { asLists: true });
      notePageUse("trailers", "Trailers", "movie");
    }
    // Forced, because empty changes may alter nothing, and the page would then stay without its
    // list.
    getApiTrailers({}, false, true);
  },

  // The list isn't asked for again on the way back; only the tabs, after a change of window size,
  // and the panel are brought up to date.
  goBack({ windowSizeChanged }) {
    if (windowSizeChanged) actions.tabPosition();
    showPanel(filtered);
  },
} satisfies PageScript<"trailers">;

function getApiTrailers(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  // `applyFilters` has to stand first: it must run even when `force` is set, and `force` only
  // overrides its answer that nothing has changed.
  if (!applyFilters(filtered, values) && !force) return;
  if (scrollToTop) mirvela.scrollToTop(true);
  showType();
  loadTrailers();
}

/**
 * With `more` the list goes on where it was, without it the list begins again. The limit and the
 * sites come after the spread filters, so no filter can replace them.
 */
function loadTrailers(more = false): void {
  loadList(
    {
      name: "trailers",
      version: "v1.1",
      params: { ...(sentFilters() as object), limit: 10, sites: ["all"] },
      vars: { allowAnonymous: true },
      show: ({ result }, place) => showTrailers(rightTrailers(result), place),
    },
    more,
  );
}

/**
 * Trailers without a title are left out, which `cardValues` relies on. Only a first page clears
 * the list, so an empty first answer also removes the old cards, while later pages are added
 * below. If the list isn't on the page, the titles are still kept.
 */
function showTrailers(answered: Trailer[], { index, more }: ListPlace): void {
  fichasJs.setFichasData(answered.flatMap(({ ficha }) => ficha ?? []));
  const trailers = answered.filter(({ ficha }) => ficha).map(cardValues);
  const list = onPage(index, ".trailersTrailers");
  if (!more) list?.replaceChildren();
  list?.insertAdjacentHTML("beforeend", mirvela.component("trailers_page", { trailers, trailersMore: more }, false));
}

function cardValues(trailer: Trailer): object {
  // The caller has already dropped trailers without a `ficha`.
  const { id, poster, posterColor, isSerie } = trailer.ficha!;
  const marked = fichasJs.currentMark(id);
  // Marks meant only for series are left out for other titles, and the one that is set is flagged
  // active. `others` passes this trailer's id along, so that the next page can leave it out.
  return {
    ...trailer,
    poster: poster && mirvela.posterSize(poster, 100),
    color: hexColor(posterColor),
    marks: marks.filter(({ onlySeries }) => isSerie || !onlySeries).map((mark) => ({ ...mark, active: mark.kind === marked })),
    others: action("mirvela.loadPage", "more_trailers", `more_trailers--${id}`, { id: String(id), trailerId: trailer.id }),
  };
}

const operations = {
  getApiTrailers,
  // Skips `getApiTrailers`, which would stop here because no filter has changed.
  getApiTrailersMore: (): void => loadTrailers(true),
  trailersFichaOrder: (): void => openOrderSheet("Orden de los trailers", orders, apply),
  trailersFichaFilter: (): void => mirvela.rightMenu(true, apply),
  trailersLang: (box: HTMLElement): void => actions.selectMenu(box, singleRows(languages, editedFilters(), "trailerLang")),
};
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
