import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import "../menus/floatingMenu.css";

export interface TooltipOptions {
  /** At the right of its point instead of above it. */
  toRight?: boolean;
}

/** A small read-out that follows a finger over a chart. Fill it before the first move. */
export class Tooltip {
  #element = document.createElement("div");
  #toRight: boolean;
  #width = 0;
  #isPlaced = false;

  constructor({ toRight = false }: TooltipOptions = {}) {
    this.#toRight = toRight;
    this.#element.className = `floatingMenu floatingMenu--${mirvela.rand()}`;
    document.body.append(this.#element);
  }

  /** To a point of the page, in so many seconds. */
  move(x: number, y: number, seconds = 0.05): void {
    const place = keepInWindow(x, this.#width, this.#toRight, innerWidth);
    const { style } = this.#element;
    if (this.#isPlaced) style.transition = `0.15s opacity, ${place === x ? seconds : 0}s transform`;
    style.opacity = "1";
    style.transform = `translate(${place}px, ${y}px)`;
    this.#isPlaced = true;
  }

  content(html: Markup): void {
    this.#element.innerHTML = `<div class="${this.#toRight ? "right" : "top"}">${html}</div>`;
    const { width, height } = this.#element.firstElementChild!.getBoundingClientRect();
    this.#width = width;
    if (this.#toRight) this.#element.style.marginTop = `${-Math.round(height / 2)}px`;
    else this.#element.style.marginLeft = `${-Math.round(width / 2)}px`;
  }

  destroy(): void {
    this.#element.style.opacity = "0";
    setTimeout(() => this.#element.remove(), 200);
  }
}

/** Moves the point as far as the text needs to stay 8px from either side of the window. */
export function keepInWindow(x: number, width: number, toRight: boolean, windowWidth: number): number {
  const before = toRight ? 0 : Math.round(width / 2);
  if (x - before < 8) return 8 + before;
  return Math.min(x, windowWidth - width - 8 + before);
}
