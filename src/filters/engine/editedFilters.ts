import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { filters } from "../filters";
import { closeSpans, type FilterChanges, withPartners } from "./filterRecord";

/** What the current page will be filtered by once its panel closes. */
export const editedFilters = (): FilterChanges => mirvela.currentPageData.data.toApplyFilters ?? {};

/** Changes filters from elsewhere than their own controls, which then show the new values. */
export function changeFilters(changes: FilterChanges): void {
  const { index } = mirvela.currentPageData;
  mirvela.changePageData(index, ["toApplyFilters"], changes, false, true);
  showFilters(withPartners(Object.keys(changes)));
  filters.shortcutsToApplyFilters();
}

/** Shows the values of these fields, or of all, in the controls of the page and its panel. */
export function showFilters(fields?: string[]): void {
  const options = filters.sourcesFunction();
  const record = Object.fromEntries(Object.entries(editedFilters()).filter(([field]) => !fields || fields.includes(field)));
  // Boxes of their own say of an open end that nothing is chosen there.
  const hasRanges = document.querySelector(".rightMenu .range--double");
  actions.defaultValues(hasRanges ? closeSpans(record, options) : record, options);
}
