import { reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { degIs, returnDeg } from "../../ui/touch/angles";
import { followTouch, SpeedSamples, swipeDecides } from "../../ui/touch/gesture";
import { fichasJs } from "../fichasJs";

/** As far as this, a row's swipe does what the uncovered side shows. */
const THROUGH = 96;

/** A touch on a row that can be swiped. */
interface RowSwipe {
  row: HTMLElement;
  /** Where the touch began, and then where the swipe did. */
  pageX: number;
  pageY: number;
  /** The touch is a swipe. */
  run: boolean;
  distance: number;
  samples: SpeedSamples;
}

const members = {
  fichaSwipeAction: undefined as RowSwipe | undefined,

  fichaSwipeActionStart(row: HTMLElement, event: TouchEvent): void {
    if (event.touches.length > 1) return;
    const place = { pageX: mirvela.pageX(event), pageY: mirvela.pageY(event) };
    fichasJs.fichaSwipeAction = { row, ...place, run: false, distance: 0, samples: new SpeedSamples() };
    followTouch(event, {
      move: (move) => fichasJs.fichaSwipeActionMove(move),
      end: (end) => fichasJs.fichaSwipeActionEnd(false, end),
      cancel: () => fichasJs.fichaSwipeActionEnd(true),
    });
  },

  fichaSwipeActionMove(event: TouchEvent): void {
    const swipe = fichasJs.fichaSwipeAction;
    if (!swipe || (!swipe.run && mirvela.leftRightMenuPrioritized())) return;
    const x = mirvela.pageX(event);
    if (!swipe.run) {
      const isSideways = degIs("horizontal", returnDeg(swipe.pageY, swipe.pageX, mirvela.pageY(event), x));
      if (!isSideways || !event.cancelable) {
        fichasJs.fichaSwipeAction = undefined;
        return;
      }
      swipe.run = true;
      // The row does not jump to where the finger has come.
      swipe.pageX = x;
      lift(swipe.row);
    }
    event.preventDefault();
    swipe.samples.add(x, event);
    follow(swipe, x - swipe.pageX);
  },

  fichaSwipeActionEnd(cancelled = false, event?: TouchEvent): void {
    const swipe = fichasJs.fichaSwipeAction;
    fichasJs.fichaSwipeAction = undefined;
    if (!swipe?.run) return;
    const { row, distance, samples } = swipe;
    slideBack(row, 250);
    afterwards(row, 250, () => rest(row));
    const towardsSide = Math.sign(distance) * samples.speed(event);
    if (cancelled || !distance || !swipeDecides(towardsSide, Math.abs(distance) / (2 * THROUGH))) return;
    mirvela.globalEval(sideOf(row, distance)?.getAttribute("function") ?? "");
  },

  /** Shows by itself that a row can be swiped. */
  fichaSwipeActionDemo(row: HTMLElement): void {
    const side = sideOf(row, 1);
    if (!side) return;
    lift(row);
    slide(row, THROUGH, 500);
    side.classList.add("active");
    afterwards(row, 300, () => {
      light(side, true);
      afterwards(row, 1500, () => {
        slideBack(row, 500);
        afterwards(row, 100, () => {
          light(side, false);
          afterwards(row, 400, () => rest(row));
        });
      });
    });
  },
};

export type SwipeRows = typeof members;
Object.assign(fichasJs, members);

/** The next step of each row's own motion; a new swipe of the row takes its place. */
const pending = new WeakMap<HTMLElement, ReturnType<typeof setTimeout>>();

function afterwards(row: HTMLElement, delay: number, step: () => void): void {
  clearTimeout(pending.get(row));
  pending.set(row, setTimeout(step, delay));
}

const bodyOf = (row: HTMLElement): HTMLElement => row.firstElementChild as HTMLElement;

const sidesOf = (row: HTMLElement): NodeListOf<HTMLElement> => row.querySelectorAll(".fichasListSwipeAction");

/** The side that a swipe over that distance uncovers. */
const sideOf = (row: HTMLElement, distance: number): HTMLElement | null =>
  row.querySelector(`.fichasListSwipeAction--${distance > 0 ? "left" : "right"}`);

function lift(row: HTMLElement): void {
  clearTimeout(pending.get(row));
  for (const side of sidesOf(row)) side.classList.remove("active");
  row.classList.add("swipeAction");
  bodyOf(row).classList.add("elevation-2");
}

function follow(swipe: RowSwipe, distance: number): void {
  const side = sideOf(swipe.row, distance);
  const wasThrough = Math.abs(swipe.distance) > THROUGH;
  swipe.distance = side ? distance : 0;
  const isThrough = Math.abs(swipe.distance) > THROUGH;
  if (isThrough !== wasThrough) mirvela.vibration("light");
  for (const each of sidesOf(swipe.row)) each.classList.toggle("active", each === side);
  if (side) light(side, isThrough);
  slide(swipe.row, swipe.distance);
}

/** The picture of what the swipe does grows once letting go would do it. */
const light = (side: HTMLElement, on: boolean): boolean => side.firstElementChild!.classList.toggle("active", on);

function slide(row: HTMLElement, distance: number, duration = 0): void {
  const { style } = bodyOf(row);
  style.transition = duration && !reducedMotion() ? `transform ${duration}ms ${standardEasing}` : "none";
  style.transform = distance ? `translateX(${mirvela.roundDPR(distance)}px)` : "";
}

function slideBack(row: HTMLElement, duration: number): void {
  row.classList.remove("swipeAction");
  bodyOf(row).classList.remove("elevation-2");
  slide(row, 0, duration);
}

function rest(row: HTMLElement): void {
  bodyOf(row).style.transition = "";
  for (const side of sidesOf(row)) side.classList.remove("active");
}
