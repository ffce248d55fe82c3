import { bezier } from "../../app/frame/animate";
import { type AngleKind, degIs, returnDeg } from "./angles";
import { SpeedSamples } from "./gesture";

export interface SimpleEventOptions {
  /** The direction that the gesture accepts; moves in others stay with the web view. */
  type?: AngleKind;
  /** Shows a grabbing hand while dragging. */
  drag?: boolean;
  /** How far the pointer goes, in px, before its direction is decided. */
  offset?: number;
  /** What the web view may still do with touches on the element. */
  touchAction?: string;
  min?: number | false;
  max?: number | false;
  /** Goes on past a bound with resistance instead of stopping there. */
  bounce?: boolean;
  /** One snap step, in px. */
  size?: number;
}

interface Report {
  /** Where to move the content to, in px. */
  diffX: number;
  diffY: number;
  /** In px per second. */
  speedX: number;
  speedY: number;
}

/** 1 leads to the following item, -1 to the one before, 0 stays. */
export type SnapDirection = -1 | 0 | 1;

export type SimpleEventInfo =
  { type: "start" } | (Report & { type: "move" }) | (Report & { type: "end"; goToX: SnapDirection; goToY: SnapDirection });

interface Gesture {
  pointerId: number;
  /** The direction is not decided yet. */
  first: boolean;
  active: boolean;
  x: number;
  y: number;
  samplesX: SpeedSamples;
  samplesY: SpeedSamples;
}

const resistance = bezier(0.3, 0.75, 0.8, 1);
const flick = 120;

/** A drag on one element. It only measures and reports; whoever uses it moves things. */
export class SimpleEvent {
  element: HTMLElement | false;
  options: SimpleEventOptions = {};
  callback: ((event: PointerEvent, info: SimpleEventInfo) => void) | false = false;
  /** Where the content rests; drags go on from there. */
  diffX = 0;
  diffY = 0;
  #gesture: Gesture | undefined;

  constructor(target: HTMLElement | string) {
    this.element = (typeof target === "string" ? document.querySelector<HTMLElement>(target) : target) ?? false;
  }

  horizontal(options: SimpleEventOptions, callback: SimpleEvent["callback"]): void {
    this.on({ type: "middleHorizontal", touchAction: "pan-y pinch-zoom", ...options }, callback);
  }

