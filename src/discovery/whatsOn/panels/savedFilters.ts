import { addToScope } from "../../../app/actions/scope";
import { type AnyQuestion, type Question, send } from "../../../app/api/ask";
import type { EndpointName, VersionOf } from "../../../app/api/endpoints";
import { mirvela } from "../../../app/mirvela";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex } from "../../../app/types";
import { isDifferent } from "../../../app/values/isDifferent";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { adoptFilters, applyFilters, type FilteredPage } from "../../../filters/lists/filteredPage";
import type { FilterRecord } from "../../../filters/records";
import { pickTypeMarked } from "../pickTypeMarked";
import "./filterBar.css";

/** What the screens share whose filters the service remembers: they ask without any, and learn them from the first answer. */
registerComponents(import.meta.glob("./*.hbs", { eager: true }));

declare module "../../../app/pages/screens" {
  interface SharedData {
    /** The only question of the page whose answer still counts. */
    question?: { loading: boolean };
    /** What the content on screen was asked with; whatever continues it is too. */
    shownFilters?: FilterRecord;
  }
}

/** For an answer that fills the page. The first one brings the saved filters; what the user has chosen meanwhile stays. */
export function filtersAnswered(index: PageIndex, saved: FilterChanges): void {
  const data = mirvela.getPageData(index)?.data;
  if (!data) return;
  if (!data.shownFilters) adoptFilters(index, saved, false);
  data.shownFilters = data.currentFilters;
}

/** Applies values, and answers whether the page has to ask anew: they change its filters, or those have not been answered. */
export function needsAsking(page: FilteredPage, values: FilterChanges): boolean {
  const { data } = mirvela.currentPageData;
  return applyFilters(page, values) || (!data.question?.loading && isDifferent(data.shownFilters, data.currentFilters));
}

/** Asks for the current page, in the place of whatever it has asked before. */
export function askLatest<Name extends EndpointName, V extends VersionOf<Name>>(
  question: Question<Name, V, "get"> & { bar?: boolean },
): void {
  const { index, data } = mirvela.currentPageData;
  const own = question as AnyQuestion;
  const asked = { loading: true };
  const ending =
    <Outcome>(react?: (outcome: Outcome) => void) =>
    (outcome: Outcome) => {
      if (data.question !== asked) return;
      asked.loading = false;
      react?.(outcome);
    };
  data.question = asked;
  const vars = { index, allowAnonymous: true, subject: `page ${index}` };
  send({ ...own, vars, fillsPage: true, done: ending(own.done), failed: ending(own.failed) });
}

const operations = { pickOwnMarks: pickTypeMarked };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
