import { askForHomeAhead, renewHome } from "../../discovery/home/homeRequest";
import { ws } from "../../messaging/ws";
import { isAndroid, isBrowser, isIos, platform, platformName } from "../../platform";
import { followKeyboard } from "../../shell/device/keyboard";
import { actions } from "../../ui/actions";
import type { Action } from "../actions/action";
import { listenForActions } from "../actions/dispatch";
import { followConnection } from "../api/connection";
import { followKeptCalls, sendKeptCalls } from "../api/keptCalls";
import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import { connectUser, usualPage } from "./session";
import { whenIdle } from "./whenIdle";

const DAY = 24 * 60 * 60 * 1000;

const members = {
  /** There is a first page, be it the login: what comes from outside need not wait any more. */
  loadingFirstPage: false,
  /** What a push, a link or a shortcut wants to open once there is a first page. */
  startPageTE: false as Action | false,
  /** The remembered action opens the first page itself, instead of a page on top of it. */
  startPageFirst: false,
  hiddenSplashScreen: false,
  isIos,
  /** Pages that were opened from others can be swiped away. */
  goBackGesture: true,

  /** Binds the running app to the phone and to the user's hands, and opens the first page. */
  async start(): Promise<void> {
    followWindowSize();
    mirvela.viewportMutationObserver();
    mirvela.setStatusBarHeight();
    mirvela.calcShowBottomNavigationBig();
    await mirvela.startThemes();
    ws.not.addEvent("notifications", (count: number) => mirvela.notificationBadge(count));
    mirvela.debug("deviceready");
    setTimeout(keepShortcutsFresh, 6000);
    setTimeout(countOpening, 4000);
    describePlatform();
    mirvela.scrollEventsStart();
    followNavigation();
    followKeyboard(mirvela.setKeyboardHeightShow, mirvela.setKeyboardHeightHide);
    platform.app.onPause(() => mirvela.onPause());
    platform.app.onResume(() => mirvela.onResume());
    followConnection();
    followKeptCalls();
    addEventListener("click", clearStraySelection);
    addEventListener("pointerdown", () => void mirvela.loadScreens(), { once: true });
    listenForActions(document);
    mirvela.setWindowSize();
    await mirvela.startSecond();
  },

  /** Restores the signed-in or anonymous state and opens the first page. */
  async startSecond(): Promise<void> {
    mirvela.withoutAccount = Boolean(mirvela.getData("withoutAccount"));
    mirvela.user = mirvela.getData("user");
    mirvela.context.user = mirvela.user;
    if (isAndroid) platform.analytics?.setCollection(true);
    if (mirvela.user || mirvela.withoutAccount) {
      const told = sendKeptCalls(renewHome);
      if (told) {
        void mirvela.loadScreens(true);
        await told;
      }
      // Their pages all come with the second script; the cover stays until it is there.
      const isLaunched = mirvela.startPageTE || platform.links?.isWaiting() || platform.push?.isWaiting();
      if (usualPage() === "home" && !isLaunched) askForHomeAhead();
      await mirvela.loadScreens(true);
      mirvela.context.debugger = mirvela.isDebugger();
      mirvela.loadingFirstPage = true;
      // The service may have refused the stored session meanwhile, which leads to the login.
      if (mirvela.user || mirvela.withoutAccount) {
        openFirstPage();
        greet();
      }
    } else {
      mirvela.firebaseSetUser(1);
      mirvela.loadLogin();
      mirvela.loadingFirstPage = true;
      void whenIdle().then(() => mirvela.loadScreens());
    }
    mirvela.updateBottomNavigation();
    mirvela.checkVodAppleMessage();
    setTimeout(() => {
      if (isAndroid && mirvela.androidVersionIsEqualOrHigher(12)) mirvela.navigationBar("default");
      setTimeout(() => mirvela.hideSplashScreen(), 300);
    }, 100);
    if (isIos) keepConsentImages();
  },

  /** Runs what came from outside the app, or keeps it until there is a first page; a later one replaces it. */
  startPage(action: Action, first = true): void {
    if (!mirvela.loadingFirstPage) {
      mirvela.startPageTE = action;
      mirvela.startPageFirst = first;
      return;
    }
    const { page } = mirvela.currentPageData;
    if (page === "login" || page === "register") return;
    mirvela.leftMenu(false);
    mirvela.rightMenu(false);
    if (actions.actionSheetActived) actions.actionSheetHide();
    mirvela.globalEval(action);
  },

  hideSplashScreen(): void {
    if (mirvela.hiddenSplashScreen) return;
    mirvela.hiddenSplashScreen = true;
    platform.splash?.hide();
  },
};

