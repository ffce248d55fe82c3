import type { Action } from "../app/action";
import { setTap } from "../app/dispatch";
import { mirvela } from "../app/mirvela";
import "./scrims.css";

const members = {
  /** The scrim under dialogs, sheets and side menus; `tapAction` runs when it is tapped. */
  darkenApp(on: boolean, tapAction: Action | false = false, transparent = false, zIndex = 10): void {
    const scrim = findScrim(".darkenApp");
    if (tapAction || on) setTap(scrim, tapAction);
    showScrim(scrim, on, transparent, zIndex);
  },

  /** The scrim under dropdown and select menus. */
  darkenAppAboveAll(on: boolean, tapAction: Action | false = false, transparent = false, zIndex = 100): void {
    const scrim = findScrim(".darkenAppAboveAll");
    if (tapAction) setTap(scrim, tapAction);
    showScrim(scrim, on, transparent, zIndex);
  },

  /** Sets the first scrim's opacity while a finger drags a menu. */
  darkenAppPercent(fraction: number): void {
    const scrim = findScrim(".darkenApp");
    scrim.classList.toggle("active", fraction > 0);
    scrim.style.opacity = String(fraction);
    scrim.style.transition = "none";
  },
};

const findScrim = (selector: string) => document.querySelector<HTMLElement>(selector)!;

function showScrim(scrim: HTMLElement, on: boolean, transparent: boolean, zIndex: number): void {
  if (on) {
    scrim.classList.toggle("transparent", transparent);
    scrim.style.zIndex = String(zIndex);
  }
  scrim.classList.toggle("active", on);
  // What a drag has left behind; the fade goes on from there.
  scrim.style.opacity = "";
  scrim.style.transition = "";
}

export type Scrims = typeof members;
Object.assign(mirvela, members);
