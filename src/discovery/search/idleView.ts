/*
 * Shows recent and popular titles on the search page while nothing is being searched for. Both are
 * held as ids and turned into titles from `fichasJs.fichasData` at each drawing.
 * `loadRecentlySearched` draws at once with what is there and, if the popular ones are missing or
 * too old, asks for both and draws again. The popular ids are shared by all search pages until
 * logout.
 */
import { action } from "../../app/actions/action";
import { ask, askTogether } from "../../app/api/ask";
import { listOf, toList, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import type { PageIndex } from "../../app/types";
import { fichasJs } from "../../titles/fichasJs";
import { wholeStrip } from "../../titles/grid/strip";
import type { Ficha } from "../../titles/records";
import { withHit } from "./searchRules";

/** For how many seconds the popular searches are good. */
const POPULAR_LASTS = 3600;

/** Only their ids: the titles themselves are in the cache, with the marks that the user has given since. */
let popular: { lastCheck: number; ids: number[] } | undefined;

mirvela.onLogout.popularSearches = () => {
  popular = undefined;
};

export const searchContent = (index: PageIndex) => onPage(index, ".searchContent");
/**
 * The state is read from the page itself: it is idle as long as the popular section stands in it.
 */
export const isIdle = (index: PageIndex): boolean => Boolean(searchContent(index)?.querySelector(".search--popular"));

const searchRecently = (): number[] => listOf(toNumber)(mirvela.getData("searchRecently"));

/** Titles that tell, when they are opened, that a search has found them. */
export const searchAddFichasFunction = (titles: Ficha[]) =>
  titles.map((title) => ({ ...title, onclick: action("searchFichaHit", title.id) }));

/** What the page shows while its field holds no question. */
export function loadRecentlySearched(index: PageIndex, force = false): void {
  if (isIdle(index) && !force) return;
  // With a `lastCheck` of 1000 the ids are still good at 4600 and are asked for again from 4601.
  const isLoading = !popular || mirvela.time() - popular.lastCheck > POPULAR_LASTS;
  draw(index, isLoading);
  if (!isLoading) return;
  // The user may have begun a search meanwhile, and its results must not be overwritten. It serves
  // for failure as well, so that the loading state ends either way.
  const drawAnswer = () => void (isIdle(index) && draw(index, false));
  askTogether({
    vars: { index, allowAnonymous: true },
    parts: [
      {
        page: "popular_searches",
        version: "v1",
        get: { limit: 20 },
        done({ result }) {
          fichasJs.setFichasData(toList(result));
          // Set only by an answer, so after a failure the next call asks again.
          popular = { lastCheck: mirvela.time(), ids: toList(result).map(({ id }) => toNumber(id)) };
        },
      },
      {
        page: "fichas_data",
        version: "v1",
        post: { fichasId: searchRecently() },
        // Only ids are stored for the recent titles, so their data must be fetched before they can
        // be drawn.
        done: ({ result }) => fichasJs.setFichasData(toList(result)),
      },
    ],
    done: drawAnswer,
    failed: drawAnswer,
  });
}

function draw(index: PageIndex, isLoading: boolean): void {
  const recent = searchRecently();
  const values = { isLoading, recent: recent.length > 0 && stripOf(recent), popular: stripOf(popular?.ids ?? []) };
  searchContent(index)!.innerHTML = mirvela.component("recently_searched", values, false);
  fichasJs.fichasIsVisible(false, true, index);
}

/**
 * An id whose title isn't in the cache is dropped: with ids 5 and 8 and only 8 known, the strip
 * holds one title.
 */
const stripOf = (ids: number[]) => wholeStrip(searchAddFichasFunction(ids.flatMap((id) => fichasJs.fichasData[id] ?? [])));

export function searchFichaHit(fichaId: number): void {
  mirvela.setData("searchRecently", withHit(searchRecently(), fichaId));
  // An id of 0 or below goes to the recent list like any other, but isn't reported to the service.
  if (fichaId > 0) ask({ name: "search_hit", version: "v1", vars: { type: "set", allowAnonymous: true }, params: { fichaId } });
}

export function cleanRecentlySearch(): void {
  mirvela.setData("searchRecently", []);
  // Only the page in front loses the section here; another search page leaves it out when next
  // drawn.
  document.querySelector(".mainPage .search--recently")?.remove();
  fichasJs.fichasIsVisible();
}
