/**
 * The earliest year, kept here as one shared constant.
 */
export const FIRST_YEAR = 1930;
