/*
 * Types both versions of `explore`; v1.1 answers with just the `fichas`.
 */
import type { FilteredTitles, TitleQuery } from "../filters/endpoints";

declare module "../app/api/endpoints" {
  interface Endpoints {
    explore: Get<"v2", TitleQuery, FilteredTitles> | Get<"v1.1", TitleQuery, { fichas: FilteredTitles["fichas"] }>;
  }
}
