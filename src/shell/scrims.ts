import type { Action } from "../app/action";
import { setTap } from "../app/dispatch";
import { mirvela } from "../app/mirvela";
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

let lastTap = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0 };
/** Since the last tap something has come over the page, or gone from it. */
let hasChanged = false;

/** The second tap of a quick pair isn't meant for what the first one has brought under the finger. */
function dropSecondTap(event: MouseEvent): void {
  // Neither the keyboard nor a script taps.
  if (!event.isTrusted || !event.detail) return;
  const { timeStamp: time, clientX: x, clientY: y } = event;
  if (hasChanged && time - lastTap.time < 400 && Math.hypot(x - lastTap.x, y - lastTap.y) < 40) {
    event.preventDefault();
    event.stopPropagation();
    return;
  }
  lastTap = { time, x, y };
  hasChanged = false;
}

addEventListener("click", dropSecondTap, true);

function showScrim(scrim: HTMLElement, on: boolean, transparent: boolean, zIndex: number): void {
  if (on) {
    scrim.classList.toggle("transparent", transparent);
    scrim.style.zIndex = String(zIndex);
  }
  hasChanged ||= scrim.classList.contains("active") !== on;
  scrim.classList.toggle("active", on);
  // What a drag has left behind; the fade goes on from there.
  scrim.style.opacity = "";
  scrim.style.transition = "";
}

export type Scrims = typeof members;
Object.assign(mirvela, members);
