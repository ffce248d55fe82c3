import { mirvela } from "../../app/mirvela";
import { dropTap, followTouch } from "../../ui/touch/gesture";
import { fichasJs } from "../fichasJs";

const members = {
  /** A held touch has opened a title's sheet; its end is no tap. */
  longTouch: false,
  currentTouchST: false as ReturnType<typeof setTimeout> | false,

  start(): void {
    mirvela.event(window, "resize", resized);
    mirvela.event(window, "contextmenu", keepTouch);
    const cards = ".fichas, .tvFichas, .tvBroadcast, .homeHeader > div > div";
    mirvela.globalEvent(cards, "touchstart", (card, event) => fichasJs.menuTouchstart(card, event));
    const rows = ".fichasListSwipeActionActive";
    mirvela.globalEvent(rows, "touchstart", (row, event) => fichasJs.fichaSwipeActionStart(row, event));
  },

  /** Holding a title opens its sheet, as a tap on its mark does. */
  menuTouchstart(card: HTMLElement, event: TouchEvent): void {
    stopWaiting();
    fichasJs.longTouch = false;
    const takeOver = followTouch(event, {
      move: () => fichasJs.menuTouchmove(),
      end: (end) => fichasJs.menuTouchend(end),
      cancel() {
        stopWaiting();
        fichasJs.longTouch = false;
      },
    });
    fichasJs.currentTouchST = setTimeout(() => {
      takeOver();
      openSheet(card);
    }, 500);
  },

  menuTouchmove(): void {
    stopWaiting();
  },

  menuTouchend(event: TouchEvent): void {
    stopWaiting();
    if (!fichasJs.longTouch) return;
    fichasJs.longTouch = false;
    dropTap(event);
    event.stopPropagation();
  },
};

export type CardTouches = typeof members;
Object.assign(fichasJs, members);

let again: ReturnType<typeof setTimeout> | undefined;

/** After a rotation, iOS tells the size of before for a moment. */
function resized(): void {
  fichasJs.windowResize();
  clearTimeout(again);
  again = setTimeout(() => fichasJs.windowResize(), 600);
}

function stopWaiting(): void {
  clearTimeout(fichasJs.currentTouchST || undefined);
  fichasJs.currentTouchST = false;
}

function openSheet(card: HTMLElement): void {
  fichasJs.currentTouchST = false;
  fichasJs.longTouch = true;
  card.querySelector<HTMLElement>(".marked, .tvFichasMark, .tvBroadcastMark, .homeHeaderMark")?.click();
  mirvela.vibration("longTouch");
}

/** The browser's own menu, which a held picture brings up, would take the touch away. */
function keepTouch(event: Event): void {
  if (fichasJs.currentTouchST || fichasJs.longTouch) event.preventDefault();
}
