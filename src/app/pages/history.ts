import { platform } from "../../platform";
import { fichasJs } from "../../titles/fichasJs";
import { floatTab } from "../../titles/floatingTabs/floatTab";
import { actions } from "../../ui/actions";
import { type Action, action } from "../actions/action";
import { reportScreen } from "../frame/frame";
import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import { usualPage } from "../start/session";
import type { OptionalIndex, PageData, PageIndex } from "../types";
import { leavePage } from "./leavePage";
import { markShownPage, openPage } from "./loadPage";
import type { PageName } from "./screens";
import { moveToFront, removePage, returnTo } from "./transitions";

/** For how many seconds late answers still find a page that was left. */
const KEEP_LEFT_PAGES = 300;

const members = {
  /** Pages left by going back, in that order. */
  historyRemoved: [] as PageData[],
  /** Each screen puts its function there under a name of its own; it gets the name of the page that was left. */
  onGoBack: {} as Record<string, (leftPage: string) => void>,
  /** While false, going back from the last page does nothing. */
  goBackCloseApp: true,
  /** The web view's own history holds the one extra entry that catches the system's back gesture. */
  pushState: false,

  catchSystemBack(): void {
    if (mirvela.pushState) return;
    history.pushState({}, "", mirvela.currentHref);
    mirvela.pushState = true;
  },

  /** Closes one overlay or, when none is open, returns to the newest page behind, or to the one with `toIndex`. */
  goBack(fromSystemHistory = false, animate = true, delay = 0, toIndex: OptionalIndex = false): void {
    const staysOpen = closeOverlay() || leaveCurrentPage(animate, delay, toIndex);
    if (!fromSystemHistory) return;
    // The gesture has used up the entry that caught it; as long as the app stays open, the next one needs another.
    mirvela.pushState = false;
    if (staysOpen) mirvela.catchSystemBack();
  },

  movePageIndexToFront(index: PageIndex): void {
    mirvela.goBack(false, true, 0, index);
  },

  /** Returns to the newest (or oldest) page with that key and drops those between. */
  goBackKey(historyKey: string, last = true): void {
    if (closeOverlay()) return;
    if (!mirvela.history.length) {
      leaveLastPage();
      return;
    }
    const keys = mirvela.history.map((record) => record.historyKey);
    const position = last ? keys.lastIndexOf(historyKey) : keys.indexOf(historyKey);
    if (position < 0) return;
    for (const record of mirvela.history.splice(position + 1)) removePage(record.index);
    mirvela.goBack();
  },

  cleanHistory(): void {
    if (mirvela.postponeForScreens(false, () => mirvela.cleanHistory())) return;
    const newest = mirvela.history.pop();
    // It is still playing its exit.
    if (newest) removePage(newest.index, 500);
    for (const record of mirvela.history.splice(0)) removePage(record.index);
  },

  prevPageData(): PageData | false {
    return mirvela.history.at(-1) ?? false;
  },

  /** Opens what the action names in place of the current page, which leaves no trace, even when nothing is behind it. */
  openInstead(target: Action): void {
    const { index } = mirvela.currentPageData;
    leavePage(index, false);
    mirvela.globalEval(target);
    // With nothing behind, what opens later, or not at all, needs a page to come on.
    if (mirvela.currentPageData.index === index) mirvela.loadPage(usualPage());
    const position = mirvela.history.findIndex((record) => record.index === index);
    if (position < 0) return;
    mirvela.history.splice(position, 1);
    removePage(index, 500);
  },
};

export type History = typeof members;
Object.assign(mirvela, members);

/** Closes the foremost open overlay; answers whether there was one. */
function closeOverlay(): boolean {
  const close = findOverlay();
  // A menu that was opened from the overlay stands in front of it; that of a tab's preview is part of it.
  if (close && actions.dropdownMenuActived && !floatTab.contextMenuActive) actions.hideSelectMenu();
  else close?.();
  return Boolean(close);
}

