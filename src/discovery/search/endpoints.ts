import type { Pagination } from "../../app/types";
import type { List } from "../../collections/records";
import type { PersonRef } from "../../community/people";
import type { UserRef } from "../../community/records";
import type { Ficha } from "../../titles/records";

/** 1 titles, 2 members, 4 people, 5 lists. */
export type SearchSection = 1 | 2 | 4 | 5;

/** One record for each section that was asked for. */
export interface SearchResult {
  ficha?: { fichas: Ficha[]; pagination: Pagination };
  user?: { users: UserRef[]; pagination: Pagination };
  person?: { persons: PersonRef[]; pagination: Pagination };
  list?: { lists: List[]; pagination: Pagination };
}

/** A refusal comes inside a successful answer; with the code "exists" it names the title that is already there. */
export interface AddedTitle {
  error?: { code?: string | number; text?: string };
  ficha?: { id: number };
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    search: Get<"v1.2", Paging & { sections: SearchSection[]; query: string; onlySeries?: 1 }, SearchResult>;
    popular_searches: Get<"v1", { limit: number }, Ficha[]>;
    fichas_data: Get<"v1", { fichasId: number[] }, Ficha[]>;
    search_hit: Put<"v1", { fichaId: number }>;
    add_ficha: Put<"v1", { filmaffinityLink: string }, AddedTitle>;
  }
}
