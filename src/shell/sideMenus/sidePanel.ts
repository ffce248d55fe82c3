import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { whenIdle } from "../../app/start/whenIdle";
import type { PageIndex } from "../../app/types";
import { clamp } from "../../app/values/numbers";
import { focusOverlay, leaveOverlay } from "../../ui/overlays/overlayFocus";
import type { Side } from "./sideSwipeRules";
import "./sidePanel.css";

/** What an open panel leaves free of the page. */
const freeWidth = 56;
/** A closed panel stands this far beyond the screen's edge, so that its shadow is out too. */
const beyondEdge = 32;

/** A panel that slides in over the pages from one side of the screen. */
export class SidePanel {
  isOpen = false;
  /** It follows a finger; opening or closing it takes it out of the finger's hold. */
  isHeld = false;
  #width = 0;
  /** Every page has its own content in the right panel, which must not begin where that of another was left. */
  #shownFor: PageIndex | undefined;
  #hiding: ReturnType<typeof setTimeout> | undefined;

  constructor(
    readonly side: Side,
    readonly maxWidth: number,
  ) {}

  get #panel(): HTMLElement {
    return document.querySelector<HTMLElement>(`.${this.side}Menu`)!;
  }

  /** The panel, and the strip that covers the status bar with it. */
  get #parts(): HTMLElement[] {
    return [this.#panel, document.querySelector<HTMLElement>(`.${this.side}Menu--statusBar`)!];
  }

  /** What scrolls in it. */
  get content(): HTMLElement {
    return this.#panel.firstElementChild as HTMLElement;
  }

  fitWindow(): void {
    this.#width = Math.min(this.maxWidth, mirvela.window.width - freeWidth);
    for (const { style } of this.#parts) style.setProperty("--width", `${this.#width}px`);
  }

  /** Lays the content out while nothing else is to do, which would else hold up the first finger that draws the panel in. */
  async layOutAhead(): Promise<void> {
    await whenIdle();
    if (this.#panel.matches(".inSight")) return;
    this.#panel.classList.add("inSight");
    void this.content.offsetHeight;
    this.#panel.classList.remove("inSight");
  }

  /** Slides the panel in, from wherever a finger has left it. A tap beside it runs the action. */
  open(tapAction: Action): void {
    this.#show();
    this.#letGo();
    this.#mark(true);
    mirvela.darkenApp(true, tapAction, false, 10);
    mirvela.sideMenuTap = tapAction;
    mirvela.statusBar("black");
    mirvela.disableReloading = true;
    this.#panel.tabIndex = -1;
    if (!this.isOpen) {
      // A field keeps the focus from menus, and with it the phone's keyboard, which would cover half of the panel.
      const focused = document.activeElement;
      if (focused instanceof HTMLElement && focused.matches("input, textarea")) focused.blur();
      focusOverlay(this.#panel);
    }
    this.isOpen = true;
  }

  close(): void {
    if (!this.isOpen && !this.isHeld) return;
    this.#letGo();
    this.#mark(false);
    this.#hiding = setTimeout(() => this.#panel.classList.remove("inSight"), 150);
    mirvela.sideMenuTap = false;
    mirvela.darkenApp(false);
    mirvela.statusBar("default");
    mirvela.disableReloading = false;
    if (this.isOpen) leaveOverlay(this.#panel);
    this.isOpen = false;
  }

  /** Makes the panel ready to follow a finger. */
  hold(): void {
    this.#show();
    this.isHeld = true;
    for (const { classList } of this.#parts) classList.add("held");
  }

  /** Moves a held panel by so much from where it stood; answers how much of it is in, from 0 to 1. */
  drag(moved: number): number {
    if (!this.isHeld) return 0;
    const way = this.#width + beyondEdge + (mirvela.safeArea[this.side] || 0);
    const shown = clamp(moved + (this.isOpen ? way : beyondEdge), 0, way);
    const outwards = mirvela.roundDPR(way - shown) * (this.side === "left" ? -1 : 1);
    for (const { style } of this.#parts) style.transform = `translateX(${outwards}px)`;
    mirvela.darkenAppPercent(shown / way);
    return shown / way;
  }

  #show(): void {
    clearTimeout(this.#hiding);
    this.#panel.classList.add("inSight");
    if (this.side === "left" || this.#shownFor === mirvela.currentPageData.index) return;
    this.#shownFor = mirvela.currentPageData.index;
    this.content.scrollTop = 0;
  }

  #letGo(): void {
    this.isHeld = false;
    for (const { classList, style } of this.#parts) {
      classList.remove("held");
      style.transform = "";
    }
  }

  #mark(open: boolean): void {
    for (const { classList } of this.#parts) classList.toggle("active", open);
    this.#panel.classList.toggle("elevation-1", open);
    this.#panel.classList.toggle("elevation-0", !open);
  }
}
