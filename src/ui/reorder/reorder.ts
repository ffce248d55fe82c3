import { mirvela } from "../../app/mirvela";
import { dropTap, followPointer, type Pointer } from "../touch/gesture";
import { EdgeScroll } from "./edgeScroll";
import { centerOf, type Point, type Slot } from "./reorderRules";
import "./reorder.css";

/** What lists and grids do in their own ways. */
export interface ReorderKind {
  container: string;
  item: string;
  handle: string;
  /** Tiles move both ways and scroll the page at its edges; rows only move up and down. */
  isGrid: boolean;
  /** The slot that an element takes when it is let go with its centre there. */
  target(slots: Slot[], lifted: number, center: Point): number;
  /** How far every element is then from where it stood. */
  shifts(slots: Slot[], lifted: number, target: number): Point[];
  /** Binds the handles again after a change of the order, for the screen may have drawn new ones. */
  bind(): void;
}

/** Binds the handles of the current page. Binding a handle again changes nothing. */
export function bindHandles({ container, handle }: ReorderKind, press: (event: Pointer) => void): void {
  const handles = document.querySelectorAll(`.mainPage ${container} ${handle}`);
  mirvela.event(handles, "touchstart mousedown", press, { passive: false });
  mirvela.event(handles, "contextmenu dragstart", prevent);
}

const prevent = (event: Event) => event.preventDefault();

/** Drops what is still being carried. */
let dropCarried: (() => void) | undefined;

/** A handle that is held for a moment lifts its element; a finger that moves before scrolls the page as usual. */
export function pressHandle(start: Pointer, kind: ReorderKind): void {
  if ("button" in start && start.button !== 0) return;
  dropCarried?.();
  const handle = start.currentTarget as HTMLElement;
  const startX = mirvela.clientX(start);
  const startY = mirvela.clientY(start);
  let lifted: LiftedItem | undefined;

  const timer = setTimeout(() => {
    if (mirvela.leftRightMenuPrioritized()) return;
    takeOver();
    lifted = new LiftedItem(handle.closest<HTMLElement>(kind.item) ?? handle, kind);
  }, 300);
  const close = (isDropped: boolean) => {
    clearTimeout(timer);
    lifted?.letGo(isDropped);
    lifted = undefined;
    if (dropCarried === drop) dropCarried = undefined;
  };
  const drop = () => close(true);
  dropCarried = drop;

  const takeOver = followPointer(start, {
    move(event) {
      const x = mirvela.clientX(event);
      const y = mirvela.clientY(event);
      if (!lifted) {
        if (Math.max(Math.abs(x - startX), Math.abs(y - startY)) > 10) clearTimeout(timer);
        return;
      }
      event.preventDefault();
      lifted.follow({ x, y });
    },
    end(event) {
      // A slow tap is still a tap.
      if (lifted?.hasMoved) dropTap(event);
      drop();
    },
    cancel: () => close(false),
  });
}

class LiftedItem {
  #kind: ReorderKind;
  #container: HTMLElement;
  #item: HTMLElement;
  #items: HTMLElement[];
  #slots: Slot[];
  #index: number;
  #target: number;
  #edges: EdgeScroll | undefined;
  #finger: Point | undefined;
  /** Where the finger was at the first move. */
  #reference: Point | undefined;

  constructor(item: HTMLElement, kind: ReorderKind) {
    this.#kind = kind;
    this.#item = item;
    this.#container = item.closest<HTMLElement>(kind.container)!;
    this.#items = [...this.#container.querySelectorAll<HTMLElement>(kind.item)];
    this.#slots = this.#items.map((each) => each.getBoundingClientRect());
    this.#index = this.#target = this.#items.indexOf(item);
    const scroller = item.closest(".scrollY");
    if (kind.isGrid && scroller) this.#edges = new EdgeScroll(scroller, () => this.#move());
    item.classList.add("current", "elevation4");
    mirvela.mirvelaScrollDisable = true;
    mirvela.vibration("longTouch");
  }

  get hasMoved(): boolean {
    return this.#finger !== undefined;
  }

  follow(finger: Point): void {
    this.#finger = finger;
    this.#reference ??= finger;
    this.#edges?.follow(finger.y);
    this.#move();
  }

  #move(): void {
    const x = this.#kind.isGrid ? this.#finger!.x - this.#reference!.x : 0;
    const y = this.#finger!.y - this.#reference!.y + (this.#edges?.scrolled ?? 0);
    shift(this.#item, { x, y });
    const center = centerOf(this.#slots[this.#index]!);
    const target = this.#kind.target(this.#slots, this.#index, { x: center.x + x, y: center.y + y });
    if (target === this.#target) return;
    this.#target = target;
    const shifts = this.#kind.shifts(this.#slots, this.#index, target);
    this.#items.forEach((each, i) => {
      if (i !== this.#index) shift(each, shifts[i]!);
    });
  }

  /** The document takes the new order at once, for the page may be left before all have glided there. */
  letGo(isDropped: boolean): void {
    this.#edges?.stop();
    mirvela.mirvelaScrollDisable = false;
    this.#item.classList.remove("current", "elevation4");
    this.#item.classList.add("listRemoveTransition");
    setTimeout(() => this.#item.classList.remove("listRemoveTransition"), 300);
    if (isDropped && this.#target !== this.#index) this.#reorder();
    for (const { style } of this.#items) style.transform = "";
    // A screen that was left meanwhile would read its order from the page that is there now.
    if (isDropped && this.#container.closest(".mainPage")) this.#runActions();
  }

  /** Leaves every element where it is seen. */
  #reorder(): void {
    const places = () => this.#items.map((each) => each.getBoundingClientRect());
    const seen = places();
    for (const { style } of this.#items) {
      style.transitionDuration = "0s, 0.3s, 0.3s";
      style.transform = "";
    }
    // The others move around it: it would lose its shadow at a stroke.
    if (this.#target < this.#index) this.#item.after(...this.#items.slice(this.#target, this.#index));
    else this.#item.before(...this.#items.slice(this.#index + 1, this.#target + 1));
    places().forEach(({ left, top }, i) => {
      shift(this.#items[i]!, { x: seen[i]!.left - left, y: seen[i]!.top - top });
    });
    void this.#container.offsetHeight;
    for (const { style } of this.#items) style.transitionDuration = "";
  }

  #runActions(): void {
    const onsort = this.#container.getAttribute("onsort");
    const change = this.#item.getAttribute("change");
    if (this.#target !== this.#index) {
      if (onsort) mirvela.globalEval(onsort);
      this.#kind.bind();
    }
    if (change) mirvela.globalEval(change);
  }
}

function shift({ style }: HTMLElement, { x, y }: Point): void {
  style.transform = x || y ? `translate(${x}px, ${y}px)` : "";
}
