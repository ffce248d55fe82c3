import type { FilterRanges } from "./ranges";
import type { FilterValues } from "./values";

/** The filter engine: what a list is filtered by, and the controls that change it. */
export interface Filters extends FilterValues, FilterRanges {}

export const filters = {} as Filters;
