import type { FilterChips } from "./chips";
import type { FilterPickers } from "./pickers";
import type { FilterRanges } from "./ranges";
import type { FilterResets } from "./resets";
import type { FilterShortcuts } from "./shortcuts";
import type { FilterSources } from "./sources";
import type { FilterValues } from "./values";

/** The filter engine: what a list is filtered by, and the controls that change it. */
export interface Filters
  extends FilterValues,
    FilterSources,
    FilterResets,
    FilterPickers,
    FilterChips,
    FilterRanges,
    FilterShortcuts {}

/** Until the engine arrives with the first screen that has filters, there are none to take back. */
export const filters = { showAllResetFiltersButtons() {} } as unknown as Filters;
