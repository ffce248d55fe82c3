import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";
import type { FloatTabGroup } from "./endpoints";

const members = {
  addToFloatTab(_titleId: number): void {
    if (!mirvela.requiresAccount(true)) mirvela.loadPage("tabs_fichas");
  },
  /** Takes the result of `user_tabs` as it comes, and puts its titles and owners into the caches too. */
  setFloatTabs(_groups: FloatTabGroup[], _fromActionSheet = false, _animate = true): void {},
  updateFloatTabs(_tabId: number): void {},
  openFloatTabsTabId(_tabId: number): void {},
};

export type FloatTabGroups = typeof members;
Object.assign(fichasJs, members);

mirvela.onLogout.floatTabs = () => fichasJs.setFloatTabs([]);
