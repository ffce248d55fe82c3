import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { clamp } from "../../app/values/numbers";
import { degIs, returnDeg } from "../../ui/touch/angles";
import { dropTap, followTouch, type Pointer } from "../../ui/touch/gesture";
import { fichasJs } from "../fichasJs";
import "./ratingBar.css";
import {
  averageWith,
  barWidth,
  type PickedScore,
  type RatingBar,
  ratingBar,
  type Score,
  scoreAt,
  scoreWord,
} from "./ratingRules";
import { ratingText } from "./ratingText";

type ShownScore = Pick<Score, "rating" | "userRating">;

/** How far a finger goes before it decides between rating and scrolling. */
const DECIDING_DISTANCE = 12;

/** Milliseconds in which the bar is enlarged. A busy phone may tell of the finger later than that. */
const GROWING_TIME = 250;

const members = {
  /** The bar that was touched last. */
  ratingThis: null as HTMLElement | null,
  /** A finger is on it. */
  ratingStarting: false,
  /** It shows the score under the pointer instead of its own. */
  ratingStart: false,
  /** The score picked last; rate actions take it. */
  ratingValue: 0,
  /** The pointer is where the score is taken away. */
  ratingDeleteActive: false,

  calcNewRating(newScore: number | string, average: number | string, oldScore: number | string, votes: number | string): Score {
    return averageWith(newScore, average, oldScore, votes);
  },

  generateBigRatingValues(
    average: number | undefined,
    userScore: number | undefined,
    rateAction: Action,
    deleteAction: Action | "",
    halves = false,
    valueText = false,
  ): RatingBar {
    return ratingBar(average, userScore, rateAction, deleteAction, halves, valueText);
  },

  /** Binds the bars of the open dialog and of the current page; those that are bound already stay as they are. */
  ratingEvents(): void {
    const bars = findInSight("ratingContent", "fichaRating");
    // Not passive, or the moves that follow could not be prevented.
    mirvela.event(bars, "touchstart", fichasJs.ratingTouchstart, { passive: false });
    mirvela.event(bars, "pointerenter pointermove", fichasJs.ratingEventMove);
    mirvela.event(bars, "pointerleave pointercancel blur", fichasJs.ratingEventOut);
    mirvela.event(bars, "pointerup", fichasJs.ratingPointerup);
    mirvela.event(bars, "keydown", fichasJs.ratingKeydown);
    mirvela.event(findInSight("ratingContentZoomBackground"), "click", fichasJs.ratingZoomOff);
  },

  /** Shows a new score on the bar in use. */
  ratingEventUpdate(score: ShownScore): void {
    if (fichasJs.ratingThis) showOnBar(fichasJs.ratingThis, score);
  },

  /** A tap enlarges the bar. The finger picks the score on the enlarged bar, and with a sideways drag on a small one. */
  ratingTouchstart(event: TouchEvent): void {
    if (event.touches.length > 1) return;
    const bar = event.currentTarget as HTMLElement;
    // The second tap of a quick pair would pick a score on the bar that is still growing.
    if (isGrowing(bar)) {
      dropTap(event);
      return;
    }
    const [startX, startY] = [mirvela.clientX(event), mirvela.clientY(event)];
    let picks: boolean | undefined = bar.matches(".ratingContentZoom") || undefined;
    let hasMoved = false;
    let enlargedAt = Number.NEGATIVE_INFINITY;
    fichasJs.ratingThis = bar;
    fichasJs.ratingStarting = true;
    if (picks) pick(bar, event);
    followTouch(event, {
      move(move) {
        const [x, y] = [mirvela.clientX(move), mirvela.clientY(move)];
        hasMoved ||= Math.hypot(x - startX, y - startY) > DECIDING_DISTANCE;
        if (picks === undefined && Math.abs(x - startX) > DECIDING_DISTANCE) {
          picks = degIs("horizontal", returnDeg(startY, startX, y, x));
          if (picks) {
            fichasJs.ratingZoomOn();
            enlargedAt = move.timeStamp;
          }
        }
        if (!picks) return;
        move.preventDefault();
        pick(bar, move);
      },
      end(end) {
        fichasJs.ratingStarting = false;
        if (hasMoved && !picks) return;
        // The tap would go to the ground that comes up under the finger.
        dropTap(end);
        if (!picks) {
          fichasJs.ratingZoomOn();
          return;
        }
        // The stars have moved away from under a finger as quick as that.
        if (end.timeStamp - enlargedAt < GROWING_TIME || isGrowing(bar)) {
          stopPicking(bar);
          return;
        }
        fichasJs.ratingZoomOff();
        choose(bar);
      },
      cancel() {
        fichasJs.ratingStarting = false;
        stopPicking(bar);
        fichasJs.ratingZoomOff();
      },
    });
  },

  /** A mouse picks the score by hovering over the bar. */
  ratingEventMove(event: PointerEvent): void {
    if (isFinger(event)) return;
    fichasJs.ratingThis = event.currentTarget as HTMLElement;
    pick(fichasJs.ratingThis, event);
  },

  ratingEventOut(event: PointerEvent | FocusEvent): void {
    if (!isFinger(event)) stopPicking(event.currentTarget as HTMLElement);
  },

  ratingPointerup(event: PointerEvent): void {
    if (!isFinger(event) && event.button === 0) choose(event.currentTarget as HTMLElement);
  },

  /** The arrows pick a score, Enter gives it, and Delete takes the given one away. */
  ratingKeydown(event: KeyboardEvent): void {
    const bar = event.currentTarget as HTMLElement;
    const steps = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 }[event.key];
    if (steps) {
      const from = fichasJs.ratingStart ? fichasJs.ratingValue : scoreOf(bar, "userRating") || Math.round(scoreOf(bar, "rating"));
      const value = from + (inHalves(bar) ? steps / 2 : steps);
      fichasJs.ratingThis = bar;
      showPicked(bar, { value: clamp(value, 1, 10), removes: false });
    } else if (event.key === "Enter" && fichasJs.ratingStart) {
      choose(bar);
    } else if (event.key === "Delete" && canRemove(bar)) {
      fichasJs.ratingDeleteActive = true;
      choose(bar);
    } else return;
    event.preventDefault();
  },
};

