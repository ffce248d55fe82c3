/*
 * Lets the points of a range be moved by drag, tap or key, and hands the chosen value to the
 * function named in the element's `change` attribute. The `position` attributes of the points hold
 * the state between gestures: `take` reads them, `movePoint` works out the new value, and
 * `drawRange` writes them back. A drag or tap also keeps its state in `actions.range` until
 * `letGo` clears it, while the keyboard does without.
 */
import { mirvela } from "../../app/mirvela";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../actions";
import { degIs, returnDeg } from "../touch/angles";
import { followPointer, type Pointer } from "../touch/gesture";
import { inPageOrPanel } from "./controls";
import {
  nearestStep,
  neighbourStep,
  type RangeEntry,
  type RangeKind,
  type RangeStep,
  type RangeValue,
  rangeChoice,
  rangeLine,
  rangeSteps,
  spokenPoints,
} from "./rangeRules";
import "./ranges.css";

registerComponents(import.meta.glob("./range*.hbs", { eager: true }));

interface MovedRange {
  range: HTMLElement;
  steps: RangeStep[];
  /** Where the points stand, in percent of the track. */
  places: number[];
  /** Which of the points moves. */
  moving: number;
  /**
   * Starts as false whatever the range shows, so `movePoint` has to run before `tell`.
   */
  current: RangeValue;
}

interface HeldRange extends MovedRange {
  /** Where the point stood at the press. */
  start: number;
  /**
   * The track's box, measured once at the press and used for all moves of that drag.
   */
  size: DOMRect;
  pageX: number;
  pageY: number;
  /** The first move has decided whether the press is a drag, which `run` tells. */
  checked: boolean;
  run: boolean;
}

const members = {
  range: false as HeldRange | false,

  rangeStart(element: HTMLElement, event: Pointer): void {
    // Keeps the mouse from selecting text. A touch is left alone here, since it may still turn out
    // to be a scroll.
    if (event.type === "mousedown") event.preventDefault();
    actions.range = hold(element, event);
    followPointer(event, {
      move: (move) => actions.rangeMove(move),
      end: (end) => actions.rangeEnd(end),
      cancel: goBack,
    });
  },

  rangeMove(event: Pointer, force = false): void {
    const held = actions.range;
    if (!held) return;
    const x = mirvela.pageX(event);
    // Only the first move is judged by its angle. If it isn't horizontal, `run` stays false and
    // later moves of this press do nothing.
    if (!held.checked) {
      held.checked = true;
      held.run = force || degIs("horizontal", returnDeg(held.pageY, held.pageX, mirvela.pageY(event), x));
      pointsOf(held.range)[held.moving]!.classList.toggle("dragged", held.run);
    }
    if (!held.run) return;
    // Once the browser has begun to scroll, its touch moves can no longer be cancelled.
    if (event.cancelable) event.preventDefault();
    // Has to be read before `movePoint`, which overwrites the same array.
    const before = held.places[held.moving];
    // With a track 200px wide that begins at 20px, a pointer at 170px gives 75. Beyond the ends
    // the result is below 0 or above 100, and the outermost step is nearest.
    const { place } = nearestStep(held.steps, (100 * (x - held.size.left)) / held.size.width);
    movePoint(held, place);
    if (place !== before) mirvela.vibration(place === 0 || place === 100 ? "light" : "selection");
    // Runs on each move of a drag, even if the step is the same, so the handler must bear repeats.
    actions.rangeOnchange();
  },

  rangeEnd(_event: Pointer, force = false): void {
    // Lets go first, so `actions.range` is already false when the handler runs.
    const held = letGo();
    if (held && (held.run || force)) tell(held);
  },

  /** The nearest point jumps to a tap. */
  rangeClick(element: HTMLElement, event: Pointer): void {
    actions.range = hold(element, event);
    // A tap has no direction to judge, so `force` skips the angle test. Both this call and the
    // next one tell the handler.
    actions.rangeMove(event, true);
    actions.rangeEnd(event, true);
  },

  rangeOnchange(): void {
    if (actions.range) tell(actions.range);
  },

  /** Moves a point from the keyboard; answers whether the key means anything to it. */
  rangeKey(point: HTMLElement, key: string): boolean {
    const direction = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 }[key] as 1 | -1 | undefined;
    const end = { Home: 0, End: 100 }[key];
    // Home stands for place 0, which is falsy, hence the comparison with undefined.
    if (!direction && end === undefined) return false;
    const range = point.closest<HTMLElement>(".range")!;
    const moved = take(range, pointsOf(range).indexOf(point));
    // The key still counts as handled when there are no values to move through.
    if (!moved) return true;
    const { steps, places, moving } = moved;
    // `rangeSteps` puts the smallest key at 0 and the largest at 100, so with two different keys
    // Home and End land on real steps.
    movePoint(moved, direction ? neighbourStep(steps, places[moving]!, direction).place : end!);
    tell(moved);
    return true;
  },
};

