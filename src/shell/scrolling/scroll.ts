import { animateScroll, reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import type { PageData, PageIndex } from "../../app/types";
import { followScroll, headerHeight, restingPlace } from "./headerPosition";
import "./scroll.css";

type Timer = ReturnType<typeof setTimeout>;

let settlePoll: ReturnType<typeof setInterval> | undefined;
let snapEnd: Timer | undefined;
let moving: { page?: HTMLElement; bars: HTMLElement[] } = { bars: [] };

const members = {
  /** While true, scroll reports are ignored: an animation of the app's own moves the content. */
  disableContentScrollEvents: false,
  disableHideHeaderScroll: false,
  /** Called by name after a hiding header followed the scroll. */
  onHeaderScroll: {} as Record<string, (position: number, index: PageIndex) => void>,
  /** Called by name after the header came to rest at the end of a touch. */
  headerScrollEnd: {} as Record<string, (name: string) => void>,

  /** Binds the current page's content and its inner scroll containers; screens call it after they render. */
  scrollEvents(): void {
    mirvela.event(".mainPage > .content, .mainPage > .content .contentScroll", "scroll", scrolled, { passive: true });
  },

  /** Makes the page's header follow the container that scrolled. */
  hideHeaderScroll(container: HTMLElement): void {
    const page = container.closest<HTMLElement>(".page");
    const data = page && mirvela.getPageData(Number(page.dataset.pageIndex));
    if (!data) return;
    const name = container.getAttribute("scroll") ?? "content";
    data.currentScroll = container;
    data.currentScrollName = name;
    if (!data.config.hideHeaderScroll || mirvela.disableHideHeaderScroll) return;

    const position = mirvela.roundDPR(mirvela.fixScroll(container.scrollTop));
    const start = data.config.startHideHeaderIn ?? 0;
    const hidden = followScroll(data.headerScrollStatus, data.scrolls[name] ?? start, position, start);
    if (hidden !== data.headerScrollStatus) moveHeader(page, data.headerScrollStatus, hidden);
    data.headerScrollStatus = hidden;
    data.scrolls[name] = Math.max(position, start);
    for (const follow of Object.values(mirvela.onHeaderScroll)) follow(position, data.index);
  },

  /** Waits until a scroll's momentum has run out, then brings the header to rest. */
  scrollEventsTouchEnd(): void {
    clearInterval(settlePoll);
    let seen = mirvela.currentPageData.headerScrollStatus;
    settlePoll = setInterval(() => {
      const now = mirvela.currentPageData.headerScrollStatus;
      if (now === seen) {
        clearInterval(settlePoll);
        mirvela.scrollEventsTouchEndCheck();
      }
      seen = now;
    }, 100);
  },

  scrollEventsTouchEndCheck(): void {
    const data = mirvela.currentPageData;
    const page = document.querySelector<HTMLElement>(".mainPage");
    if (!page) return;
    const { currentScroll, config } = data;
    const past = (config.startHideHeaderIn ?? 0) + headerHeight;
    let hidden = restingPlace(data.headerScrollStatus);
    // A header never stays hidden above content that was not, or can't be, scrolled past it.
    const isBelow = hidden > 0 && currentScroll && mirvela.fixScroll(currentScroll.scrollTop) <= past;
    if (isBelow && currentScroll.scrollHeight - currentScroll.clientHeight < past) hidden = 0;
    if (hidden !== data.headerScrollStatus) moveHeader(page, data.headerScrollStatus, hidden, true);
    data.headerScrollStatus = hidden;
    if (isBelow && hidden) scrollPastHeader(data, currentScroll, past);
    for (const [name, settle] of Object.entries(mirvela.headerScrollEnd)) settle(name);
  },

  scrollEventsStart(): void {
    mirvela.event(window, "touchend touchcancel wheel keyup", () => mirvela.scrollEventsTouchEnd(), {
      capture: true,
      passive: true,
    });
  },
};

function scrolled({ currentTarget }: Event): void {
  if (mirvela.disableContentScrollEvents) return;
  // Looks at the triggers before the header moves, so that the browser lays the page out only once.
  mirvela.infiniteScroll();
  mirvela.hideHeaderScroll(currentTarget as HTMLElement);
}

/** The header and the bars below it; looked for when they leave their rest, not in every frame of a long page. */
function barsOf(page: HTMLElement, atRest: boolean): HTMLElement[] {
  if (atRest || moving.page !== page) {
    moving = { page, bars: [...page.querySelectorAll<HTMLElement>(":scope > .headerOverflow, .bottomHeader, .pinningTabs")] };
  }
  return moving.bars;
}

function moveHeader(page: HTMLElement, from: number, hidden: number, animate = false): void {
  const transition = animate && !reducedMotion() ? `transform 0.25s ${standardEasing}` : "none";
  for (const bar of barsOf(page, from === 0 || from === headerHeight)) {
    bar.style.transition = transition;
    bar.style.transform = `translateY(${-mirvela.roundDPR(hidden)}px)`;
  }
}

function scrollPastHeader(data: PageData, container: HTMLElement, past: number): void {
  clearTimeout(snapEnd);
  mirvela.disableContentScrollEvents = true;
  data.scrolls[data.currentScrollName] = past;
  animateScroll(container, { top: past }, 200);
  snapEnd = setTimeout(() => {
    mirvela.disableContentScrollEvents = false;
  }, 200);
}

export type Scroll = typeof members;
Object.assign(mirvela, members);
