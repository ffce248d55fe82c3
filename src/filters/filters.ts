import type { FilterChips } from "./engine/chips";
import type { FilterPickers } from "./engine/pickers";
import type { FilterRanges } from "./engine/ranges";
import type { FilterResets } from "./engine/resets";
import type { FilterShortcuts } from "./engine/shortcuts";
import type { FilterSources } from "./engine/sources";
import type { FilterValues } from "./engine/values";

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
