import { listState } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import type { PageIndex } from "../../app/types";
import { isDifferent } from "../../app/values/isDifferent";
import { extend } from "../../app/values/values";
import type { FilterChanges } from "../engine/filterRecord";
import { filters } from "../filters";
import type { FilterRecord } from "../records";
import { applyFilters, type FilteredPage, refreshPanel } from "./filteredPage";

/**
 * For screens whose filters the service keeps for the user. Every request that holds filters replaces those, so the page asks
 * without any until an answer has told them. Until then its records hold only what the user has chosen.
 */
declare module "../../app/pages/screens" {
  interface SharedData {
    /** What the content on screen was asked with; whatever continues it is too. */
    shownFilters?: FilterRecord;
  }
}

/** What a page has to be asked with to be filled. */
export function filtersToSend(index: PageIndex): object {
  const { shownFilters, currentFilters } = mirvela.getPageData(index)?.data ?? {};
  return { ...(shownFilters ? currentFilters : filters.pageEmptyFilters[index]) };
}

/** Whether a page shows something else than what its user has chosen. */
export function isOutdated(index: PageIndex): boolean {
  const { shownFilters, currentFilters } = mirvela.getPageData(index)?.data ?? {};
  return Boolean(shownFilters) && isDifferent(shownFilters, currentFilters);
}

/**
 * Applies values, and answers whether the page has to ask anew: they change its filters, or those have not been answered.
 * What is chosen before the saved filters have come waits for them.
 */
export function needsAsking(page: FilteredPage, values: FilterChanges): boolean {
  const isChanged = applyFilters(page, values);
  const { index, data } = mirvela.currentPageData;
  const isAsking = data.question?.loading || listState(index)?.loading;
  if (!data.shownFilters) return !isAsking;
  return isChanged || (!isAsking && isOutdated(index));
}

/** For an answer that fills the page. The first one brings the saved filters; what the user has chosen goes over them. */
export function filtersAnswered(index: PageIndex, saved: object): void {
  const data = mirvela.getPageData(index)?.data;
  if (!data) return;
  if (data.shownFilters) {
    data.shownFilters = data.currentFilters;
    return;
  }
  const usual = { ...filters.pageEmptyFilters[index], ...saved };
  data.shownFilters = extend(usual);
  data.currentFilters = extend(usual, data.currentFilters ?? {});
  data.toApplyFilters = extend(usual, data.toApplyFilters ?? {});
  if (index === mirvela.currentPageData.index) refreshPanel();
}