export type Start = typeof members;
Object.assign(mirvela, members);

function followWindowSize(): void {
  let again: ReturnType<typeof setTimeout>;
  addEventListener("resize", () => {
    mirvela.resize();
    clearTimeout(again);
    again = setTimeout(() => mirvela.resize(), 500);
  });
}

function keepShortcutsFresh(): void {
  mirvela.debug("deviceready");
  mirvela.generateShortcuts();
  setInterval(() => mirvela.generateShortcuts(), DAY);
  mirvela.debug("generateShortcuts");
}

/** The rating prompt asks how long and how often the app has been in use. */
function countOpening(): void {
  if (mirvela.empty(mirvela.getData("installationDate"))) mirvela.setData("installationDate", mirvela.time());
  mirvela.setData("openTimes", Number(mirvela.getData("openTimes", 0)) + 1);
}

function describePlatform(): void {
  document.body.classList.add(`is${platformName[0]!.toUpperCase()}${platformName.slice(1)}`);
  if (isBrowser || (isAndroid && mirvela.androidVersionIsEqualOrHigher(8))) {
    document.body.classList.add("supportWhiteNavigationBar");
  }
  if (isIos) platform.keyboard?.hideAccessoryBar();
}

function followNavigation(): void {
  platform.app.onBackButton(() => mirvela.goBack());
  addEventListener("popstate", () => mirvela.goBack(true));
  mirvela.globalEvent("a", "click", (link: HTMLAnchorElement, event: Event) => {
    const address = link.getAttribute("href");
    const alternative = link.dataset.alternativeUrl;
    // Also an empty address, which a browser takes for the app's own and loads anew.
    if (address !== null || alternative) event.preventDefault();
    if ((address || alternative) && !("notOpen" in link.dataset))
      mirvela.openUrl(address ?? "", alternative ? [alternative] : []);
  });
}

const selectable = "input, textarea, .isSelectable, .commentText, .replyText, .fichaInfoContent--sinopsis";

/** Also an empty one: a caret that a tap has left in some text costs the browser time in every frame. */
function clearStraySelection(event: MouseEvent): void {
  if (!(event.target as Element).closest?.(selectable) && !document.activeElement?.matches("input, textarea")) {
    getSelection()?.removeAllRanges();
  }
}

function openFirstPage(): void {
  const action = mirvela.startPageTE;
  const openDefault = () => mirvela.loadPage(usualPage());
  if (!action) {
    openDefault();
    if (!mirvela.withoutAccount) mirvela.ratingApp();
    return;
  }
  mirvela.startPageTE = false;
  if (!mirvela.startPageFirst) openDefault();
  mirvela.nextPageDisableAnimation = true;
  attempt(() => mirvela.globalEval(action));
  if (!mirvela.currentPageData.historyKey) openDefault();
}

function greet(): void {
  if (mirvela.user && !mirvela.withoutAccount) {
    connectUser(mirvela.user);
    return;
  }
  mirvela.firebaseSetUser(1);
  mirvela.deleteSessionTokenFCM();
}

function keepConsentImages(): void {
  mirvela.fixIosConsentImageError();
  new MutationObserver(() => mirvela.fixIosConsentImageError()).observe(document.body, { childList: true });
}
