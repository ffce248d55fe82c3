import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { followPointer } from "../../ui/touch/gesture";
import { stopWaiting } from "../../ui/touch/longTouch";
import { MARGIN, type MapView, mapPan, mapPinch, mapZoomIn, mapZoomOut, transformsOf } from "./mapGeometry";

type Finger = Pick<Touch, "clientX" | "clientY">;

/** Zooms and moves one drawn map, with fingers, the mouse and its wheel. */
export class MapGestures {
  readonly #drawing: HTMLElement;
  readonly #moved: SVGElement;
  readonly #zoomed: SVGElement;
  #view: MapView;
  /** Where the fingers were last. */
  #touches: Finger[] = [];
  /** Measured when a finger comes down, so that no move has to. */
  #box = new DOMRect();

  constructor(drawing: HTMLElement, view: MapView) {
    this.#drawing = drawing;
    this.#moved = drawing.querySelector("svg")!;
    this.#zoomed = drawing.querySelector("g")!;
    this.#view = view;
    mirvela.event(drawing, "touchstart touchend touchcancel", (event) => this.#fingersChanged(event), { passive: true });
    drawing.addEventListener("touchmove", (event) => this.#mapTouchMove(event), { passive: false, capture: true });
    drawing.addEventListener("wheel", (event) => this.#wheel(event), { passive: false });
    drawing.addEventListener("mousedown", (event) => this.#drag(event));
  }

  /** One step, about a point of the drawing or else about the middle. */
  zoom(zoomIn: boolean, x = this.#drawing.clientWidth / 2 - MARGIN, y = this.#drawing.clientHeight / 2 - MARGIN): void {
    this.#show((zoomIn ? mapZoomIn : mapZoomOut)(this.#view, x, y), true);
  }

  get #isZoomed(): boolean {
    return this.#view.scale > this.#view.baseScale;
  }

  #show(view: MapView, animate = false): void {
    this.#view = view;
    const { move, zoom } = transformsOf(view);
    this.#moved.style.transform = move;
    this.#zoomed.style.transform = zoom;
    this.#drawing.classList.toggle("isStepping", animate);
    this.#drawing.classList.toggle("isZoomed", this.#isZoomed);
  }

  #fingersChanged({ touches }: TouchEvent): void {
    this.#touches = this.#own(touches);
    this.#box = this.#drawing.getBoundingClientRect();
  }

  /** Each finger has another country as its target. */
  #own(touches: TouchList): Touch[] {
    return [...touches].filter(({ target }) => this.#drawing.contains(target as Node));
  }

  #mapTouchMove(event: TouchEvent): void {
    const [was, wasSecond] = this.#touches;
    this.#touches = this.#own(event.touches);
    const [first] = this.#touches;
    // A desktop's touch emulation has one finger; the control key holds a second one down beside it.
    if (event.ctrlKey && first) this.#touches[1] ??= wasSecond ?? { clientX: first.clientX - 400, clientY: first.clientY };
    const second = this.#touches[1];
    // The whole world can't be moved, so that finger scrolls the page, which the map may fill.
    if (!first || !was || (!second && !this.#isZoomed)) return;
    if (event.cancelable) event.preventDefault();
    if (second && wasSecond) {
      stopWaiting();
      const x = (first.clientX + second.clientX) / 2 - this.#box.left;
      const y = (first.clientY + second.clientY) / 2 - this.#box.top;
      this.#show(mapPinch(this.#view, x, y, distance(first, second) / distance(was, wasSecond)));
    } else this.#pan(was, first);
  }

  #pan(from: Finger, to: Finger): void {
    if (!actions.longTouch) this.#show(mapPan(this.#view, to.clientX - from.clientX, to.clientY - from.clientY));
  }

  #wheel(event: WheelEvent): void {
    event.preventDefault();
    const { left, top } = this.#drawing.getBoundingClientRect();
    this.zoom(event.deltaY < 0, event.clientX - left, event.clientY - top);
  }

  #drag(press: MouseEvent): void {
    let last = press;
    const letGo = () => this.#drawing.style.removeProperty("cursor");
    followPointer(press, {
      move: (event) => {
        this.#drawing.style.cursor = "grabbing";
        this.#pan(last, event as MouseEvent);
        last = event as MouseEvent;
      },
      end: letGo,
      cancel: letGo,
    });
  }
}

const distance = (one: Finger, other: Finger): number => Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);
