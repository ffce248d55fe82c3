/*
 * Builds what surrounds a page's content and puts it on the screen. `generatePage` is the main
 * path: it composes the markup from the page's configuration, adds a new page element or refills
 * an existing one, sets the bars, and then runs the page's `load` and the `onLoadPage` hooks. It
 * works on `mirvela.currentPageData`, which must already describe the page to be shown. The other
 * members change a frame that stands: its title, its content and its notification badge.
 */
import "./frame.css";
import "./header.css";
import "./transitions.css";
import { isAndroid, isBrowser } from "../../platform";
import { action } from "../actions/action";
import { mirvela } from "../mirvela";
import { currentPageElement, pageContent, pageElement } from "../pages/onPage";
import { coverPage, enterPage } from "../pages/transitions";
import { attempt } from "../reports/attempt";
import type { Markup } from "../templates/markup";
import type { HeaderButton, HeaderButtons, OptionalIndex, PageConfig, PageIndex } from "../types";
import { buttonsWidth, frameLayout } from "./frameLayout";

const members = {
  /** Until the first frame is built. */
  firstPage: true,
  /** The next page is shown without an entry animation. */
  nextPageDisableAnimation: false,
  currentNotifications: 0,

  /** Builds the frame of the current page record and runs the page's `load`. With an index it refills an emptied page. */
  generatePage(page: string, config: PageConfig, index: OptionalIndex, animate: boolean): void {
    // Comes before `composeFrame`, which reads the status bar height for the header.
    prepareSurroundings(page);
    const frame = composeFrame(config);
    mirvela.statusBar(config.statusBar === "white" ? "white" : "black");
    mirvela.navigationBar(config.navigationBar ?? "white");
    // The type is tested, not the truth of the value, because 0 is a number too. An index whose
    // page element isn't found leads to a new page like a call without one.
    const rebuilt = typeof index === "number" ? pageElement(index) : null;
    if (rebuilt) rebuilt.innerHTML = frame;
    else addPage(page, config, frame, animate);

    if (config.bottomNavigation) mirvela.showBottomNavigation(2);
    else mirvela.hideBottomNavigation(1);
    // Looked up only now that the frame is in place; false when there is no content area.
    mirvela.currentPageData.currentScroll = document.querySelector<HTMLElement>(".mainPage > .content") ?? false;
    // The flag holds for one page: `addPage` has read it by now, and a refilled page uses it up as
    // well.
    mirvela.nextPageDisableAnimation = false;
    mirvela.scrollEvents();
    if (!config.runAtTheEnd) runLoad(page);

    if (mirvela.firstPage) mirvela.hiddenLoadinApp();
    else mirvela.catchSystemBack();
    // Stays true until here because `prepareSurroundings`, `addPage` and the choice above all read
    // it. The hooks below already see false.
    mirvela.firstPage = false;
    const previous = mirvela.prevPageData();
    // Each hook has its own `attempt`, so that one that fails doesn't stop the next. It gets the
    // name of the previous page, or an empty string when there is none.
    for (const hook of Object.values(mirvela.onLoadPage)) attempt(() => hook((previous && previous.page) || ""));
    reportScreen(config, page);
    // Such a page may open another one at once.
    if (config.runAtTheEnd) runLoad(page);
  },

  headerButtons(buttons: HeaderButtons | false | undefined): Markup {
    // The first stands at the right edge.
    const all = Object.entries(buttons || {}).map(([name, button]) => headerButton(name, button));
    // The markup runs from left to right, so the order is turned round: `{ search, not }` puts the
    // notifications button left of the search button.
    return all.reverse().join("") as Markup;
  },

  headerButtonsWidth(buttons: HeaderButtons | false | undefined): number {
    return buttonsWidth(buttons);
  },

  headerTitle(title: Markup, animate = false, absolute = false, transparent = false): void {
    // The title that is reported may differ from the one shown: `titleFB` wins over the new title
    // whenever the configuration has it.
    const { config, page } = mirvela.currentPageData;
    mirvela.firebaseSetPage(mirvela.formatTitleFB(config.titleFB || title), page || "");
    mirvela.addHtmlAnimation(".mainPage .headerTitle", title, animate, absolute, transparent);
  },

  /** Fills the content area of the current page, if that is still `page`. */
  content(page: string, markup: Markup): HTMLElement | undefined {
    // The page's name is part of the selector, so an answer that comes after the user has moved on
    // to a page of another name finds nothing and changes nothing.
    const content = document.querySelector<HTMLElement>(`.mainPage.pageName--${page} > .content`);
    if (!content) return undefined;
    content.innerHTML = markup;
    return content;
  },

  /** The same for an answer: the page that asked gets it, wherever it lies by now. */
  contentOf(index: PageIndex, markup: Markup): HTMLElement | undefined {
    const content = pageContent(index);
    if (content) content.innerHTML = markup;
    return content;
  },

  notificationBadge(count: number): void {
    // A negative count is stored as 0. The number is kept because `buttonValues` reads it for
    // headers that are built later; the loop reaches only those already in the document.
    mirvela.currentNotifications = Math.max(count, 0);
    for (const badge of document.querySelectorAll(".header .notificationBadge")) {
      badge.classList.toggle("active", mirvela.currentNotifications > 0);
    }
  },

  hiddenLoadinApp(): void {
    const cover = document.querySelector<HTMLElement>(".loadinApp");
    if (!cover) return;
    cover.style.opacity = "0";
    // The cover stays in the document for 400 ms after its opacity is set, which leaves time for a
    // fade.
    setTimeout(() => cover.remove(), 400);
  },
};

