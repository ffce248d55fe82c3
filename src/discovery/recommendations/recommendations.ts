/*
 * Shows two tabs of titles, those that friends have recommended and the personalised ones, both
 * filled by the same request. First load, filters and further pages all go through
 * `loadRecommendations`, which draws both tabs whichever is chosen. `inAffinity` in the page data
 * says which tab is chosen and so whose pagination governs the continuing of the list. Deleting a
 * recommendation removes its card before the service is told.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required, toList, toNumber } from "../../app/api/door";
import { continueList, type ListPlace, loadList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript, Pagination } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { applyWith } from "../../filters/lists/applyWith";
import { applyFilters, type FilteredPage, openFilters } from "../../filters/lists/filteredPage";
import { returnToTitles } from "../../filters/lists/titleList";
import { notePageUse } from "../../shell/entry/pageUse";
import { fichasJs } from "../../titles/fichasJs";
import { layOutTitles } from "../../titles/grid/layOut";
import { wholeStrip } from "../../titles/grid/strip";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { updateAffinityRecommendations } from "./affinity";
import type { FriendRecommendation, Recommendations } from "./endpoints";
import "./recommendations.css";
import template from "./recommendations.page.hbs";

registerComponents(import.meta.glob(["./recommendations_*.hbs"], { eager: true }));

const filtered: FilteredPage = { panel: "recommendations_filters", catalogues: ["genres", "countries", "year_range"] };

/**
 * The friends' tab starts active, which has to agree with the `inAffinity = false` that `load`
 * sets.
 */
const tabs = [
  { tab: "friends", name: "Amigos", active: true, function: action("recommendationsTypeSet", false) },
  { tab: "affinity", name: "Personalizadas", function: action("recommendationsTypeSet", true) },
].map((tab) => ({ ...tab, functionEnd: action("fichasJs.fichasIsVisible") }));

