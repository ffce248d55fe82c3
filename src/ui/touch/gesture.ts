/**
 * The last three positions of a finger along one axis, for the speed at which it let go. The events say when they happened;
 * a busy phone may tell of them late.
 */
export class SpeedSamples {
  #samples: { time: number; position: number }[] = [];

  add(position: number, { timeStamp: time }: Event): void {
    this.#samples = [...this.#samples.slice(-2), { time, position }];
  }

  /** Pixels per second, signed; measured up to when the finger lifts, so one that rests before that is slow. */
  speed(end?: Event): number {
    const now = end?.timeStamp ?? performance.now();
    const first = this.#samples[0];
    const last = this.#samples.at(-1);
    if (!first || !last || first === last) return 0;
    return (last.position - first.position) / (Math.max(now - first.time, 1) / 1000);
  }
}

/**
 * What a released swipe does: a quick one decides by its direction, a slow one must have covered more than half of its way.
 * `speed` and `share` count positive towards the side in question.
 */
export function swipeDecides(speed: number, share: number): boolean {
  return Math.abs(speed) > 200 ? speed > 0 : share > 0.5;
}

export type Pointer = TouchEvent | MouseEvent;

export interface TouchHandlers<Event extends Pointer = TouchEvent> {
  move(event: Event): void;
  end(event: Event): void;
  /** The system took the touch away: change nothing and free whatever the gesture had locked. */
  cancel(): void;
}

/** Takes the touch away from all other gestures that follow it. */
export type TakeOver = () => void;

/** What lets go of the touches on screen, by the gesture that follows them. */
const following = new Set<() => void>();

/**
 * Follows one touch to its end and leaves no listener behind. It listens on the touched element, because a touch goes on
 * reporting there even after that element has left the document. Moves may be prevented.
 */
export function followTouch(start: TouchEvent, handlers: TouchHandlers): TakeOver {
  const element = start.target as EventTarget;
  const listening = new AbortController();
  const letGo = () => {
    listening.abort();
    handlers.cancel();
  };
  following.add(letGo);
  listening.signal.addEventListener("abort", () => following.delete(letGo));
  const options = { signal: listening.signal, passive: false };
  element.addEventListener("touchmove", (event) => handlers.move(event as TouchEvent), options);
  element.addEventListener(
    "touchend",
    (event) => {
      listening.abort();
      handlers.end(event as TouchEvent);
    },
    options,
  );
  element.addEventListener("touchcancel", letGo, options);
  return () => {
    for (const other of following) if (other !== letGo) other();
  };
}

/** Keeps the end of a gesture from being a tap as well. */
export function dropTap(end: Pointer): void {
  if (end.cancelable) end.preventDefault();
  if (end.type !== "mouseup") return;
  // A mouse goes on to click all the same.
  const drop = (event: Event) => {
    event.preventDefault();
    event.stopPropagation();
  };
  addEventListener("click", drop, { capture: true, once: true });
  setTimeout(() => removeEventListener("click", drop, true));
}

/** Follows a finger, or a mouse while its button is down. */
export function followPointer(start: Pointer, handlers: TouchHandlers<Pointer>): TakeOver {
  if ("touches" in start) return followTouch(start, handlers);
  const listening = new AbortController();
  const { signal } = listening;
  addEventListener("mousemove", handlers.move, { signal });
  addEventListener(
    "mouseup",
    (event) => {
      listening.abort();
      handlers.end(event);
    },
    { signal },
  );
  return () => {};
}