export type Frame = typeof members;
Object.assign(mirvela, members);

/**
 * Reports nothing when the configuration has neither title, as for a page that sets its title
 * later through `headerTitle`.
 */
export function reportScreen(config: PageConfig, page: string): void {
  const title = config.titleFB || config.title;
  if (title) mirvela.firebaseSetPage(mirvela.formatTitleFB(title), page);
}

function prepareSurroundings(page: string): void {
  mirvela.estimateStatusBarHeight();
  if (mirvela.firstPage) mirvela.showUserData();
  if (!isBrowser) mirvela.loadWebViewBanner(page);
}

function composeFrame(config: PageConfig): Markup {
  // `titleWidth` is the width of the buttons plus 72: two ordinary buttons give 48 + 48 + 72 =
  // 168. A status bar of 24 px makes the height 56 + 24 = 80, and one that isn't known counts as
  // 0.
  const header = {
    buttons: mirvela.headerButtons(config.headerButtons),
    input: config.header === "input" || Boolean(config.headerInput),
    goBack: config.header === "goBack",
    close: config.header === "close",
    closeFunction: (config.header === "close" && config.closeFunction) || action("mirvela.goBack"),
    notShadow: config.headerNotShadow,
    title: config.title,
    placeholder: mirvela.formatTitleFB(config.title),
    transparent: config.headerTransparent,
    color: config.headerColor,
    titleWidth: buttonsWidth(config.headerButtons) + 72,
    height: 56 + (mirvela.statusBarHeight || 0),
  };
  // The values are stored even when the page has no header and the component below is left out.
  mirvela.context.header = header;
  return mirvela.component(
    "page_frame",
    {
      ...frameLayout(config, mirvela.safeAreaCss),
      header: config.header ? mirvela.component("header", header, false, true) : "",
    },
    false,
  );
}

function addPage(page: string, config: PageConfig, frame: Markup, animate: boolean): void {
  const { index } = mirvela.currentPageData;
  // Taken before the new element is handed to `enterPage`, while the current page element can
  // still be the one to be covered.
  const covered = currentPageElement();
  if (covered) coverPage(covered, Boolean(config.upAnimation));
  const element = document.createElement("div");
  // These classes are what the lookups rely on: `content` finds a page by `mainPage` and
  // `pageName--`.
  element.className = `page page--${index} pageName--${page} mainPage visiblePage`;
  element.dataset.pageIndex = String(index);
  element.innerHTML = frame;
  // Until the user touches the app, it shows what it was started for, such as the chat of a tapped message.
  const isAtStart = mirvela.firstPage || !mirvela.hiddenSplashScreen || navigator.userActivation?.hasBeenActive === false;
  // A browser without `userActivation` gives undefined here, not false, and so doesn't count as
  // being at the start for that reason.
  const moves = animate && !mirvela.nextPageDisableAnimation && !isAtStart;
  enterPage(element, moves && (config.upAnimation ? "rise" : "slide"));
  if (!isAndroid) repaintScrollArea(index);
}

/** Some web views leave the scroll area of a page that has just moved unpainted until something in it changes. */
function repaintScrollArea(index: PageIndex): void {
  setTimeout(() => {
    // Looked up when the timer fires, since the page may have been closed or refilled in the
    // meantime.
    const content = pageContent(index);
    // Scrolling has painted it already, and its fixed bars would jump by as much.
    if (!content || content.scrollTop > 0) return;
    // The shift is set in one frame and removed in the next. Doing both in the same frame would
    // leave the style as it was, with nothing to repaint.
    requestAnimationFrame(() => {
      content.style.transform = "translate(0px, 0.0001px)";
      requestAnimationFrame(() => {
        content.style.transform = "";
      });
    });
  }, 500);
}

function runLoad(page: string): void {
  // The lookup is inside `attempt` as well, so a page that isn't in the cache is handled like an
  // error in its `load`.
  attempt(() => mirvela.pagesCache[page]!.load(mirvela.currentPageData.parameters));
}

function headerButton(name: string, button: HeaderButtons[string]): Markup {
  return mirvela.component("header_button", buttonValues(name, button), false);
}

/**
 * The names `not`, `search` and `more` have fixed looks. For `more` the value itself is the
 * action, while for the first two it isn't read at all.
 */
function buttonValues(name: string, button: HeaderButtons[string]): object {
  if (name === "not") {
    return {
      icon: "notifications_none",
      label: "Notificaciones",
      function: action("mirvela.loadPage", "notifications"),
      badge: true,
      badgeActive: mirvela.currentNotifications > 0,
    };
  }
  if (name === "search") return { icon: "search", label: "Buscar", function: action("mirvela.loadPage", "search") };
  if (name === "more") {
    return { icon: "more_vert", label: "Más opciones", class: "headerButtonMore", width: 36, function: button };
  }
  const { materialIcon, html, ...own } = button as HeaderButton;
  // An icon wins over `html`. A button with `html` alone loses its own `class`, because the later
  // undefined overrides the spread value.
  return !materialIcon && html ? { ...own, html, class: undefined } : { ...own, html, icon: materialIcon };
}