/** What friends have recommended, and what the service makes of the user's scores. */
export default {
  template,

  load(chosen, reload = false) {
    // A reload keeps the page's frame, the chosen tab and the opened filters, and only asks for
    // the titles again.
    if (!reload) {
      mirvela.content("recommendations", mirvela.template("recommendations", { tabs }, false))?.classList.add("fichasScroll");
      pageData("recommendations")!.inAffinity = false;
      openFilters(filtered, chosen);
      notePageUse("recommendations", "Recomendaciones", "people");
    }
    // The result isn't looked at here, so the request goes out in either case, unlike in
    // `getApiRecommendations`.
    applyFilters(filtered, chosen || {});
    loadRecommendations({ isFirst: true });
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack: (info) => returnToTitles(info, filtered),
} satisfies PageScript<"recommendations">;

function loadRecommendations({ isFirst = false, more = false }): void {
  const { index, data } = mirvela.currentPageData;
  loadList(
    {
      name: "recommendations",
      version: "v1",
      params: { ...data.currentFilters, limit: 40, more },
      vars: { brings: ["recommendation"] },
      show({ result }, place) {
        const { friends, affinity } = required(result);
        // The two lists have paginations of their own, stored side by side for `shownPagination`
        // to choose from.
        mirvela.changePageData(index, ["paginations"], { friends: friends?.pagination, affinity: affinity?.pagination });
        // Only `load` passes `isFirst`, so neither a change of filter nor a further page sets off
        // a new calculation.
        if (isFirst && affinity?.availableUpdate) updateAffinityRecommendations();
        showFriends(toList(friends?.fichas), place);
        showAffinity(toList(affinity?.fichas), place);
        layOutTitles(index);
      },
      // A function, so that the tab chosen at the time of the call decides.
      pagination: () => shownPagination(index),
      // The second tab waits for the same answer.
      failed: () => offerReload(index, ".recommendationsFichas--affinity"),
    },
    more,
  );
}

function shownPagination(index: PageIndex): Pagination {
  const data = pageData("recommendations", index);
  // Before the first answer there are no paginations, and the zeros stand in for them.
  return data?.paginations?.[data.inAffinity ? "affinity" : "friends"] ?? { results: 0, next: 0 };
}

const tabOf = (name: keyof Recommendations, index: PageIndex) => onPage(index, `.recommendationsFichas--${name}`);

/** One strip for each friend, in the order in which they first come. */
function showFriends(titles: FriendRecommendation[], { index, more }: ListPlace): void {
  const tab = tabOf("friends", index);
  // Both lists advance with the same request, so the friends' one can run out while the other
  // still has titles. The tab is then left as it is.
  if (!tab || (more && !titles.length)) return;
  fichasJs.setFichasData(titles);
  // A `Set` keeps the order of first appearance: titles from friends 7, 3, 7 give two strips, 7
  // with two titles and then 3 with one. Each id comes from the list itself, so `own[0]` exists.
  const recommendationsFriends = [...new Set(titles.map(({ by }) => by?.id))].map((id) => {
    const own = titles.filter(({ by }) => by?.id === id);
    return { by: own[0]!.by, strip: wholeStrip(own.map(withCross)) };
  });
  // A further page is added below. Grouping covers one answer only, so a friend already shown gets
  // another strip.
  if (!more) tab.replaceChildren();
  tab.insertAdjacentHTML("beforeend", mirvela.component("recommendations_friends", { recommendationsFriends }, false));
}

/**
 * The class with the id is how `deleteRecommendation` finds the card again, so the pattern must
 * stay the same in both places.
 */
function withCross(title: FriendRecommendation) {
  const id = toNumber(title.recommendationId);
  const cross = { function: action("deleteRecommendation", id), title: "Eliminar recomendación" };
  return { ...title, cross, class: `friendRecommendation--${id}` };
}

function showAffinity(titles: Recommendations["affinity"]["fichas"], { index, more }: ListPlace): void {
  const tab = tabOf("affinity", index);
  fichasJs.setFichasData(titles);
  const cards = fichasJs.fichasToHtml(titles);
  // Further cards go in before the `.cb` element, which thus stays behind them; a first page
  // replaces the whole tab.
  if (more) tab?.querySelector(".cb")?.insertAdjacentHTML("beforebegin", cards);
  else if (tab) tab.innerHTML = mirvela.component("recommendations_affinity", { cards }, false);
}

const operations = {
  getApiRecommendations(changes: FilterChanges = {}): void {
    // Without a change to apply, the page neither scrolls nor asks again.
    if (!applyFilters(filtered, changes)) return;
    mirvela.scrollToTop(true);
    loadRecommendations({});
  },

  getApiRecommendationsMore: (): void => loadRecommendations({ more: true }),
  // The operation is passed by its name as text, so renaming it means changing this too.
  recommendationsFilter: (): void => mirvela.rightMenu(true, applyWith("getApiRecommendations")),

  recommendationsTypeSet(inAffinity: boolean): void {
    const { index } = mirvela.currentPageData;
    // Must come before `shownPagination`, which reads `inAffinity` to pick the new tab's
    // pagination.
    mirvela.changePageData(index, ["inAffinity"], inAffinity);
    continueList(index, shownPagination(index));
    actions.hideDropdownMenu();
    layOutTitles(index);
  },

  deleteRecommendation(recommendationId: number, confirmed = false): void {
    // The first call only asks; the dialog's button calls again with `confirmed` true.
    if (confirmed) {
      const showAgain = () => {
        // Searches the whole document, so cards on other open pages go too. Running it again when
        // no card is left removes nothing.
        for (const card of document.querySelectorAll(`.friendRecommendation--${recommendationId}`)) card.remove();
        layOutTitles(mirvela.currentPageData.index);
      };
      showAgain();
      const vars = { type: "set", changes: ["recommendation"], showAgain } as const;
      ask({ name: "delete_recommendation", version: "v1", vars, params: { recommendationId } });
      return;
    }
    askToConfirm({
      header: "Eliminar recomendación",
      text: "¿Seguro que quiere eliminar la recomendación?",
      verb: "Eliminar",
      confirmed: action("deleteRecommendation", recommendationId, true),
    });
  },
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
