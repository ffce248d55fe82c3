import type { Paging } from "../app/api/endpoints";
import type { Ficha } from "../titles/records";
import type { Country, FilterRecord, Genre, ShortcutChip, TvChannel, VodSite, YearRange } from "./records";

/** What every filtered list of titles is asked with; an endpoint adds its own, such as `TitleQuery & { listId: number }`. */
export type TitleQuery = Paging & { [Field in keyof FilterRecord as string extends Field ? never : Field]?: FilterRecord[Field] };

export interface FilteredTitles {
  fichas: Ficha[];
  shortcutsFilters: ShortcutChip[];
}

declare module "../app/api/endpoints" {
  interface Endpoints {
    vod_sites: Get<"v1", None, VodSite[]>;
    genres: Get<"v1", None, Genre[]>;
    countries: Get<"v1.1", None, Country[]>;
    year_range: Get<"v1", None, YearRange>;
    channels: Get<"v1", None, TvChannel[]>;
  }
}
