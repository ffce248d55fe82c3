import { mirvela } from "../app/mirvela";
import { returnDeg } from "../ui/angles";
import { followTouch, SpeedSamples, swipeDecides } from "../ui/gesture";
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

interface Swipe {
  atEdge: boolean;
  /** What moves, from the moment when a direction shows itself. */
  swiped?: Swiped;
  /** The touch can't mean anything else. */
  isSure: boolean;
  end(undo: boolean): void;
}

/** The one touch that is a side swipe, or may become one. */
let current: Swipe | undefined;

/** A touch at the edge is taken for a side swipe from the start; one in the middle only when its moves have shown it. */
export const isSwiping = (): boolean => Boolean(current?.atEdge || current?.isSure);

/** Ends the swipe in progress as if the finger had let go, or undoes it. */
export const endSwipe = (undo: boolean): void => current?.end(undo);

/** Follows a touch that each of the candidates waits for; the direction of its first moves chooses between them. */
export function followSwipe(start: TouchEvent, kind: SwipeStart, candidates: Swiped[]): void {
  const startX = mirvela.clientX(start);
  const startY = mirvela.clientY(start);
  const samples = new SpeedSamples();
  let from = startX;
  let share = 0;
  const own: Swipe = {
    atEdge: kind === "edge",
    isSure: false,
    end(undo) {
      current = undefined;
      if (undo || !own.isSure) own.swiped?.undo();
      else own.swiped?.end(swipeDecides(samples.speed(), share));
    },
  };
  current = own;

  function judge(event: TouchEvent, x: number): void {
    const angle = returnDeg(startY, startX, mirvela.clientY(event), x);
    const isSelecting = getSelection()?.type === "Range";
    const verdict = ({ side }: Swiped) => judgeSwipe(side, kind, angle, x - startX, isSelecting);
    const swiped = (own.swiped ? [own.swiped] : candidates).find((candidate) => verdict(candidate) !== "other");
    if (!swiped || !event.cancelable) {
      own.end(true);
      return;
    }
    if (!own.swiped) swiped.begin();
    own.swiped = swiped;
    own.isSure = verdict(swiped) === "swipe";
    from = x;
  }

  followTouch(start, {
    move(event) {
      const x = mirvela.clientX(event);
      if (current === own && !own.isSure) judge(event, x);
      if (current !== own) return;
      event.preventDefault();
      event.stopPropagation();
      if (!own.isSure) return;
      const distance = own.swiped!.side === "left" ? x - from : from - x;
      share = own.swiped!.follow(distance);
      samples.add(distance);
    },
    end: () => current === own && own.end(false),
    cancel: () => current === own && own.end(true),
  });
}
