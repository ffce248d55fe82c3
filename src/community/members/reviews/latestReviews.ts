/*
 * Shows the latest reviews as a filtered list with one tab for all and one for friends. Changes of
 * filter or tab go through `getApiLatestReviews`, which decides whether to ask at all, while
 * further items come straight from `loadReviews`. The answer to a first load also brings the
 * user's settings, which are taken over as the answered filters; if the page's filters are
 * outdated by then, the list is loaded once more.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { listOf, required } from "../../../app/api/door";
import { type ListPlace, loadList } from "../../../app/api/pagedList";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex, PageScript } from "../../../app/types";
import { rightKinds } from "../../../discovery/whatsOn/releases/releaseRules";
import { editedFilters } from "../../../filters/engine/editedFilters";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { pickTypeMarked } from "../../../filters/engine/pickTypeMarked";
import { typeMarkedOptions } from "../../../filters/engine/typeMarked";
import { filters } from "../../../filters/filters";
import { applyWith } from "../../../filters/lists/applyWith";
import { type FilteredPage, openFilters, showPanel } from "../../../filters/lists/filteredPage";
import { filtersAnswered, filtersToSend, isOutdated, needsAsking } from "../../../filters/lists/savedFilters";
import { notePageUse } from "../../../shell/entry/pageUse";
import { actions } from "../../../ui/actions";
import { appendCards, notShown, replaceCards } from "../../comments/place";
import type { Comment } from "../../records";
import { rightComment } from "../../rightRecords";
import { userComments } from "../../threads/thread";
import type { ReviewFilters } from "../endpoints";
import template from "./latest_reviews.page.hbs";

registerComponents(import.meta.glob("./latest_reviews_filters.hbs", { eager: true }));

const filtered: FilteredPage = {
  panel: "latest_reviews_filters",
  catalogues: ["genres", "countries", "year_range"],
  saved: true,
  // A function, so the sources are read when the options are wanted and not when this module
  // loads.
  options: () => ({ ...filters.sources(), typeMarked: typeMarkedOptions() }),
};

/**
 * The tab marked active follows the saved filter; the actions pass 0 or 1, which is also what is
 * sent on as `onlyFriends`.
 */
const tabsOf = (onlyFriends: boolean) => [
  { tab: "all", name: "Todas", active: !onlyFriends, function: action("latestReviewsOnlyFriendsSet", 0) },
  {
    tab: "friends",
    name: "Amigos",
    active: onlyFriends,
    function: action("latestReviewsOnlyFriendsSet", 1),
    requiresAccount: true,
  },
];

export default {
  template,

  load(_parameters, reload = false) {
    // A reload keeps the drawn frame and the open filters and only asks for the list again.
    if (!reload) {
      const tabs = tabsOf(Boolean(pageData("latest_reviews")!.currentFilters?.onlyFriends));
      mirvela.content("latest_reviews", mirvela.template("latest_reviews", { tabs }, false));
      openFilters(filtered);
      notePageUse("latest_reviews", "Últimas críticas", "rate_review");
    }
    // Forced, because no filter has changed here and `needsAsking` alone might refuse; the page
    // isn't scrolled.
    getApiLatestReviews({}, false, true);
    actions.tabEvents();
    actions.tabPosition();
  },

  goBack() {
    showPanel(filtered);
    actions.tabPosition();
    actions.hideLongComments();
  },
} satisfies PageScript<"latest_reviews">;

function getApiLatestReviews(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  // `needsAsking` is the only place that `values` go to, so it stands first and runs even when
  // forced. With the operands swapped, a forced call would skip it.
  if (!needsAsking(filtered, values) && !force) return;
  if (scrollToTop) mirvela.scrollToTop(true);
  loadReviews();
}

function loadReviews(more = false, index = mirvela.currentPageData.index): void {
  const data = pageData("latest_reviews", index);
  if (!data) return;
  // Stays true once set: after the user has asked for more, a later first load of the same page
  // also sends `more: true`.
  data.hasAskedForMore ||= more;
  loadList(
    {
      name: "latest_reviews",
      version: "v1",
      params: { ...(filtersToSend(index) as ReviewFilters), first: true, more: data.hasAskedForMore, limit: 40 },
      vars: { index, allowAnonymous: true, brings: ["comment"] },
      show({ result }, place) {
        showReviews(required(result).reviews, place);
        // Further items leave the filters alone; only a first load answers them.
        if (place.more) return;
        // The corrected `fichaType` comes after the spread to replace the raw one. Missing
        // settings spread to nothing.
        filtersAnswered(index, { ...result.userSettings, fichaType: rightKinds(result.userSettings?.fichaType) });
        // Put off until the running code has returned, so that the next load doesn't start inside
        // the handling of this one.
        if (isOutdated(index)) queueMicrotask(() => loadAgain(index));
      },
    },
    more,
  );
}

function showReviews(reviews: Comment[], { index, more }: ListPlace): void {
  const holder = onPage(index, ".latestReviewsItems");
  if (!holder) return;
  // An item that is already in the list isn't added twice. If 40 come and 2 of them are shown, 38
  // are appended; if none is new, the list stays untouched.
  const added = more ? notShown(listOf(rightComment)(reviews), holder, "comment") : [];
  if (!more) replaceCards(holder, userComments(reviews, "No se ha encontrado ninguna crítica."));
  else if (added.length) appendCards(holder, userComments(added));
}

function loadAgain(index: PageIndex): void {
  // The new load starts by itself and not by a click, so the loading bar is switched on here, on
  // the page with that index.
  mirvela.linearLoading(true, index);
  loadReviews(false, index);
}

const operations = {
  getApiLatestReviews,
  // Wrapped so that arguments of the caller can't reach `loadReviews` as its `index`.
  getApiLatestReviewsMore: (): void => loadReviews(true),
  latestReviewsFilter: (): void => mirvela.rightMenu(true, applyWith("getApiLatestReviews")),
  latestReviewsTypeMarked: (): void => pickTypeMarked(),

  latestReviewsOnlyFriendsSet(onlyFriends: 0 | 1): void {
    actions.hideDropdownMenu();
    // The filters edited so far go along with the change of tab, and `onlyFriends` is laid over
    // them.
    getApiLatestReviews(Object.assign(editedFilters(), { onlyFriends }));
  },
};
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