  on(options: SimpleEventOptions, callback: SimpleEvent["callback"]): void {
    this.options = { drag: true, offset: 16, min: false, max: false, bounce: true, ...options };
    this.callback = callback;
    if (!this.element) return;
    this.element.addEventListener("pointerdown", this.down, { passive: true });
    this.element.addEventListener("pointerup", this.up, { passive: true });
    this.element.addEventListener("pointercancel", this.cancel, { passive: true });
    this.element.addEventListener("touchmove", this.#keepTouch, { passive: false });
    if (this.options.touchAction) this.element.style.touchAction = this.options.touchAction;
  }

  down = ({ pointerId, clientX: x, clientY: y }: PointerEvent): void => {
    if (this.#gesture?.active || !this.element) return;
    const samplesX = new SpeedSamples();
    const samplesY = new SpeedSamples();
    this.#gesture = { pointerId, first: true, active: false, x, y, samplesX, samplesY };
    this.element.addEventListener("pointermove", this.move, { passive: false });
  };

  move = (event: PointerEvent): void => {
    const gesture = this.#gesture;
    if (!gesture || event.pointerId !== gesture.pointerId) return;
    // A mouse may have been released outside the element before its direction was decided.
    if (gesture.first && !event.buttons) this.#release();
    else if (gesture.first) this.#decide(event, gesture);
    else {
      event.preventDefault();
      gesture.samplesX.add(event.clientX, event);
      gesture.samplesY.add(event.clientY, event);
      this.#report(event, { type: "move", ...this.#measure(event, gesture) });
    }
  };

  up = (event: PointerEvent): void => {
    const gesture = this.#gesture;
    if (!gesture || (event.pointerId !== gesture.pointerId && event.pointerType !== "mouse")) return;
    const report = this.#measure(event, gesture);
    this.#release();
    if (!gesture.active) return;
    this.#report(event, { type: "end", ...report, goToX: this.goTo(report, "diffX"), goToY: this.goTo(report, "diffY") });
  };

  /** The system took the pointer away: everything stays where it was before the drag. */
  cancel = (event: PointerEvent): void => {
    const gesture = this.#gesture;
    if (!gesture || event.pointerId !== gesture.pointerId) return;
    this.#release();
    if (!gesture.active) return;
    const { diffX, diffY } = this;
    this.#report(event, { type: "end", diffX, diffY, speedX: 0, speedY: 0, goToX: 0, goToY: 0 });
  };

  goTo(report: Report, axis: "diffX" | "diffY"): SnapDirection {
    const speed = axis === "diffX" ? report.speedX : report.speedY;
    const moved = report[axis] - this[axis];
    if (Math.abs(speed) > flick) return speed < 0 ? 1 : -1;
    if (Math.abs(moved) > (this.options.size ?? 1) / 2) return moved < 0 ? 1 : -1;
    return 0;
  }

  /** How far content goes past its bound when the finger is that far past it. */
  bezier(overshoot: number): number {
    return 100 * resistance(overshoot / 1000);
  }

  diff(offset: number): number {
    const { min = false, max = false, bounce } = this.options;
    if (min !== false && offset < min) return bounce ? min - this.bezier(min - offset) : min;
    if (max !== false && offset > max) return bounce ? max + this.bezier(offset - max) : max;
    return offset;
  }

  speedX(event?: Event): number {
    return this.#gesture?.samplesX.speed(event) ?? 0;
  }

  speedY(event?: Event): number {
    return this.#gesture?.samplesY.speed(event) ?? 0;
  }

  off(): void {
    this.destroy();
  }

  destroy(): void {
    if (!this.element) return;
    this.#release();
    this.element.removeEventListener("pointerdown", this.down);
    this.element.removeEventListener("pointerup", this.up);
    this.element.removeEventListener("pointercancel", this.cancel);
    this.element.removeEventListener("touchmove", this.#keepTouch);
    this.element.style.touchAction = "";
    this.element = false;
  }

  /** The web view would take a quick drag for a fling of its own, and spend the next tap on stopping it. */
  #keepTouch = (event: TouchEvent): void => {
    if (this.#gesture?.active && event.cancelable) event.preventDefault();
  };

  #decide(event: PointerEvent, gesture: Gesture): void {
    const { offset = 16, type = "", drag } = this.options;
    const { clientX: x, clientY: y } = event;
    if (Math.max(Math.abs(x - gesture.x), Math.abs(y - gesture.y)) <= offset) return;
    gesture.first = false;
    gesture.active = degIs(type, returnDeg(gesture.y, gesture.x, y, x));
    if (!gesture.active || !this.element) {
      this.#release();
      return;
    }
    // The way to the decision is not part of the drag.
    Object.assign(gesture, { x, y });
    if (drag) this.element.style.cursor = "grabbing";
    this.element.setPointerCapture(gesture.pointerId);
    this.#report(event, { type: "start" });
  }

  #measure(event: PointerEvent, { x, y }: Gesture): Report {
    return {
      diffX: this.diff(event.clientX - x + this.diffX),
      diffY: this.diff(event.clientY - y + this.diffY),
      speedX: this.speedX(event),
      speedY: this.speedY(event),
    };
  }

  #report(event: PointerEvent, info: SimpleEventInfo): void {
    if (this.callback) this.callback(event, info);
  }

  #release(): void {
    const gesture = this.#gesture;
    this.#gesture = undefined;
    if (!gesture || !this.element) return;
    this.element.removeEventListener("pointermove", this.move);
    if (!gesture.active) return;
    this.element.style.cursor = "";
    if (this.element.hasPointerCapture(gesture.pointerId)) this.element.releasePointerCapture(gesture.pointerId);
  }
}
