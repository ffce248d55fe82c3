import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { isRecord, listOf, required, toList } from "../../../app/api/door";
import { type ListPlace, loadList } from "../../../app/api/pagedList";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex, PageScript } from "../../../app/types";
import { pickTypeMarked } from "../../../discovery/whatsOn/pickTypeMarked";
import { typeMarkedOptions } from "../../../discovery/whatsOn/typeMarked";
import { editedFilters, showFilters } from "../../../filters/engine/editedFilters";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { filters } from "../../../filters/filters";
import { applyWith } from "../../../filters/lists/applyWith";
import { applyFilters, type FilteredPage, sentFilters, showPanel } from "../../../filters/lists/filteredPage";
import type { FilterRecord } from "../../../filters/records";
import { notePageUse } from "../../../shell/entry/pageUse";
import { actions } from "../../../ui/actions";
import { appendCards, notShown, replaceCards } from "../../comments/place";
import type { Comment } from "../../records";
import { rightComment } from "../../rightRecords";
import { userComments } from "../../threads/thread";
import type { ReviewFilters } from "../endpoints";
import template from "./latest_reviews.page.hbs";
import "./latestReviews.css";

registerComponents(import.meta.glob("./latest_reviews_filters.hbs", { eager: true }));

const filtered: FilteredPage = {
  panel: "latest_reviews_filters",
  catalogues: ["genres", "countries", "year_range"],
  options: () => ({ ...filters.sources(), typeMarked: typeMarkedOptions() }),
};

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
    const data = pageData("latest_reviews")!;
    data.hasSettings = false;
    if (!reload) {
      // They hold only what the user has chosen: for all else the service goes by the settings that it keeps for him.
      data.toApplyFilters ??= {} as FilterRecord;
      data.currentFilters ??= {} as FilterRecord;
      const tabs = tabsOf(Boolean(data.currentFilters.onlyFriends));
      mirvela.content("latest_reviews", mirvela.template("latest_reviews", { tabs }, false));
      showPanel(filtered);
      notePageUse("latest_reviews", "Últimas críticas", "rate_review");
    }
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
  if (!applyFilters(filtered, values) && !force) return;
  if (scrollToTop) mirvela.scrollToTop(true);
  loadReviews();
}

function loadReviews(more = false): void {
  const data = pageData("latest_reviews");
  if (!data) return;
  data.hasAskedForMore ||= more;
  loadList(
    {
      name: "latest_reviews",
      version: "v1",
      params: { ...(sentFilters() as ReviewFilters), first: true, more: data.hasAskedForMore, limit: 40 },
      vars: { allowAnonymous: true, brings: ["comment"] },
      show({ result }, place) {
        showReviews(required(result).reviews, place);
        if (!data.hasSettings && isRecord(result.userSettings)) adoptSettings(place.index, result.userSettings);
      },
    },
    more,
  );
}

function showReviews(reviews: Comment[], { index, more }: ListPlace): void {
  const holder = onPage(index, ".latestReviewsItems");
  if (!holder) return;
  const added = more ? notShown(listOf(rightComment)(reviews), holder, "comment") : [];
  if (!more) replaceCards(holder, userComments(reviews, "No se ha encontrado ninguna crítica."));
  else if (added.length) appendCards(holder, userComments(added));
}

/** Lays the saved settings under what the user has chosen here, also under what he has not applied yet. */
function adoptSettings(index: PageIndex, saved: ReviewFilters): void {
  const data = pageData("latest_reviews", index);
  if (!data) return;
  const types = toList(saved.fichaType);
  const settings = { ...saved, fichaType: types.length >= 3 ? [] : types };
  data.hasSettings = true;
  data.toApplyFilters = { ...structuredClone(settings), ...data.toApplyFilters } as FilterRecord;
  data.currentFilters = { ...settings, ...data.currentFilters } as FilterRecord;
  if (index === mirvela.currentPageData.index) showFilters();
}

const operations = {
  getApiLatestReviews,
  getApiLatestReviewsMore: (): void => loadReviews(true),
  latestReviewsFilter: (): void => mirvela.rightMenu(true, applyWith("getApiLatestReviews")),
  latestReviewsTypeMarked: (): void => pickTypeMarked(),

  latestReviewsOnlyFriendsSet(onlyFriends: 0 | 1): void {
    actions.hideDropdownMenu();
    getApiLatestReviews(Object.assign(editedFilters(), { onlyFriends }));
  },
};
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
