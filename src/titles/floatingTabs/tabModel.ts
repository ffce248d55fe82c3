/** The user's changes to his tabs: each shows at once, and then goes to the service in as few requests as will do. */
import { reactionTo } from "../../app/api/apiErrors";
import { ask } from "../../app/api/ask";
import { required, toNumber } from "../../app/api/door";
import { forgetLost, sendLater } from "../../app/api/lostCalls";
import { afterAllAnswers } from "../../app/api/request";
import { mirvela } from "../../app/mirvela";
import { platform } from "../../platform";
import { fichasJs } from "../fichasJs";
import { closeGroup, createGroup, showTiles } from "./bubble";
import { floatTabs, screenKey, type Tab } from "./tabState";

const REMOVALS_WAIT = 2000;

/** Tabs that the user has closed and that answers on their way may still list. */
export const closedTabs = new Set<Tab>();

let nextIndex = 0;
let removalsTimer: ReturnType<typeof setTimeout> | undefined;

export const isOwn = (tab: Tab): boolean => tab.owner === mirvela.user?.id;
export const isInFront = (tab: Tab): boolean => mirvela.currentPageData.historyKey === screenKey(tab.index);
export const tabWithId = (tabId: number): Tab | undefined => [...floatTabs.values()].find(({ id }) => id === tabId);

export function openTab(known: Pick<Tab, "id" | "owner" | "titles">, delay = 0): Tab {
  const tab: Tab = { ...known, index: nextIndex++, held: new Map(), removals: new Set(), lost: new Set() };
  floatTabs.set(tab.index, tab);
  createGroup(tab, delay);
  return tab;
}

/** The tab's screen shows what the service has now: at once, or when the user returns to it. */
export function refreshScreen(tab: Tab): void {
  if (isInFront(tab)) mirvela.reloadPage();
  else tab.isChanged = true;
}

/** `from` is where the poster flies from. */
export function addTitle(tab: Tab, titleId: number, from?: DOMRect): void {
  if (tab.lost.delete(titleId) || !tab.titles.has(titleId)) {
    tab.titles.set(titleId, mirvela.user!.id);
    tab.removals.delete(titleId);
    tab.held.set(titleId, true);
    showTiles(tab, from && { titleId, from });
    if (tab.id) sendAdded(tab, tab.id, titleId);
  }
  if (tab.making === "unknown") askForTabs();
  else if (!tab.id && !tab.making) create(tab);
}

function sendAdded(tab: Tab, tabId: number, fichaId: number | number[]): void {
  const titleIds = [fichaId].flat();
  ask({
    name: "add_ficha_in_tab",
    version: "v1",
    vars: callAbout(tabId, titleIds),
    params: { fichaId, tabId },
    done: () => refreshScreen(tab),
    failed() {
      for (const id of titleIds) tab.lost.add(id);
      // Once the hold has ended, without which the screen shows what the service has.
      afterAllAnswers(() => refreshScreen(tab));
    },
  });
  release(tab, titleIds);
}

/**
 * What the user does to a title reaches the service in that order, and so does what he does to the whole tab: a title that he
 * adds to one which he has just emptied stays. Different titles don't wait for each other.
 */
export const callAbout = (tabId: number, titleIds?: number[]) =>
  ({ type: "set", inTurn: titleIds?.map((id) => `tab ${tabId} ${id}`) ?? [`tab ${tabId}`], untilAnswered: true }) as const;

/** Ends the hold on titles that the service has been told of, once no answer from before is left to come. */
function release(tab: Tab, titleIds: number[]): void {
  afterAllAnswers(() => {
    for (const id of titleIds) if (!tab.removals.has(id)) tab.held.delete(id);
  });
}

/** After a refusal the next title tries again. */
function create(tab: Tab): void {
  const [fichaId = 0] = tab.titles.keys();
  tab.making = "asked";
  ask({
    name: "add_ficha_in_tab",
    version: "v1",
    vars: { type: "set" },
    params: { fichaId },
    done: ({ result }) => takeId(tab, toNumber(required(result?.id)), [fichaId]),
    failed(failure) {
      const isAnswered = failure && !["noNetwork", "pause"].includes(reactionTo(failure));
      tab.making = isAnswered ? undefined : "unknown";
      if (isAnswered) closedTabs.delete(tab);
      else sendLater(askForTabs);
    },
  });
}

