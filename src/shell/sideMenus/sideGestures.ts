import { mirvela } from "../../app/mirvela";
import { leftPanel } from "./leftMenu";
import { isPageCovered } from "./pageCovered";
import { rightPanel } from "./rightMenu";
import type { SidePanel } from "./sidePanel";
import { endSwipe, followSwipe, isSwiping, type Swiped } from "./sideSwipe";
import { type Side, touchedPlace } from "./sideSwipeRules";
import { finishSwipeBack, swipeBack } from "./swipeBack";

const members = {
  leftRightMenuEvents(): void {
    // Before anybody else, who would else begin to move something too. Not passive, though it prevents nothing itself: only
    // then may the moves that follow be prevented.
    window.addEventListener("touchstart", touchStarted, { capture: true, passive: false });
  },

  /** True while a swipe of a side menu, or a swipe back, owns the touch. */
  leftRightMenuPrioritized(): boolean {
    return isSwiping();
  },

  /** Ends the side swipe in progress, if any, as if the finger had let go; forced, it is undone at once. */
  leftMenuTouchEnd(_event: TouchEvent | false = false, forceCancel = false): void {
    endSwipe(forceCancel);
    if (forceCancel) finishSwipeBack();
  },
};

function touchStarted(event: TouchEvent): void {
  const touched = event.target as Element;
  if (event.touches.length > 1 || isPageCovered() || touched.closest(".floatTabGroups")) return;
  if (mirvela.leftMenuActive || mirvela.rightMenuActive) {
    const panel = mirvela.leftMenuActive ? leftPanel : rightPanel;
    if (!touched.closest(".scrollX")) followSwipe(event, "open", [panelSwipe(panel)]);
    return;
  }
  const screen = { width: innerWidth, height: innerHeight, bottomInset: mirvela.safeArea.bottom };
  const place = touchedPlace(mirvela.clientX(event), mirvela.clientY(event), screen);
  if (!place) return;
  // The next swipe may come before the last one has brought its page in.
  finishSwipeBack();
  const sides = place === "middle" ? freeSides(touched) : [place];
  const candidates = sides.flatMap((side) => (side === "left" ? swipeFromLeft() : swipeFromRight()) ?? []);
  if (candidates.length) followSwipe(event, place === "middle" ? "middle" : "edge", candidates);
}

/** The sides from which a swipe in the middle of the page may come: nothing there scrolls sideways, no tab follows there. */
function freeSides(touched: Element): Side[] {
  if (touched.closest(".scrollX, .scrollAnotherX")) return [];
  const area = touched.closest(".tabItem, .tabContent");
  const tabPage = area?.matches(".tabContent") ? area.querySelector(".tabItem.active") : area;
  const sides: Side[] = [];
  if (!tabPage?.previousElementSibling?.matches(".tabItem")) sides.push("left");
  if (!tabPage?.nextElementSibling?.matches(".tabItem")) sides.push("right");
  return sides;
}

function swipeFromLeft(): Swiped | undefined {
  const { header } = mirvela.currentPageData.config;
  if (!header) return undefined;
  if (header !== "goBack" && header !== "close") return panelSwipe(leftPanel);
  return mirvela.goBackGesture && mirvela.history.length ? swipeBack() : undefined;
}

const swipeFromRight = (): Swiped | undefined => (mirvela.currentPageData.config.rightMenu ? panelSwipe(rightPanel) : undefined);

function panelSwipe(panel: SidePanel): Swiped {
  const wasOpen = panel.isOpen;
  const settle = (open: boolean) => {
    if (!panel.isHeld) return;
    if (panel === leftPanel) mirvela.leftMenu(open);
    else settleRightMenu(open);
  };
  return {
    side: panel.side,
    begin: () => panel.hold(),
    follow: (distance) => panel.drag(distance),
    end: settle,
    undo: () => settle(wasOpen),
  };
}

/** Closing the open panel by a swipe runs its close action, as a tap beside it does. */
function settleRightMenu(open: boolean): void {
  const { rightMenuActive: wasOpen, rightMenuOnclick: closeAction } = mirvela;
  if (open) mirvela.rightMenu(true, wasOpen ? closeAction : mirvela.currentPageData.config.rightMenuOnclick);
  else mirvela.rightMenu(false);
  if (wasOpen && !open && closeAction) mirvela.globalEval(closeAction);
}

export type SideGestures = typeof members;
Object.assign(mirvela, members);