function findOverlay(): (() => void) | undefined {
  if (document.querySelector(".dialogs .ratingContentZoom")) return fichasJs.ratingZoomOff;
  if (document.querySelector(".actionSheets .actionSheet:not(.actionSheetStandar, .hide)")) return actions.actionSheetHide;
  if (document.querySelector(".dialogs .dialog:not(.hide)")) return actions.closeDialog;
  if (floatTab.contextMenuActive) return () => floatTab.contextMenuOff();
  if (mirvela.leftMenuActive) return () => mirvela.leftMenu(false);
  if (mirvela.rightMenuActive) return () => mirvela.rightMenu(false);
  // It belongs to a text that is being written.
  if (document.querySelector(".editButtonsMenu:not(.hide)")) return () => actions.hideDropdownMenu();
  if (document.querySelector(".mainPage .ratingContentZoom")) return fichasJs.ratingZoomOff;
  return undefined;
}

/** Answers whether the app stays open. */
function leaveCurrentPage(animate: boolean, delay: number, toIndex: OptionalIndex): boolean {
  // This may itself finish leaving a page.
  mirvela.leftMenuTouchEnd(false, true);
  const left = mirvela.currentPageData;
  const { goBackFunction } = left.config;
  if (goBackFunction) attempt(() => mirvela.globalEval(goBackFunction));
  const { history } = mirvela;
  if (!history.length) {
    return !mirvela.goBackCloseApp || leaveLastPage();
  }
  const toFront = typeof toIndex === "number";
  const position = toFront ? history.findIndex((record) => record.index === toIndex) : history.length - 1;
  const target = history[position];
  if (!target) return true;

  actions.hideDropdownMenu();
  actions.closeDialog();
  attempt(() => mirvela.pagesCache[left.page as string]?.leaving?.());
  // Before the pages change places: a trailer stops on the page that is left.
  markShownPage(target.page as string, target.config, target.parameters);
  history.splice(position, 1);
  if (toFront) {
    history.push(left);
    moveToFront(target.index, animate);
  } else {
    keepLeftPage(left);
    returnTo(target.index, animate, delay);
  }
  if (target.removedHistory) rebuild(target);
  else resume(target);
  if (mirvela.currentPageData.config.bottomNavigation) mirvela.showBottomNavigation(1);
  else mirvela.hideBottomNavigation(2);
  actions.uncoverDialog();
  for (const hook of Object.values(mirvela.onGoBack)) attempt(() => hook(left.page || ""));
  return true;
}

/**
 * Ends the app. Where it can't end itself, a page that something from outside has opened makes room for the usual first one.
 * Answers whether the app goes on.
 */
function leaveLastPage(): boolean {
  const page = usualPage();
  if (platform.app.exit() || mirvela.currentPageData.page === page) return false;
  mirvela.openInstead(action("mirvela.loadPage", page));
  return true;
}

function keepLeftPage(left: PageData): void {
  const now = mirvela.time();
  left.removedTime = now;
  left.currentScroll = false;
  const young = mirvela.historyRemoved.findIndex((record) => now - record.removedTime! < KEEP_LEFT_PAGES);
  mirvela.historyRemoved = [...(young < 0 ? [] : mirvela.historyRemoved.slice(young)), left];
}

function makeCurrent(target: PageData): void {
  mirvela.currentPageData = target;
  mirvela.context.pageIndex = target.index;
}

/** Fills an emptied page again; it goes on with the state that it had, in a new frame. */
function rebuild(target: PageData): void {
  openPage(target.page as PageName, target.historyKey, target.parameters, target.index, true, { data: target.data });
  // It may have led on at once.
  if (mirvela.currentPageData.index !== target.index) return;
  const { config, currentScroll } = mirvela.currentPageData;
  makeCurrent(Object.assign(target, { config, removedHistory: false, currentScroll, headerScrollStatus: 0 }));
}

function resume(target: PageData): void {
  makeCurrent(target);
  mirvela.statusBar("default");
  mirvela.navigationBar("default");
  const { width, height } = mirvela.window;
  const windowSizeChanged = target.windowSize.width !== width || target.windowSize.height !== height;
  if (windowSizeChanged) target.windowSize = { width, height };
  const info = { windowSizeChanged, ...target.goBackData };
  attempt(() => mirvela.pagesCache[target.page as string]?.goBack?.(info));
  reportScreen(target.config, target.page as string);
}
