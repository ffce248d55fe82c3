/** The ways into the floating tabs. Most users have none, so their script comes only when there is one to show. */
import { toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { fetchScript } from "../../app/start/fetchScript";
import { fichasJs } from "../fichasJs";
import { forThisUser } from "../marks/sameUser";
import type { FloatTabGroup } from "./endpoints";
import { newTabsKey } from "./tabState";

type Script = typeof import("./tabs");

let script: Script | undefined;
let fetching: Promise<Script> | undefined;

/** Steps run in their order: a title that is added early finds the tabs that the service has listed. */
function withTabs(step: (tabs: Script) => void, after: Promise<unknown> = Promise.resolve()): void {
  if (script) {
    step(script);
    return;
  }
  fetching ??= after.then(() =>
    fetchScript(
      () => import("./tabs"),
      () => false,
    ),
  );
  void fetching.then(
    forThisUser((tabs) => {
      script = tabs;
      step(tabs);
    }),
  );
}

const members = {
  /** Without a group's index it asks which tab is meant, where that isn't plain; false stands for a new tab of the user's. */
  addToFloatTab(titleId: number, tabIndex: number | false | null = null): void {
    if (mirvela.requiresAccount(true)) return;
    // The sheet that the poster flies from is on its way out.
    const from = document.querySelector(".actionSheet:last-child .actionSheetImage")?.getBoundingClientRect();
    withTabs((tabs) => tabs.addToTab(titleId, tabIndex, from));
  },

  /**
   * Takes the result of `user_tabs` as it comes, and puts its titles and owners into the caches too. The script comes `after`
   * what is more urgent.
   */
  setFloatTabs(groups: FloatTabGroup[], after?: Promise<unknown>): void {
    if (fetching || toList(groups).length || mirvela.getData(newTabsKey)) withTabs((tabs) => tabs.takeTabs(groups), after);
  },

  /** The service says that a tab has changed. */
  updateFloatTabs(tabId: number): void {
    if (mirvela.user) withTabs((tabs) => tabs.noteChange(tabId));
  },

  openFloatTabsTabId(tabId: number): void {
    if (mirvela.user) withTabs((tabs) => tabs.openWhenKnown(tabId));
  },
};

export type FloatTabGroups = typeof members;
Object.assign(fichasJs, members);
