import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";

/** A group of titles that floats over the app as one bubble. */
export interface FloatTabGroup {
  id: number;
  by: number;
  fichas: unknown[];
}

const members = {
  addToFloatTab(_titleId: number): void {
    if (!mirvela.requiresAccount(true)) mirvela.loadPage("tabs_fichas");
  },
  setFloatTabs(_groups: FloatTabGroup[], _fromActionSheet = false, _animate = true): void {},
  updateFloatTabs(_tabId: number): void {},
  openFloatTabsTabId(_tabId: number): void {},
};

export type FloatTabGroups = typeof members;
Object.assign(fichasJs, members);

mirvela.onLogout.floatTabs = () => fichasJs.setFloatTabs([]);
