import { animateScroll, reducedMotion, standardEasing, stopScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { focusFrontPage } from "../../app/pages/pageFocus";
import type { OptionalIndex, PageIndex } from "../../app/types";
import { actions } from "../actions";
import { type TabPlace, underlineOf } from "./tabRules";
import "./tabs.css";

type Timer = ReturnType<typeof setTimeout>;

const tabSlide = (animate: boolean): string => (animate && !reducedMotion() ? `0.2s ${standardEasing}` : "0s");

export const placeOf = (button: HTMLElement): TabPlace => ({ left: button.offsetLeft, width: button.offsetWidth });

/** The underline is 100px wide and stretched, so that only its transform changes. */
export function moveUnderline(underline: HTMLElement | null, button: TabPlace, animate: boolean): void {
  if (!underline) return;
  const { left, width } = underlineOf(button);
  underline.style.transition = tabSlide(animate);
  underline.style.transform = `translate(${left}px, 0px) scaleX(${width / 100})`;
}

export const underlineFor = (button: HTMLElement) => button.parentElement!.querySelector<HTMLElement>(":scope > .tabSelect");

function dimTabs(button: HTMLElement): void {
  for (const other of button.parentElement!.querySelectorAll("[tab].active")) {
    other.classList.remove("active");
    other.setAttribute("aria-selected", "false");
  }
}

function markTab(button: HTMLElement): void {
  dimTabs(button);
  button.classList.add("active");
  button.setAttribute("aria-selected", "true");
  moveUnderline(underlineFor(button), placeOf(button), true);
  const strip = stripOf(button);
  if (strip) animateScroll(strip, { left: centred(button) }, 200);
}

/** Leaves the bar of a tab without a chosen one. */
export function chooseNoTab(button: HTMLElement): void {
  dimTabs(button);
  underlineFor(button)?.removeAttribute("style");
}

/** The pages that have a place in a strip: those of hidden tabs take none. */
const placedPages = (strip: Element) => [...strip.children].filter((page): page is HTMLElement => !(page as HTMLElement).hidden);

/** Where a tab page stands in its strip, counted from 0. */
export const positionOf = (page: HTMLElement): number => placedPages(page.parentElement!).indexOf(page);

const placed = (position: number): string => (position ? `translateX(-${innerWidth * position}px)` : "");

/** Shows a tab that its bar was drawn without. */
export function showTab(index: PageIndex, name: string): void {
  const button = onPage(index, `.tabButtons [tab="${name}"]`);
  if (button) button.style.display = "";
  const page = onPage(index, `.tabItem.tab--${name}`);
  if (!page?.hidden) return;
  page.hidden = false;
  // Its page comes in between the others, and the one on screen stays there.
  const strip = page.parentElement!;
  const position = placedPages(strip).findIndex((each) => each.classList.contains("active"));
  Object.assign(strip.style, { transition: tabSlide(false), transform: placed(position) });
}

/** Moves the strips of the current page's tab pages; what they pass stays visible until they have come to rest. */
export function slidePages(position: number, animate: boolean): void {
  clearTimeout(actions.goTabST);
  const strips = document.querySelectorAll<HTMLElement>(".mainPage .tabContent > :first-child");
  for (const { style } of strips) {
    style.willChange = "transform";
    style.transition = tabSlide(animate);
    style.transform = placed(position);
  }
  actions.goTabST = setTimeout(() => {
    for (const strip of strips) {
      strip.style.willChange = "";
      for (const page of strip.children) page.classList.remove("visible");
    }
  }, 500);
}

/** Tabs with pages of their own filter nothing. */
const filterTab = (index: PageIndex, which: string) =>
  onPage<HTMLElement>(index, `.tabHeader:not(:has(~ .tabContent)) [tab]${which}`);

const centred = (button: HTMLElement) => button.offsetLeft + button.offsetWidth / 2 - innerWidth / 2;
const stripOf = (button: HTMLElement) => button.parentElement?.parentElement;

/**
 * With the header hidden a tab opens with its content right under the bar, else at its top. One that scrolls by itself keeps
 * the place where it was left.
 */
function alignWithHeader(tabPage: HTMLElement, isOther: boolean): void {
  const { headerScrollStatus, scrolls } = mirvela.currentPageData;
  if (!document.querySelector(".mainPage .tabHeader")) return;
  const scroller = tabPage.closest(".contentScroll, .content")!;
  const offset = mirvela.fixScroll(scroller.scrollTop);
  const isShared = scroller !== tabPage;
  if (isShared ? !isOther : offset >= headerScrollStatus && offset > 56) return;
  scroller.scrollTop = headerScrollStatus;
  scrolls[scroller.getAttribute("scroll") || "content"] = headerScrollStatus;
}

const members = {
  goTabST: undefined as Timer | undefined,
  tabTouchEndST: undefined as Timer | undefined,

  /** Puts the underlines of a page's tab bars in place and makes its tabs answer; screens call it once they are drawn. */
  tabEvents(pageIndex: OptionalIndex = false): void {
    mirvela.globalEvent(".tabButtons [tab]", "click", (button) => actions.tabClick(button));
    const page = typeof pageIndex === "number" ? mirvela.pageSelect(pageIndex) : ".mainPage";
    for (const button of document.querySelectorAll<HTMLElement>(`${page} .tabButtons [tab].active`)) {
      moveUnderline(underlineFor(button), placeOf(button), false);
    }
    mirvela.event(".mainPage .tabContent", "touchstart", startSwipe, { passive: true });
  },

  tabClick(button: HTMLElement): void {
    const { isAButton, requiresAccount, functionEnd, function: chosen = button.getAttribute("function") } = button.dataset;
    if (isAButton === "1" || (requiresAccount === "1" && mirvela.requiresAccount(true))) return;
    markTab(button);
    actions.goTab(button.getAttribute("tab")!);
    if (chosen) mirvela.globalEval(chosen);
    if (functionEnd) setTimeout(() => mirvela.globalEval(functionEnd), 200);
  },

  /** The name of the tab by which a page's list is filtered; null where none is. */
  filteringTab(index: PageIndex): string | null {
    return filterTab(index, ".active")?.getAttribute("tab") ?? null;
  },

  /** Marks the tab that the list on screen was filtered by, as `filteringTab` has told it. */
  backToTab(index: PageIndex, name: string | null): void {
    const chosen = filterTab(index, ".active");
    if (name === (chosen?.getAttribute("tab") ?? null)) return;
    const tab = name !== null && filterTab(index, `[tab="${name}"]`);
    if (tab) markTab(tab);
    else if (chosen) chooseNoTab(chosen);
  },

  goTab(tab: string, animate = true): void {
    const pages = [...document.querySelectorAll(".mainPage .tabContent > :first-child")].flatMap(placedPages);
    const from = pages.findIndex((page) => page.classList.contains("active"));
    const to = pages.findIndex((page) => page.classList.contains(`tab--${tab}`));
    mirvela.firebaseSetPageTab(tab);
    if (to < 0) return;
    if (to !== from) mirvela.removeTrailersIframe();
    pages.forEach((page, position) => {
      const passed = from >= 0 && position !== to && position >= Math.min(from, to) && position <= Math.max(from, to);
      page.classList.toggle("active", position === to);
      if (passed) page.classList.add("visible");
      page.style.height = "";
    });
    alignWithHeader(pages[to]!, from !== to);
    slidePages(to, animate);
  },

  centerTabButton(button: HTMLElement): void {
    const strip = stripOf(button);
    if (!strip) return;
    stopScroll(strip);
    strip.scrollLeft = centred(button);
  },

  /** Lays the current page's tab bars out again after a change of size. */
  tabPosition(): void {
    for (const strip of document.querySelectorAll<HTMLElement>(".mainPage .tabScroll")) {
      const fixed = Number(strip.parentElement?.querySelector(".tabButtonFixed")?.getAttribute("width") ?? 0);
      strip.classList.toggle("tabShadow", !strip.dataset.notTabShadow && strip.scrollWidth + fixed > innerWidth);
    }
    const active = document.querySelector<HTMLElement>(".mainPage .tabButtons [tab].active");
    if (!active) return;
    moveUnderline(underlineFor(active), placeOf(active), false);
    actions.goTab(active.getAttribute("tab")!, false);
    actions.centerTabButton(active);
  },

  /** Makes a tab's own scroll container the one that the header and the endless lists follow. */
  changeTabScroll(tab: string): void {
    const scroll = document.querySelector<HTMLElement>(`.mainPage .contentScroll.tab--${tab}`);
    if (!scroll) return;
    mirvela.currentPageData.currentScroll = scroll;
    mirvela.currentPageData.currentScrollName = scroll.getAttribute("scroll") || "content";
    focusFrontPage();
  },

  /** A header that stays hidden mustn't leave a gap above the content of the shown tab. */
  tabTouchEnd(): void {
    const { headerScrollStatus, scrolls, currentScrollName } = mirvela.currentPageData;
    const tab = document.querySelector(".mainPage .tabHeader [tab].active")?.getAttribute("tab");
    const scroll = tab && document.querySelector(`.mainPage .tabItem.tab--${tab}`);
    if (!scroll || headerScrollStatus <= 28 || mirvela.fixScroll(scroll.scrollTop) > 56) return;
    mirvela.disableContentScrollEvents = true;
    scrolls[currentScrollName] = 56;
    animateScroll(scroll, { top: 56 }, 200);
    clearTimeout(actions.tabTouchEndST);
    actions.tabTouchEndST = setTimeout(() => {
      mirvela.disableContentScrollEvents = false;
    }, 200);
  },
};

const startSwipe = (event: TouchEvent) => actions.tabEventsTouchStart(event.currentTarget as HTMLElement, event);

export type Tabs = typeof members;
Object.assign(actions, members);
