/*
 * Moves scrollable elements by writing their scroll positions in answer to touch events on the
 * window. A touch gathers the marked elements under it; the first move picks one of them through
 * scrolledArea, or settles that nothing is scrolled here. Later moves shift that element with the
 * finger, and a quick release hands it to fling, which animation frames play out. One field holds
 * the state of the drag and of the momentum after it, so a new one-finger touch ends both. An
 * instance listens from its construction until stop.
 */
import { mirvela } from "../../app/mirvela";
import { clamp } from "../../app/values/numbers";
import { degIs, returnDeg } from "../../ui/touch/angles";
import { SpeedSamples } from "../../ui/touch/gesture";
import { fling, type ScrollArea, scrolledArea } from "./touchScrollRules";

interface TouchedArea extends ScrollArea {
  element: Element;
}

interface Scroll {
  area: TouchedArea;
  /** Where the finger and the content were when they began to go together. */
  finger: number;
  start: number;
  samples: SpeedSamples;
}

/** Scrolls the app's marked areas by hand: follows one finger at a time, and lets the content run on after a quick release. */
export class TouchScrolling {
  readonly #listening = new AbortController();
  #touched: Element[] = [];
  #startX = 0;
  #startY = 0;
  /** The first move decides for the whole touch; "other" leaves it to somebody else, "none" holds the page still. */
  #scroll: Scroll | "undecided" | "other" | "none" = "none";
  #frame = 0;

  constructor() {
    // Without passive: false the browser would ignore preventDefault in #move and could scroll
    // natively as well.
    const options = { signal: this.#listening.signal, capture: true, passive: false };
    addEventListener("touchstart", (event) => this.#touch(event), options);
    addEventListener("touchmove", (event) => this.#move(event), options);
    addEventListener("touchend", (event) => this.#release(event), options);
    addEventListener("touchcancel", () => this.stopScroll(), options);
  }

  stop(): void {
    this.#listening.abort();
    this.stopScroll();
  }

  stopScroll(): void {
    cancelAnimationFrame(this.#frame);
    this.#scroll = "none";
  }

  /** Something was inserted above what the finger, or the momentum, moves. */
  contentGrew(element: Element, height: number): void {
    if (typeof this.#scroll === "string" || this.#scroll.area.element !== element) return;
    if (!this.#scroll.area.isVertical || mirvela.mirvelaScrollDisable) return;
    this.#scroll.area.end = element.scrollHeight - element.clientHeight;
    // Shifts the origin of the drag or the momentum: with start at 200 and 300 px inserted above,
    // the next write lands 300 further down, on the same content.
    this.#scroll.start += height;
  }

  #touch(event: TouchEvent): void {
    if (event.touches.length > 1) return;
    this.stopScroll();
    const elements = event.composedPath().filter((target) => target instanceof Element);
    this.#touched = elements.filter((element) => element.matches(".scrollX, .scrollY, .scrollAnotherX"));
    this.#startX = mirvela.clientX(event);
    this.#startY = mirvela.clientY(event);
    if (this.#touched.length) this.#scroll = "undecided";
  }

  #move(event: TouchEvent): void {
    if (this.#scroll === "undecided") this.#scroll = this.#decide(mirvela.clientX(event), mirvela.clientY(event));
    if (this.#scroll === "other" || mirvela.leftRightMenuPrioritized()) return;
    event.preventDefault();
    if (this.#scroll === "none" || mirvela.mirvelaScrollDisable) return;
    const { area, finger, start, samples } = this.#scroll;
    const now = area.isVertical ? mirvela.clientY(event) : mirvela.clientX(event);
    // The content goes against the finger: with start 200, a finger that began at 500 and is now
    // at 460 gives 240.
    const wanted = start + finger - now;
    const position = clamp(wanted, 0, area.end);
    setPosition(area, position);
    // At either end the content waits for the finger to turn back, and goes with it at once.
    if (position !== wanted) Object.assign(this.#scroll, { finger: now, start: position });
    // Negated, so that a positive speed runs towards greater positions, as fling and the end check
    // in #release expect.
    samples.add(-now, event);
  }

  #decide(x: number, y: number): Scroll | "other" | "none" {
    const isVertical = degIs("vertical", returnDeg(this.#startY, this.#startX, y, x));
    const forward = isVertical ? y < this.#startY : x < this.#startX;
    // Measured at the first move, not at touchstart; later moves clamp to this end unless
    // contentGrew renews it.
    const area = scrolledArea(this.#touched.map(measure), isVertical, forward);
    if (!area || (area.notSideways && !area.isVertical)) return "other";
    const isReloadable = mirvela.currentPageData.config.reloadable === true && area.element.closest(".mainPage");
    // A downward move at the top of a reloadable page belongs to the pull to reload, so the
    // content neither moves nor gets momentum.
    const isPull = isVertical && !forward && area.position <= 0 && isReloadable;
    if (isPull) return "none";
    return { area, finger: area.isVertical ? y : x, start: area.position, samples: new SpeedSamples() };
  }

  #release(event: TouchEvent): void {
    const scroll = this.#scroll;
    if (typeof scroll === "string") return;
    const speed = scroll.samples.speed(event);
    if (Math.abs(speed) <= 120) return;
    const { area } = scroll;
    const since = performance.now();
    // From here on start is the origin of the momentum; step reads it anew in each frame, so
    // contentGrew can still shift it.
    scroll.start = positionOf(area);
    const step = () => {
      const { distance, isOver } = fling(speed, (performance.now() - since) / 1000);
      const position = Math.max(scroll.start + distance, 0);
      setPosition(area, position);
      // The browser clamps a write beyond the end, so a value read back 5 px or more off means
      // that the content can go no further; smaller differences don't stop the run.
      const isAtEnd = Math.abs(positionOf(area) - position) >= 5 || (speed < 0 && position === 0);
      if (!isOver && !isAtEnd) this.#frame = requestAnimationFrame(step);
    };
    step();
  }
}

const positionOf = ({ element, isVertical }: TouchedArea): number => (isVertical ? element.scrollTop : element.scrollLeft);

function setPosition({ element, isVertical }: TouchedArea, position: number): void {
  element[isVertical ? "scrollTop" : "scrollLeft"] = position;
}

function measure(element: Element): TouchedArea {
  const { classList, scrollTop, scrollLeft, scrollHeight, scrollWidth, clientHeight, clientWidth } = element;
  const notSideways = classList.contains("scrollAnotherX");
  // Tested first, so scrollX wins over the other two classes and the element takes sideways moves.
  if (classList.contains("scrollX")) {
    return { element, isVertical: false, position: scrollLeft, end: scrollWidth - clientWidth, notSideways: false };
  }
  if (classList.contains("scrollY")) {
    return { element, isVertical: true, position: scrollTop, end: scrollHeight - clientHeight, notSideways };
  }
  // Ready to go either way, so that its own handler gets the touch.
  return { element, isVertical: false, position: 1, end: 2, notSideways };
}
