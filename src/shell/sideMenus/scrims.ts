import type { Action } from "../../app/actions/action";
import { setTap } from "../../app/actions/dispatch";
import { mirvela } from "../../app/mirvela";
import { noteOverlayChange } from "../../ui/touch/secondTap";
import "./scrims.css";

const members = {
  /** What a tap beside the open side menu does. A dialog above the menu covers it too, and then leaves it the scrim again. */
  sideMenuTap: false as Action | false,

  /** The scrim under dialogs, sheets and side menus; `tapAction` runs when it is tapped. */
  darkenApp(on: boolean, tapAction: Action | false = false, transparent = false, zIndex?: number): void {
    if (!on && mirvela.sideMenuTap) {
      mirvela.darkenApp(true, mirvela.sideMenuTap, false, 10);
      return;
    }
    const scrim = findScrim(".darkenApp");
    if (tapAction || on) setTap(scrim, tapAction);
    showScrim(scrim, on, transparent, zIndex ?? (mirvela.sideMenuTap ? 20 : 10));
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
  if (scrim.classList.contains("active") !== on) noteOverlayChange();
  scrim.classList.toggle("active", on);
  // What a drag has left behind; the fade goes on from there.
  scrim.style.opacity = "";
  scrim.style.transition = "";
}

export type Scrims = typeof members;
Object.assign(mirvela, members);
