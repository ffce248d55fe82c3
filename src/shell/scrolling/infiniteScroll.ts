import { mirvela } from "../../app/mirvela";
import { allOnPage, pageElement } from "../../app/pages/onPage";
import type { PageIndex } from "../../app/types";
import "./infiniteScroll.css";

const members = {
  /** Pages with a list that goes on; and those whose trigger has shown its spinner since the last answer. */
  haveInfiniteScroll: {} as Record<PageIndex, boolean>,
  infiniteScrollShowed: {} as Record<PageIndex, boolean>,
  /** One lock for each page: set when a trigger fires, freed by every answer, good or bad. */
  disableInfiniteScroll: {} as Record<PageIndex, boolean>,

  /**
   * Arms or disarms a page's endless-list triggers, after each answer of its list; `extra` chooses among several triggers
   * (".comingSoonInfiniteScroll--next").
   */
  activeInfiniteScroll(index: PageIndex, on: boolean, extra = ""): void {
    for (const trigger of triggersOf(index, extra)) trigger.classList.toggle("active", on);
    const active = [...triggersOf(index, ".active")];
    const page = pageElement(index);
    if (page) armed.set(page, active);
    mirvela.haveInfiniteScroll[index] = active.length > 0;
    mirvela.freeInfiniteScroll(index);
    if (on) setTimeout(() => mirvela.infiniteScroll(), 1000);
  },

  /** For an answer that brought nothing: the triggers stay armed, and scrolling to the end asks again. */
  freeInfiniteScroll(index: PageIndex): void {
    mirvela.disableInfiniteScroll[index] = false;
    mirvela.infiniteScrollShowed[index] = false;
    for (const trigger of triggersOf(index)) trigger.classList.remove("showLoader");
  },

  /** Runs the action of the current page's first trigger that has come near the screen. */
  infiniteScroll(): void {
    const { index } = mirvela.currentPageData;
    const locked = mirvela.disableInfiniteScroll[index];
    if (!mirvela.haveInfiniteScroll[index] || (locked && mirvela.infiniteScrollShowed[index])) return;
    const page = document.querySelector(".pages > .mainPage");
    const triggers = (page && armed.get(page)) || [];
    const boxes = triggers.map((trigger) => trigger.getBoundingClientRect());
    const visible = triggers.filter((_, i) => isNear(boxes[i]!, 50));
    const due = triggers.find((_, i) => isNear(boxes[i]!, 300));

    for (const trigger of visible) trigger.classList.add("showLoader");
    if (visible.length) mirvela.infiniteScrollShowed[index] = true;
    if (locked || !due) return;
    mirvela.disableInfiniteScroll[index] = true;
    mirvela.globalEval(due.getAttribute("function") ?? "");
  },
};

/** The armed triggers of each page, so that scrolling doesn't search through thousands of titles for them. */
const armed = new WeakMap<Element, Element[]>();

const triggersOf = (index: PageIndex, extra = "") => allOnPage(index, `.infiniteScroll${extra}`);

const isNear = ({ top, width, height }: DOMRect, distance: number) =>
  width > 0 && height > 0 && top > -distance && top - innerHeight <= distance;

export type InfiniteScroll = typeof members;
Object.assign(mirvela, members);

// The page may have been armed while it lay behind another one, and too short to be scrolled.
mirvela.onGoBack.infiniteScroll = () => setTimeout(() => mirvela.infiniteScroll(), 500);
