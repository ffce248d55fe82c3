import { dom } from "../../app/frame/dom";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import "./floatingMenu.css";

export interface FloatingMenuOptions {
  width: number;
  height: number;
  left: number;
  top: number;
  /** Moves and refills the box that is shown instead of drawing a new one. */
  remplaceCurrent?: boolean;
  aboveDialog?: boolean;
}

const margin = 16;

const members = {
  /** Counts how often a box was hidden; a shown one carries the number in a class. */
  floatingMenuIndex: 0,

  floatingMenu(html: Markup, options: FloatingMenuOptions): void {
    const { width, height, remplaceCurrent, aboveDialog } = options;
    const { left, right, bottom } = { ...{ left: 0, right: 0, bottom: 0 }, ...mirvela.safeArea };
    const place = {
      left: keepBetween(options.left, margin + left, innerWidth - margin - right - width),
      top: keepBetween(options.top, margin + (mirvela.statusBarHeight || 0), innerHeight - margin - bottom - height),
    };
    const host = document.querySelector(".id--floatingMenu")!;
    const current = host.querySelectorAll<HTMLElement>(".floatingMenuOld");
    if (remplaceCurrent && current.length) {
      dom(current)
        .css({ width: `${width}px`, transform: `translate(${place.left}px, ${place.top}px)` })
        .children()
        .css({ width: `${width}px` })
        .html(html);
    } else {
      const values = { html, width, ...place, index: actions.floatingMenuIndex };
      host.innerHTML = mirvela.component("floating_menu", values, false);
    }
    if (aboveDialog) dom(host.children).css({ zIndex: 122 });
  },

  hideFloatingMenu(): void {
    const boxes = dom(document.querySelectorAll(".id--floatingMenu > *")).removeClass("show").addClass("hide");
    setTimeout(() => boxes.remove(), 150);
    actions.floatingMenuIndex++;
  },
};

/** Where both ends can't be kept, the lower one wins. */
const keepBetween = (value: number, least: number, most: number): number => Math.max(Math.min(value, most), least);

export type FloatingMenu = typeof members;
Object.assign(actions, members);
