import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { dropTap, followPointer, type Pointer, type TakeOver } from "./gesture";

/** Calls the handler that the pressed element names, if it names one. */
function callHandler(moment: "Start" | "Move" | "End", ...values: unknown[]): void {
  const element = actions.longTouchThis;
  const name = element?.dataset[`longTouch${moment}`];
  if (name) mirvela.executeFunctionByName(name, undefined, element, ...values);
}

function begin(press: Pointer, takeOver: TakeOver): void {
  if (!actions.longTouchThis) return;
  actions.longTouchST = false;
  actions.longTouch = true;
  takeOver();
  mirvela.vibration("longTouch");
  actions.longTouchRect = actions.longTouchThis.getBoundingClientRect();
  callHandler("Start", press);
  feed(press);
}

function feed(event: Pointer): void {
  const box = actions.longTouchRect;
  if (box) callHandler("Move", event, box, mirvela.pageX(event) - box.left, mirvela.pageY(event) - box.top);
}

const members = {
  longTouch: false,
  longTouchThis: null as HTMLElement | null,
  longTouchStartPosition: { pageX: 0, pageY: 0 },
  longTouchRect: false as DOMRect | false,
  longTouchST: false as ReturnType<typeof setTimeout> | false,

  longTouchEvents(): void {
    mirvela.globalEvent(".longTouch", "touchstart mousedown", (element, event) => actions.longTouchStart(element, event));
  },

  longTouchStart(element: HTMLElement, event: Pointer): void {
    // A second finger belongs to the long touch that is going on.
    if (actions.longTouch) return;
    const takeOver = followPointer(event, {
      move: (move) => actions.longTouchMove(move),
      end: (end) => actions.longTouchEnd(end),
      cancel: () => actions.longTouchEnd(event),
    });
    clearTimeout(actions.longTouchST || undefined);
    actions.longTouchThis = element;
    actions.longTouchStartPosition = { pageX: mirvela.pageX(event), pageY: mirvela.pageY(event) };
    actions.longTouchST = setTimeout(() => begin(event, takeOver), 500);
  },

  longTouchMove(event: Pointer): void {
    if (actions.longTouch) {
      event.preventDefault();
      event.stopPropagation();
      feed(event);
      return;
    }
    const { pageX, pageY } = actions.longTouchStartPosition;
    const moved = Math.max(Math.abs(mirvela.pageX(event) - pageX), Math.abs(mirvela.pageY(event) - pageY));
    if (moved > 4) stopWaiting();
  },

  longTouchEnd(event: Pointer): void {
    stopWaiting();
    if (!actions.longTouch) return;
    actions.longTouch = false;
    dropTap(event);
    callHandler("End", event);
  },
};

function stopWaiting(): void {
  clearTimeout(actions.longTouchST || undefined);
  actions.longTouchST = false;
}

export type LongTouch = typeof members;
Object.assign(actions, members);
