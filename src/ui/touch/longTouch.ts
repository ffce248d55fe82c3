import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import { dropTap, followPointer, type Pointer, type TakeOver } from "./gesture";

export interface LongTouchHandlers {
  /** How long the finger has to rest, in ms. */
  delay: number;
  start(press: Pointer): void;
  /** At once, and with every move; `x` and `y` count from the corner of the box that the element had at the start. */
  move(event: Pointer, box: DOMRect, x: number, y: number): void;
  end(event: Pointer): void;
}

/** The handlers that an element names in its markup. */
function namedBy(element: HTMLElement): LongTouchHandlers {
  const named =
    (moment: "Start" | "Move" | "End") =>
    (...values: unknown[]) => {
      const name = element.dataset[`longTouch${moment}`];
      if (name) mirvela.executeFunctionByName(name, undefined, element, ...values);
    };
  return { delay: 500, start: named("Start"), move: named("Move"), end: named("End") };
}

/** Those of the element that was pressed last. */
let handlers: LongTouchHandlers | undefined;

function begin(press: Pointer, takeOver: TakeOver): void {
  if (!actions.longTouchThis) return;
  actions.longTouchST = false;
  // Before it counts as begun: taking over ends what follows an earlier finger, and that must not end this.
  takeOver();
  actions.longTouch = true;
  mirvela.mirvelaScrollDisable = true;
  mirvela.vibration("longTouch");
  actions.longTouchRect = actions.longTouchThis.getBoundingClientRect();
  handlers?.start(press);
  feed(press);
}

function feed(event: Pointer): void {
  const box = actions.longTouchRect;
  if (box) handlers?.move(event, box, mirvela.pageX(event) - box.left, mirvela.pageY(event) - box.top);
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

  longTouchStart(element: HTMLElement, event: Pointer, own = namedBy(element)): void {
    // A second finger belongs to the long touch that is going on.
    if (actions.longTouch) return;
    const takeOver = followPointer(event, {
      move: (move) => actions.longTouchMove(move),
      end: (end) => actions.longTouchEnd(end),
      cancel: () => actions.longTouchEnd(event),
    });
    clearTimeout(actions.longTouchST || undefined);
    handlers = own;
    actions.longTouchThis = element;
    actions.longTouchStartPosition = { pageX: mirvela.pageX(event), pageY: mirvela.pageY(event) };
    actions.longTouchST = setTimeout(() => begin(event, takeOver), own.delay);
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
    mirvela.mirvelaScrollDisable = false;
    dropTap(event);
    handlers?.end(event);
  },
};

/** The press that is going on will not become a long touch. */
export function stopWaiting(): void {
  clearTimeout(actions.longTouchST || undefined);
  actions.longTouchST = false;
}

export type LongTouch = typeof members;
Object.assign(actions, members);
