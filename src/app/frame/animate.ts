import { clamp } from "../values/numbers";

/** The app's standard easing, as a curve and as the stylesheet writes it. */
const standardCurve = [0.4, 0, 0.2, 1] as const;
export const standardEasing = "cubic-bezier(0.4, 0, 0.2, 1)";

export const reducedMotion = (): boolean => matchMedia("(prefers-reduced-motion: reduce)").matches;

/** The timing function of a cubic Bézier with the given control points: progress in time to progress of the motion. */
export function bezier(x1: number, y1: number, x2: number, y2: number): (time: number) => number {
  const at = (a: number, b: number, t: number) => ((1 - 3 * b + 3 * a) * t + (3 * b - 6 * a)) * t * t + 3 * a * t;
  return (time) => {
    if (time <= 0 || time >= 1) return clamp(time, 0, 1);
    let low = 0;
    let high = 1;
    let t = time;
    // Halving finds the parameter to within a hundred thousandth, finer than any pixel that is drawn from it.
    for (let i = 0; i < 17; i++) {
      if (at(x1, x2, t) < time) low = t;
      else high = t;
      t = (low + high) / 2;
    }
    return at(y1, y2, t);
  };
}

const ease = bezier(...standardCurve);
const scrolling = new WeakMap<Element, number>();

/** Scrolls an element to an offset with the standard easing; a later call, or `stopScroll`, takes over from where it is. */
export function animateScroll(element: Element, offset: { top?: number; left?: number }, duration: number): void {
  stopScroll(element);
  if (reducedMotion()) {
    element.scrollTo({ ...offset, behavior: "instant" });
    return;
  }
  const from = { top: element.scrollTop, left: element.scrollLeft };
  const to = { ...from, ...offset };
  const start = performance.now();
  const step = (now: number) => {
    const progress = ease((now - start) / duration);
    element.scrollTo({
      top: from.top + (to.top - from.top) * progress,
      left: from.left + (to.left - from.left) * progress,
      behavior: "instant",
    });
    if (now - start < duration) scrolling.set(element, requestAnimationFrame(step));
    else scrolling.delete(element);
  };
  scrolling.set(element, requestAnimationFrame(step));
}

export function stopScroll(element: Element): void {
  const frame = scrolling.get(element);
  if (frame !== undefined) cancelAnimationFrame(frame);
  scrolling.delete(element);
}
