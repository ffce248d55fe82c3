/*
 * Searches for series by the typed text and shows them as cards that hand their id to
 * onboardingSelectFichaSearch. The callbacks given to followSearchField show a spinner, ask, or
 * empty the list. Both a new question and the request for more results go through
 * onboardingSearchApi, which reads the field each time.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { required } from "../../app/api/door";
import { loadList } from "../../app/api/pagedList";
import { spinner } from "../../app/frame/spinner";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { appendTitles, returnToTitles, showTitles } from "../../filters/lists/titleList";
import { followSearchField, searchField } from "../../ui/fields/searchField";
import template from "./onboarding_search.page.hbs";
import { keepToPick } from "./pickedCards";

/** Finds the series that the onboarding's popular ones lack. */
export default {
  template,

  load() {
    const { index } = mirvela.currentPageData;
    const content = mirvela.content("onboarding_search", mirvela.template("onboarding_search", false))!;
    content.classList.add("fichasScroll");
    const results = content.querySelector(".titleList")!;
    followSearchField({
      wait() {
        // A spinner that was drawn anew at every key would never turn.
        if (results.querySelector(".loadingContent .loader")) return;
        results.innerHTML = spinner();
      },
      // The index is the one taken at load, so a late question still belongs to this page and not
      // to whichever is current by then.
      ask: () => onboardingSearchApi(index),
      idle: () => results.replaceChildren(),
    });
  },

  goBack: (info) => returnToTitles(info),
} satisfies PageScript<"onboarding_search">;

/**
 * With more left false the answer replaces the list; with true it is added at the end.
 */
function onboardingSearchApi(index: PageIndex, more = false): void {
  const look = { more: action("onboardingSearchApiMore"), empty: html`No hay ningún resultado.` };
  loadList(
    {
      name: "search",
      version: "v1.2",
      params: { sections: [1], onlySeries: 1, query: searchField(index)?.value ?? "", limit: 20 },
      vars: { index },
      // The place tells which kind of request this answer belongs to, and so whether its titles
      // are appended or shown afresh.
      show({ result }, place) {
        // These cards need their own picker: it first goes back to the onboarding and then adds
        // the title there.
        const titles = keepToPick(required(result?.ficha).fichas, "onboardingSelectFichaSearch");
        (place.more ? appendTitles : showTitles)(index, titles, look);
      },
      // The pagination lies inside ficha, beside the titles, so loadList has to be told where to
      // find it.
      pagination: ({ result }) => required(result.ficha).pagination,
    },
    more,
  );
}

/**
 * Called by name from the list's markup, which passes no index, so it takes that of the current
 * page.
 */
const operations = { onboardingSearchApiMore: (): void => onboardingSearchApi(mirvela.currentPageData.index, true) };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