export type RatingBars = typeof members;
Object.assign(fichasJs, members);

function findInSight(...names: string[]): NodeListOf<Element> {
  return document.querySelectorAll(names.map((name) => `.dialogs .${name}, .mainPage .${name}`).join());
}

/** Or it is becoming small again. */
const isGrowing = (bar: HTMLElement): boolean => bar.getAnimations().length > 0;

/** Some phones report a pen as a touch too, and that is enough. */
const isFinger = (event: PointerEvent | FocusEvent): boolean =>
  fichasJs.ratingStarting || ("pointerType" in event && event.pointerType === "touch");

const scoreOf = (bar: HTMLElement, name: "rating" | "userRating"): number => Number(bar.getAttribute(name)) || 0;

const inHalves = (bar: HTMLElement): boolean => Boolean(Number(bar.getAttribute("decimal")));
const canRemove = (bar: HTMLElement): boolean => Boolean(bar.getAttribute("functionDelete"));

/** Picks the score under the pointer. */
function pick(bar: HTMLElement, event: Pointer): void {
  const { left, width } = bar.getBoundingClientRect();
  const picked = scoreAt(mirvela.clientX(event) - left, width, inHalves(bar));
  picked.removes &&= canRemove(bar);
  showPicked(bar, picked);
}

function showPicked(bar: HTMLElement, picked: PickedScore): void {
  fichasJs.ratingStart = true;
  mirvela.disableReloading = true;
  fichasJs.ratingValue = picked.value;
  fichasJs.ratingDeleteActive = picked.removes;

  draw(bar, inHalves(bar) ? ratingText(picked.value) : String(picked.value), picked.removes ? 0 : picked.value);
  const remove = bar.querySelector(".ratingRemove");
  remove?.classList.toggle("show", canRemove(bar));
  remove?.classList.toggle("active", picked.removes);
  const word = bar.querySelector(".ratingValueText");
  word?.classList.add("show");
  word?.replaceChildren(scoreWord(picked, scoreOf(bar, "userRating")));
}

/** Shows the bar's own score again. */
function stopPicking(bar: HTMLElement): void {
  if (!fichasJs.ratingStart) return;
  fichasJs.ratingStart = false;
  mirvela.disableReloading = false;
  draw(bar, ratingText(scoreOf(bar, "rating")), scoreOf(bar, "userRating"));
  for (const hint of bar.querySelectorAll(".ratingRemove, .ratingValueText")) hint.classList.remove("show", "active");
}

/** Gives the picked score, or takes away the one that the user has given. */
function choose(bar: HTMLElement): void {
  fichasJs.ratingThis = bar;
  stopPicking(bar);
  const removes = fichasJs.ratingDeleteActive;
  if (removes && !scoreOf(bar, "userRating")) return;
  mirvela.globalEval(bar.getAttribute(removes ? "functionDelete" : "function") ?? "");
}

function draw(bar: HTMLElement, number: string, userScore: number): void {
  bar.ariaValueNow = String(userScore);
  bar.lastElementChild?.replaceChildren(number);
  bar.querySelector<HTMLElement>(".rating--3")!.style.width = `${barWidth(userScore)}px`;
}

/** Gives a bar new values; while its user picks a score, they show once he has finished. */
export function showOnBar(bar: HTMLElement, { rating, userRating }: ShownScore): void {
  bar.setAttribute("rating", String(rating));
  bar.setAttribute("userRating", String(userRating));
  bar.querySelector<HTMLElement>(".rating--2")!.style.width = `${barWidth(rating)}px`;
  if (!fichasJs.ratingStart || bar !== fichasJs.ratingThis) draw(bar, ratingText(rating), userRating);
}
