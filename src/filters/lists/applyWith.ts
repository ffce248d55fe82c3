import type { Action } from "../../app/actions/action";
import type { OperationTaking } from "../../app/actions/operations";
import type { FilterChanges } from "../engine/filterRecord";

/** An action that calls a page's loader with what its user has chosen. */
export const applyWith = (loader: OperationTaking<[FilterChanges]>): Action =>
  `${loader}(mirvela.currentPageData.data.toApplyFilters)` as Action;