/** Brings the tabs in line with the service's list of them, as soon as that can be had, and makes those that it lacks. */
export function askForTabs(): void {
  forgetLost(askForTabs);
  // An older list, such as home's, may not know yet of one that has been made.
  const doubtful = [...closedTabs, ...floatTabs.values()].filter(({ making }) => making === "unknown");
  ask({
    name: "user_tabs",
    version: "v1",
    vars: { subject: "tabs", untilAnswered: true },
    done({ result }) {
      fichasJs.setFloatTabs(required(result));
      for (const tab of doubtful) {
        if (tab.making !== "unknown") continue;
        tab.making = undefined;
        if (!closedTabs.delete(tab) && tab.titles.size) create(tab);
      }
    },
  });
}

/** The service has made the tab with these titles; it now gets what the user has done meanwhile. */
export function takeId(tab: Tab, tabId: number, sent: number[]): void {
  Object.assign(tab, { id: tabId, making: undefined, isNew: true });
  if (closedTabs.has(tab)) {
    sendClose(tab, tabId);
    return;
  }
  const added = [...tab.titles.keys()].filter((id) => !sent.includes(id));
  tab.removals = new Set(sent.filter((id) => tab.held.get(id) === false));
  if (tab.removals.size) sendRemovals();
  if (added.length) sendAdded(tab, tabId, added);
  else refreshScreen(tab);
  release(tab, sent);
  afterAllAnswers(() => Object.assign(tab, { isNew: false }));
}

/** Removals that follow each other closely travel together. */
export function removeTitle(tab: Tab, titleId: number): void {
  tab.titles.delete(titleId);
  tab.held.set(titleId, false);
  tab.removals.add(titleId);
  showTiles(tab);
  clearTimeout(removalsTimer);
  removalsTimer = setTimeout(sendRemovals, REMOVALS_WAIT);
}

function sendRemovals(): void {
  for (const tab of floatTabs.values()) if (tab.id && tab.removals.size) sendRemovalsOf(tab, tab.id);
}

function sendRemovalsOf(tab: Tab, tabId: number): void {
  const fichaId = [...tab.removals];
  tab.removals.clear();
  ask({ name: "remove_ficha_from_tab", version: "v1", vars: callAbout(tabId, fichaId), params: { fichaId, tabId } });
  release(tab, fichaId);
}

export function emptyTab(tab: Tab): void {
  const titleIds = [...tab.titles.keys(), ...tab.removals];
  for (const id of titleIds) tab.held.set(id, false);
  tab.titles.clear();
  tab.removals.clear();
  showTiles(tab);
  if (!tab.id) return;
  const params = { tabId: tab.id, allFichas: true } as const;
  ask({ name: "remove_ficha_from_tab", version: "v1", vars: callAbout(tab.id), params });
  release(tab, titleIds);
}

/** Its owner ends a tab, others leave it. One that is just being made is closed when its id has come. */
export function closeTab(tab: Tab): void {
  forgetTab(tab);
  if (tab.id || tab.making) closedTabs.add(tab);
  if (!tab.id) return;
  // The tab goes on without him, and shouldn't keep what he has taken out.
  if (!isOwn(tab) && tab.removals.size) sendRemovalsOf(tab, tab.id);
  sendClose(tab, tab.id);
}

function sendClose(tab: Tab, tabId: number): void {
  // Its screen, should he have returned to it meanwhile, learns that it has no tab.
  ask({ name: "close_tab", version: "v1", vars: callAbout(tabId), params: { tabId }, done: () => refreshScreen(tab) });
  afterAllAnswers(() => closedTabs.delete(tab));
}

export function forgetTab(tab: Tab, animate = true): void {
  floatTabs.delete(tab.index);
  closeGroup(tab.index, animate);
}

// The app may not come back.
platform.app.onPause(sendRemovals);

mirvela.onLogout.floatTabs = () => {
  clearTimeout(removalsTimer);
  forgetLost(askForTabs);
  closedTabs.clear();
  for (const tab of floatTabs.values()) forgetTab(tab, false);
};
