import { reducedMotion } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { currentPageElement, pageElement } from "../../app/pages/onPage";
import { cancelHiding, hidePage, settle } from "../../app/pages/transitions";
import type { Swiped } from "./sideSwipe";
import "./swipeBack.css";

/** How far to the left the page behind waits, as a share of the screen's width. */
const waitingShift = 0.3;

/** Ends the slide after a swipe before its time. */
let finishSlide: (() => void) | undefined;

export const finishSwipeBack = (): void => finishSlide?.();

/** Lets a swipe drag the page on screen aside; the one behind it comes back when that has gone far enough. */
export function swipeBack(): Swiped {
  const { index, config } = mirvela.currentPageData;
  const { index: behind, config: configBehind } = mirvela.history.at(-1)!;
  const page = currentPageElement()!;
  // A docked sheet is part of its page, though it stands outside it.
  const dragged = [page, ...document.querySelectorAll<HTMLElement>(".actionSheetStandar:not(.hide)")];
  const previous = pageElement(behind)!;
  const dimmer = previous.querySelector<HTMLElement>(":scope > .goBackGestureDarkenApp");
  const width = innerWidth;

  function place(distance: number): void {
    const covered = 1 - Math.min(distance / width, 1);
    for (const { style } of dragged) style.transform = `translateX(${mirvela.roundDPR(distance)}px)`;
    previous.style.transform = `translateX(${mirvela.roundDPR(-waitingShift * width * covered)}px)`;
    if (dimmer) dimmer.style.opacity = String(covered);
  }

  function slide(distance: number, arrived: () => void): void {
    const duration = reducedMotion() ? 0 : 100;
    for (const element of [...dragged, previous, dimmer]) {
      if (element) element.style.transition = `${duration}ms cubic-bezier(0.4, 0, 1, 1)`;
    }
    place(distance);
    const timer = setTimeout(() => finishSlide?.(), duration);
    finishSlide = () => {
      clearTimeout(timer);
      finishSlide = undefined;
      arrived();
    };
  }

  function release(element: HTMLElement): void {
    element.classList.remove("elevation-4", "swiped", "uncovered", "withoutBar");
    Object.assign(element.style, { transition: "", transform: "" });
  }

  function tidyPrevious(): void {
    release(previous);
    dimmer?.removeAttribute("style");
  }

  function undo(): void {
    dragged.forEach(release);
    tidyPrevious();
    hidePage(previous);
  }

  /** Only now, when nothing moves any more: going back is much to do at once. */
  function leave(): void {
    if (mirvela.currentPageData.index === index) mirvela.goBack(false, false);
    if (mirvela.currentPageData.index !== behind) {
      undo();
      return;
    }
    // It has come in with the finger.
    previous.classList.remove("goBackShowPageAnimation");
    tidyPrevious();
  }

  return {
    side: "left",
    begin() {
      cancelHiding(behind);
      settle(page);
      settle(previous);
      page.classList.add("elevation-4");
      for (const { classList } of dragged) classList.add("swiped");
      previous.classList.add("visiblePage", "uncovered");
      previous.classList.toggle("withoutBar", Boolean(configBehind.bottomNavigation && !config.bottomNavigation));
    },
    follow(distance) {
      place(Math.max(distance, 0));
      return distance / width;
    },
    end(through) {
      if (through) slide(width + 16, leave);
      else slide(0, undo);
    },
    undo,
  };
}
