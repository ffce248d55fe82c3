import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { returnDeg } from "../../ui/touch/angles";
import { followTouch, SpeedSamples, swipeDecides } from "../../ui/touch/gesture";
import { judgeSwipe, type Side, type SwipeStart } from "./sideSwipeRules";

/** What a sideways swipe moves: a panel, or the page on screen. */
export interface Swiped {
  /** The side from which the swipe comes. */
  side: Side;
  /** The touch may well mean this swipe: makes ready whatever takes time, while nothing moves yet. */
  begin(): void;
  /** Follows the finger, which has moved so far towards the other side; answers which share of its way is done. */
  follow(distance: number): number;
  /** The finger has let go; `through` when it had come far enough, or was quick. */
  end(through: boolean): void;
  /** Puts everything back as it was. */
  undo(): void;
}

/** The one touch that is a side swipe, or may become one. */
let current: SideSwipe | undefined;

/** A touch at the edge is taken for a side swipe from the start; one in the middle as soon as it goes that way. */
export const isSwiping = (): boolean => Boolean(current && (current.kind === "edge" || current.swiped));

/** Ends the swipe in progress as if the finger had let go, or undoes it. */
export const endSwipe = (undo: boolean): void => current?.end(undo);

/** Follows a touch that each of the candidates waits for; the direction of its first moves chooses between them. */
export function followSwipe(start: TouchEvent, kind: SwipeStart, candidates: Swiped[]): void {
  const own = new SideSwipe(start, kind, candidates);
  current = own;
  followTouch(start, {
    move: (event) => current === own && own.move(event),
    end: (event) => current === own && own.end(false, event),
    cancel: () => current === own && own.end(true),
  });
}

class SideSwipe {
  /** What moves, or will move when the swipe is certain. */
  swiped?: Swiped;
  #isCertain = false;
  #share = 0;
  readonly #samples = new SpeedSamples();
  /** From here on it follows the finger. */
  #from = 0;
  readonly #startX: number;
  readonly #startY: number;

  constructor(
    start: TouchEvent,
    readonly kind: SwipeStart,
    readonly candidates: Swiped[],
  ) {
    this.#startX = mirvela.clientX(start);
    this.#startY = mirvela.clientY(start);
  }

  move(event: TouchEvent): void {
    const x = mirvela.clientX(event);
    if (!this.#isCertain && !this.#judge(event, x)) return;
    event.preventDefault();
    event.stopPropagation();
    if (!this.#isCertain || !this.swiped) return;
    const distance = this.swiped.side === "left" ? x - this.#from : this.#from - x;
    this.#share = this.swiped.follow(distance);
    this.#samples.add(distance, event);
  }

  /** Answers whether the touch is, or may still become, a side swipe. */
  #judge(event: TouchEvent, x: number): boolean {
    const y = mirvela.clientY(event);
    if (x === this.#startX && y === this.#startY) return false;
    const angle = returnDeg(this.#startY, this.#startX, y, x);
    const isSelecting = getSelection()?.type === "Range";
    const verdict = ({ side }: Swiped) => judgeSwipe(side, this.kind, angle, x - this.#startX, isSelecting);
    const swiped = (this.swiped ? [this.swiped] : this.candidates).find((candidate) => verdict(candidate) !== "other");
    if (!swiped || !event.cancelable) {
      this.end(true);
      return false;
    }
    if (!this.swiped) swiped.begin();
    this.swiped = swiped;
    this.#isCertain = verdict(swiped) === "swipe";
    // What the finger had pressed is let go, as when it scrolls.
    if (this.#isCertain) actions.touchEffectEnd();
    this.#from = x;
    return true;
  }

  end(undo: boolean, event?: TouchEvent): void {
    current = undefined;
    if (undo || !this.#isCertain) this.swiped?.undo();
    else this.swiped?.end(swipeDecides(this.#samples.speed(event), this.#share));
  }
}
