/*
 * Types the requests about collections: for each endpoint its version, its parameters and its
 * answer. They are merged into the shared `Endpoints`, so a call with a wrong version or field
 * fails to compile.
 */
import type { Paging } from "../app/api/endpoints";
import type { TitleQuery } from "../filters/endpoints";
import type { CollectionAnswer, List, ListDetail, ListGroups, VisitedSection } from "./records";

/** Sections are named like "series:pending". */
type SectionQuery = TitleQuery & { onlySections?: string[] };

export interface ListQuery extends Paging {
  order?: string | number | false;
  /** Only lists that hold this title. */
  fichaId?: number;
  onlyFriends?: boolean | number;
  following?: boolean;
  myLists?: boolean;
  collaborating?: boolean;
  more?: boolean;
}

/** The switches are 1 or 0. */
export interface ListFields {
  name: string;
  description: string;
  notifications: number;
  private: number;
}

/**
 * Numbers, like the other switches, named one by one here; the records of collaborators hold the
 * same three as a list in this order.
 */
export type PermissionFields = Record<"add" | "remove" | "removeAll", number>;

declare module "../app/api/endpoints" {
  interface Endpoints {
    my_fichas: Get<"v2", SectionQuery, CollectionAnswer>;
    user_my_fichas: Get<"v1", SectionQuery & { userId: number }, CollectionAnswer<VisitedSection>>;

    lists: Get<"v1.1", ListQuery, List[]>;
    /**
     * The two versions take different parameters: v1.1 none, v1.3 either the title whose lists are
     * wanted or `permissionToAdd`.
     */
    my_lists: Get<"v1.1", None, ListGroups> | Get<"v1.3", { fichaId?: number; permissionToAdd?: true }, ListGroups>;
    user_lists: Get<"v1", { userId: number }, ListGroups>;
    list: Get<"v2", TitleQuery & { listId: number; id: number; created?: boolean }, ListDetail>;
    follow_list: Put<"v1", { listId: number; forceMark: number }>;
    create_list: Put<"v1", ListFields & { fichasId: number[] }, { listId: number }>;
    /**
     * What stands under `query` is given apart from the parameters, as `getVars` in the call. Here
     * the fields of the form are the parameters and the list is named beside them.
     */
    edit_list: Put<"v1", ListFields, unknown, { query: { listId: number } }>;
    delete_list: Put<"v1", { listId: number }>;
    add_ficha_to_lists: Put<"v1", { fichaId: number; fichasId?: number[]; listsIdAdd?: number[]; listsIdRemove?: number[] }>;

    add_collaborators_to_list: Put<"v1", { users: number[] }, unknown, { query: PermissionFields & { listId: number } }>;
    edit_collaborator_from_list: Put<"v1", PermissionFields & { listId: number; userId: number }>;
    remove_collaborator_from_list: Put<"v1", { listId: number; userId: number }>;
  }
}
