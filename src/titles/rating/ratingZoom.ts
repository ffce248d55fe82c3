/*
 * Enlarges the touched rating bar over its background and puts it back. The bar comes from
 * `fichasJs.ratingThis`, and the class `ratingContentZoom` marks it as enlarged, which stops a
 * second start and lets the end find it. Until then a resize places the bar anew, or ends the zoom
 * if the bar has left the document.
 */
import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";
import { enlargedBar } from "./ratingRules";

const members = {
  /** Enlarges the touched bar in the middle of the screen. */
  ratingZoomOn(): void {
    const bar = fichasJs.ratingThis;
    const ground = groundOf(bar);
    if (!bar || !ground || bar.matches(".ratingContentZoom")) return;
    ground.classList.add("active");
    bar.classList.add("ratingContentZoom");
    placeInMiddle(bar, true);
    mirvela.statusBar("black");
    addEventListener("resize", fichasJs.ratingResize);
  },

  /** Also for a bar that was left enlarged when another page came over it. */
  ratingZoomOff(): void {
    removeEventListener("resize", fichasJs.ratingResize);
    for (const bar of document.querySelectorAll<HTMLElement>(".ratingContentZoom")) {
      mirvela.statusBar("default");
      groundOf(bar)?.classList.remove("active");
      bar.classList.remove("ratingContentZoom");
      bar.style.removeProperty("transform");
      bar.style.removeProperty("transition");
    }
  },

  ratingResize(): void {
    if (fichasJs.ratingThis?.isConnected) placeInMiddle(fichasJs.ratingThis, false);
    else fichasJs.ratingZoomOff();
  },
};

export type RatingZoom = typeof members;
Object.assign(fichasJs, members);

function groundOf(bar: Element | null): Element | null {
  const before = bar?.previousElementSibling;
  return before?.matches(".ratingContentZoomBackground") ? before : null;
}

function placeInMiddle(bar: HTMLElement, animate: boolean): void {
  // An enlargement still in force would shift the measured corner, so the bar goes back to its own
  // place first, without a transition.
  bar.style.transition = "none";
  bar.style.transform = "none";
  // With no safe areas, a window 520 wide gives a length of 520 - 220 = 300 and so a scale of 2.5.
  const { x, y, scale } = enlargedBar(bar.getBoundingClientRect(), { width: innerWidth, height: innerHeight }, mirvela.safeArea);
  if (animate) bar.style.transition = "";
  bar.style.transform = `translate(${x}px, ${y}px) scale(${scale})`;
}
