/*
 * Lets a held finger or mouse button read out the parts of a drawing. A press creates a
 * ChartTouchMenu for that drawing; pick gets the pointer's positions and remove ends the session.
 * Between picks the object keeps the marked element and a single tooltip, which is moved and
 * refilled instead of being built anew.
 */
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import { Tooltip } from "../../ui/overlays/tooltip";
import type { Pointer } from "../../ui/touch/gesture";
import "./charts.css";

/** A long touch on these drawings shows the text of the column, day or country under the finger. */
export function bindTouchMenu(drawings: Iterable<Element>): void {
  mirvela.event(drawings, "touchstart mousedown", pressed, { passive: true });
}

function pressed(press: Pointer): void {
  const drawing = press.currentTarget as HTMLElement;
  const menu = new ChartTouchMenu(drawing);
  actions.longTouchStart(drawing, press, {
    delay: 300,
    start: () => drawing.classList.add("touch"),
    move: (event) => menu.pick(mirvela.clientX(event), mirvela.clientY(event)),
    end() {
      menu.remove();
      // A mouse highlights by itself what it is over.
      if (press.type === "mousedown") drawing.classList.remove("touch");
    },
  });
}

class ChartTouchMenu {
  readonly #drawing: Element;
  readonly #toRight: boolean;
  #tooltip?: Tooltip;
  #current?: Element;
  #isFirstPick = true;

  constructor(drawing: Element) {
    this.#drawing = drawing;
    this.#toRight = drawing.matches(".graphColumn--row");
  }

  pick(x: number, y: number): void {
    const touched = document.elementFromPoint(x, y);
    // A finger that strays from the drawing keeps the last text.
    if (!touched || !this.#drawing.contains(touched)) return;
    const picked = touched.closest("[data-text]");
    // A column's group also holds its transparent hit area, so the tooltip is placed by the first
    // graphShape: the rearmost, hence longest, bar that isn't disabled.
    const shape = picked?.matches("g") ? picked.querySelector(".graphShape") : picked;
    const text = picked?.getAttribute("data-text") as Markup | undefined;
    // An empty data-text counts as no text, so the previous tooltip goes away.
    if (!picked || !shape || !text) this.remove();
    else {
      if (picked !== this.#current) this.#show(picked, text, shape);
      // A country is too large to stand above.
      if (picked.matches("path")) this.#tooltip!.move(x + scrollX, y + scrollY - 64, 0);
    }
    // Set even when no text was found, so a part reached later by sliding vibrates.
    this.#isFirstPick = false;
  }

  remove(): void {
    this.#current?.classList.remove("hover");
    this.#tooltip?.destroy();
    this.#current = undefined;
    this.#tooltip = undefined;
  }

  #show(picked: Element, text: Markup, shape: Element): void {
    const { left, top, right, width, height } = shape.getBoundingClientRect();
    this.#current?.classList.remove("hover");
    picked.classList.add("hover");
    this.#current = picked;
    this.#tooltip ??= new Tooltip({ toRight: this.#toRight });
    this.#tooltip.content(text);
    // A shape 20 wide at 40, 100 gives 50, 84 in the window; the scroll offsets then turn that
    // into page coordinates.
    const [x, y] = this.#toRight ? [right + 16, top + height / 2] : [left + width / 2, top - 16];
    if (!picked.matches("path")) this.#tooltip.move(Math.round(x + scrollX), Math.round(y + scrollY));
    if (!this.#isFirstPick) mirvela.vibration("selection");
  }
}