/** Takes the point that is nearest to a press. */
function hold(range: HTMLElement, event: Pointer): HeldRange | false {
  const size = range.querySelector(".rangePosition > div")!.getBoundingClientRect();
  const pageX = mirvela.pageX(event);
  const press = (100 * (pageX - size.left)) / size.width;
  const distances = placesOf(range).map((place) => Math.abs(place - press));
  // With points at 25 and 75, a press at 40 is 15 and 35 away and takes the first. On a tie
  // `indexOf` also takes the first; points may cross later, because `rangeChoice` sorts them.
  const taken = take(range, distances.indexOf(Math.min(...distances)));
  if (!taken) return false;
  const start = taken.places[taken.moving]!;
  return { ...taken, start, size, pageX, pageY: mirvela.pageY(event), checked: false, run: false };
}

/** Without values there is nothing to choose from, for instance while the catalogue of years is missing. */
function take(range: HTMLElement, moving: number): MovedRange | false {
  const entries: RangeEntry[] = mirvela.executeFunctionByName(range.getAttribute("range_values_function") ?? "");
  // The steps are built anew for each gesture, so they follow a list that has changed since.
  return entries.length > 0 && { range, steps: rangeSteps(entries), places: placesOf(range), moving, current: false };
}

/**
 * Moves one point, redraws the range and stores its value, but leaves telling the handler to the
 * caller. With points at 25 and 75 on the years 2000 to 2020 in steps of five, moving the second
 * to 50 gives 2005 to 2010.
 */
function movePoint(moved: MovedRange, place: number): void {
  moved.places[moved.moving] = place;
  const points = moved.places.map((own) => nearestStep(moved.steps, own));
  const { value, label } = rangeChoice(kindOf(moved.range), points);
  moved.current = value;
  drawRange(moved.range, moved.places, label);
}

function tell({ range, current }: MovedRange): void {
  const handler = range.getAttribute("change");
  if (handler) mirvela.executeFunctionByName(handler, undefined, current);
}

/**
 * Ends the hold and answers what was held; a second call finds nothing and answers undefined.
 */
function letGo(): HeldRange | undefined {
  const held = actions.range || undefined;
  if (held) pointsOf(held.range)[held.moving]!.classList.remove("dragged");
  actions.range = false;
  return held;
}

/** The system took the touch away: the range holds again what it held before. */
function goBack(): void {
  const held = letGo();
  // A press that never became a drag has moved nothing, so there is nothing to undo.
  if (!held?.run) return;
  movePoint(held, held.start);
  tell(held);
}

/**
 * Document order, which `moving`, `places` and the spoken texts all use as index. Points that
 * cross keep their index.
 */
const pointsOf = (range: HTMLElement) => [...range.querySelectorAll<HTMLElement>(".rangePoint")];
const placesOf = (range: HTMLElement) => pointsOf(range).map((point) => Number(point.getAttribute("position")));

export const kindOf = ({ classList }: Element): RangeKind =>
  classList.contains("range--double") ? "double" : classList.contains("range--inverted") ? "inverted" : "maxIsNull";

/** Shows a range's points and line at their places, and its value in words where the range says. */
export function drawRange(range: HTMLElement, places: number[], label: string): void {
  const spoken = spokenPoints(range.dataset.label ?? "", places, label);
  pointsOf(range).forEach((point, i) => {
    const place = places[i]!;
    // The next gesture starts from this attribute, so it keeps the exact place, while the spoken
    // number is rounded.
    point.setAttribute("position", String(place));
    point.setAttribute("aria-valuenow", String(Math.round(place)));
    point.setAttribute("aria-label", spoken[i]!.name);
    point.setAttribute("aria-valuetext", spoken[i]!.value);
    // A percentage here refers to the point element's own width, not to its parent's.
    point.style.transform = `translateX(${place}%)`;
  });
  const [from, to] = rangeLine(kindOf(range), places);
  const line = range.querySelector<HTMLElement>(".rangeLine");
  // The insets are top, right, bottom, left: a line from 25 to 100 cuts 0% off the right and 25%
  // off the left.
  if (line) line.style.clipPath = `inset(0 ${100 - to}% 0 ${from}% round 2px)`;
  const shown = range.getAttribute("range_set");
  if (shown) for (const element of inPageOrPanel(shown)) element.textContent = label;
}

export type Ranges = typeof members;
// Copies the members, so `range` must be read and set on `actions`, not on `members`.
Object.assign(actions, members);
