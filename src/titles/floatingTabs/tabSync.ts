/** What other devices and other members have done to the tabs. */
import { listOf, recordOf, toNumber } from "../../app/api/door";
import { isKept } from "../../app/api/keptCalls";
import { mirvela } from "../../app/mirvela";
import type { UserRef } from "../../community/records";
import { actions } from "../../ui/actions";
import { fichasJs } from "../fichasJs";
import { rightAdded } from "../rightRecords";
import { showTiles } from "./bubble";
import type { FloatTabGroup } from "./endpoints";
import { askForTabs, closedTabs, forgetTab, openTab, refreshScreen, tabWithId, takeId } from "./tabModel";
import { mergeTitles } from "./tabRules";
import { floatTabs, screenKey, type Tab } from "./tabState";

const NOTICES_WAIT = 2000;
const OPENING_WAITS = 10_000;

const rightGroups = listOf(
  recordOf<FloatTabGroup>({ id: toNumber, by: recordOf<UserRef>({ id: toNumber }), fichas: rightAdded }),
);

/** The tabs that have changed since the service was last asked, while it is too early to ask again. */
let notices: Set<number> | undefined;
let noticesTimer: ReturnType<typeof setTimeout> | undefined;
/** A tab that the user wants to see and that has not come yet. */
let wanted: { tabId: number; until: number } | undefined;

/** Brings the tabs in line with the service's list of them. */
export function takeTabs(answer: FloatTabGroup[]): void {
  const groups = rightGroups(answer);
  for (const [place, group] of groups.entries()) {
    fichasJs.setFichasData(group.fichas);
    actions.setUsersData([group.by]);
    takeTab(group, place);
  }
  for (const tab of floatTabs.values()) if (tab.id && !tab.isNew && !groups.some(({ id }) => id === tab.id)) forgetTab(tab);
  if (wanted && Date.now() < wanted.until) openIfKnown(wanted.tabId);
}

function takeTab(group: FloatTabGroup, place: number): void {
  const { id, by, fichas } = group;
  // He may have closed it before the app was.
  if (isKept(({ name, params }) => name === "close_tab" && (params as { tabId: number }).tabId === id)) return;
  const isShared = (tab: Tab) => fichas.some((title) => tab.held.has(title.id));
  // A user has one tab of his own: what he has begun without knowing of it belongs there.
  const isMeant = (tab: Tab) => !closedTabs.has(tab) && tab.making === "unknown";
  const isMadeBy = (tab: Tab) => !tab.id && tab.owner === by.id && (isMeant(tab) || isShared(tab));
  const tab =
    tabWithId(id) ?? [...closedTabs].find((each) => each.id === id) ?? [...closedTabs, ...floatTabs.values()].find(isMadeBy);
  if (!tab) {
    openTab({ id, owner: by.id, titles: new Map(fichas.map((title) => [title.id, title.by])) }, 150 * place);
    return;
  }
  if (tab.making === "asked") return;
  // The service had made it after all: only its answer was lost.
  if (!tab.id)
    takeId(
      tab,
      id,
      fichas.map((title) => title.id),
    );
  if (closedTabs.has(tab)) return;
  tab.titles = mergeTitles(tab, fichas);
  showTiles(tab);
}

/** The first notice is followed up at once, those of the next two seconds together. */
export function noteChange(tabId: number): void {
  if (notices) {
    notices.add(tabId);
    return;
  }
  const later = new Set<number>();
  notices = later;
  noticesTimer = setTimeout(() => {
    notices = undefined;
    if (later.size) refresh([...later]);
  }, NOTICES_WAIT);
  refresh([tabId]);
}

function refresh(tabIds: number[]): void {
  for (const tab of tabIds.map(tabWithId)) if (tab) refreshScreen(tab);
  askForTabs();
}

/** Opens a tab's screen, or returns to it. */
export function openFloatTabs(tabIndex: number): void {
  const key = screenKey(tabIndex);
  const isShown = mirvela.currentPageData.historyKey === key;
  const behind = mirvela.history.findLast(({ historyKey, removedHistory }) => historyKey === key && !removedHistory);
  if (isShown) mirvela.scrollToTop();
  if (behind && !isShown) mirvela.movePageIndexToFront(behind.index);
  else mirvela.loadPage("tabs_fichas", key, { tabIndex });
}

/** A notification may be there before the tab that it tells of. */
export function openWhenKnown(tabId: number): void {
  wanted = { tabId, until: Date.now() + OPENING_WAITS };
  if (!openIfKnown(tabId)) noteChange(tabId);
}

function openIfKnown(tabId: number): boolean {
  const tab = tabWithId(tabId);
  if (!tab) return false;
  wanted = undefined;
  openFloatTabs(tab.index);
  return true;
}

mirvela.onLogout.floatTabNotices = () => {
  clearTimeout(noticesTimer);
  notices = undefined;
  wanted = undefined;
};
