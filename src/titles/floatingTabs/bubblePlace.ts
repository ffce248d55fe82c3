/** Where the bubble stands, and how a finger moves it. */
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { dropTap, followPointer, type Pointer, SpeedSamples } from "../../ui/touch/gesture";
import { floatTab } from "./floatTab";
import { AT_EDGE, fling, type Position, placeBubble } from "./tabRules";
import { floatTabs } from "./tabState";

export const bubble = document.querySelector<HTMLElement>(".floatTabGroups")!;

const GROUP_PITCH = 70;
const MARGIN = 8;
const HIGHLIGHT_LASTS = 15_000;

let current: Position = { pageX: 0, pageY: 0 };
let isHeld = false;
let highlightTimer: ReturnType<typeof setTimeout> | undefined;

/** Left alone for a while, the bubble lets the page show through. */
export function highlight(): void {
  bubble.classList.add("highlight");
  clearTimeout(highlightTimer);
  highlightTimer = setTimeout(() => isHeld || bubble.classList.remove("highlight"), HIGHLIGHT_LASTS);
}

/** What the bars take from the lower edge of the window. */
export const takenBelow = (): number => mirvela.safeArea.bottom + mirvela.bannerHeight + mirvela.bottomNavigationHeight(true, 2);

function moveTo({ pageX, pageY }: Position, animate: boolean): void {
  bubble.classList.toggle("gliding", animate);
  bubble.style.transform = `translate(${pageX}px, ${pageY}px)`;
}

/** Puts the bubble as near to a place as the window lets it; answers what is to be stored of that. */
function repositionFloatTab(wanted: Position, animate: boolean): Position {
  const { left, top, right } = mirvela.safeArea;
  const { floatTabMargin, actionSheetStandar } = mirvela.currentPageData.config;
  const below = takenBelow() + (floatTabMargin?.bottom ?? 0) + (actionSheetStandar ? actions.actionSheetHeight : 0);
  const most = {
    pageX: innerWidth - right - GROUP_PITCH - MARGIN,
    pageY: innerHeight - below - GROUP_PITCH * floatTabs.size - MARGIN,
  };
  const { shown, stored } = placeBubble(wanted, { pageX: left, pageY: top }, most);
  current = shown;
  moveTo(shown, animate);
  return stored;
}

/** Where an element of the bubble will stand once the bubble has come to rest. */
export function restingBox(element: Element): DOMRect {
  const [{ left, top, width, height }, now] = [element.getBoundingClientRect(), bubble.getBoundingClientRect()];
  return new DOMRect(left + current.pageX - now.left, top + current.pageY - now.top, width, height);
}

export function placeAsStored(animate: boolean): void {
  if (floatTabs.size && !isHeld)
    repositionFloatTab({ pageX: AT_EDGE, pageY: AT_EDGE, ...mirvela.getData("floatTabPosition") }, animate);
}

export function followBubble(): void {
  mirvela.event(bubble, "touchstart mousedown", press, { passive: true });
  // A long touch is the preview's.
  mirvela.event(bubble, "contextmenu", (event: Event) => event.preventDefault());
  addEventListener("resize", () => placeAsStored(false));
  mirvela.onLoadPage.floatTab = () => placeAsStored(true);
  mirvela.onGoBack.floatTab = () => placeAsStored(true);
}

function hold(on: boolean): void {
  isHeld = on;
  mirvela.disableReloading = on;
  bubble.classList.remove("touched");
  highlight();
}

function press(start: Pointer): void {
  if (isHeld) return;
  hold(true);
  drag(start);
  const group = (start.target as Element).closest<HTMLElement>(".floatTabItem");
  const preview = () => floatTab.contextMenu(Number(group?.dataset.index));
  if (group) actions.longTouchStart(group, start, { delay: 500, start: preview, move() {}, end() {} });
}

function drag(start: Pointer): void {
  const speeds = { pageX: new SpeedSamples(), pageY: new SpeedSamples() };
  /** Where the finger was at its first move: the browser tells of none before it has gone some way, and the bubble mustn't jump. */
  let origin: Position | undefined;
  let at = current;
  let moves = 0;
  const distance = () => Math.max(Math.abs(at.pageX - current.pageX), Math.abs(at.pageY - current.pageY));
  const putBack = () => {
    hold(false);
    placeAsStored(true);
  };
  followPointer(start, {
    move(event) {
      const finger = { pageX: mirvela.pageX(event), pageY: mirvela.pageY(event) };
      origin ??= finger;
      at = { pageX: current.pageX + finger.pageX - origin.pageX, pageY: current.pageY + finger.pageY - origin.pageY };
      moves++;
      speeds.pageX.add(finger.pageX, event);
      speeds.pageY.add(finger.pageY, event);
      moveTo(at, false);
      if (distance() > 16) bubble.classList.add("touched");
    },
    end(event) {
      if (moves > 2 && distance() > 2) {
        dropTap(event);
        const thrown = fling(at, { pageX: speeds.pageX.speed(event), pageY: speeds.pageY.speed(event) });
        mirvela.setData("floatTabPosition", repositionFloatTab(thrown, true));
      }
      putBack();
    },
    cancel: putBack,
  });
}
