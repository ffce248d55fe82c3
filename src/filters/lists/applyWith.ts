import type { Action } from "../../app/actions/action";

/** An action that calls a page's loader with what its user has chosen. */
export const applyWith = (loader: string): Action => `${loader}(mirvela.currentPageData.data.toApplyFilters)` as Action;
