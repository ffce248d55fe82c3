import type { UserRef } from "../../community/records";
import type { FilteredTitles, TitleQuery } from "../../filters/endpoints";
import type { AddedFicha } from "../records";

/** Some titles that a user keeps at hand, and may share with others. */
export interface FloatTabGroup {
  id: number;
  /** The owner. */
  by: UserRef;
  fichas: AddedFicha[];
}

export interface TabTitles extends FilteredTitles {
  fichas: AddedFicha[];
  by: UserRef;
  sharedUsers: UserRef[];
}

declare module "../../app/api/endpoints" {
  interface Endpoints {
    user_tabs: Get<"v1", None, FloatTabGroup[]>;
    tabs_fichas: Get<"v1", TitleQuery & { tabId: number }, TabTitles>;
    /** Without a tab it makes one. */
    add_ficha_in_tab: Put<"v1", { fichaId: number | number[]; tabId?: number }, Pick<FloatTabGroup, "id" | "by">>;
    remove_ficha_from_tab: Put<"v1", { tabId: number; fichaId?: number[]; allFichas?: true }>;
    close_tab: Put<"v1", { tabId: number }>;
    share_tab_to_user: Put<"v1", { userId: number; tabId: number }>;
    remove_user_from_tab: Put<"v1", { tabId: number; userId: number }>;
  }
}
