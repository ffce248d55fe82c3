import { clamp } from "../../app/values/numbers";
import { edgeSpeed } from "./reorderRules";

/** Scrolls the page for as long as a finger that carries something stays near its upper or lower edge. */
export class EdgeScroll {
  #scroller: Element;
  #start: number;
  #end: number;
  #offset: number;
  #speed = 0;
  #frame = 0;
  #onScroll: () => void;

  constructor(scroller: Element, onScroll: () => void) {
    this.#scroller = scroller;
    this.#start = this.#offset = scroller.scrollTop;
    // Measured before anything moves: what is carried over the end would make the content longer.
    this.#end = scroller.scrollHeight - scroller.clientHeight;
    this.#onScroll = onScroll;
  }

  /** How far the content has moved up since the start. */
  get scrolled(): number {
    return this.#offset - this.#start;
  }

  follow(y: number): void {
    this.#speed = edgeSpeed(y, innerHeight);
    if (this.#speed && !this.#frame) this.#request(performance.now());
  }

  stop(): void {
    cancelAnimationFrame(this.#frame);
  }

  #request(before: number): void {
    this.#frame = requestAnimationFrame((now) => {
      this.#frame = 0;
      if (!this.#speed) return;
      this.#offset = clamp(this.#offset + (this.#speed * (now - before)) / 1000, 0, this.#end);
      this.#scroller.scrollTop = this.#offset;
      this.#onScroll();
      this.#request(now);
    });
  }
}
