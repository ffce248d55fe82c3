import { reducedMotion } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { isIos } from "../../platform";
import { actions } from "../actions";
import { inPageOrPanel, setOn } from "./controls";
import "./switches.css";

let animationsEnd: ReturnType<typeof setTimeout> | undefined;

const members = {
  switchClick(element: HTMLElement): void {
    const on = !element.classList.contains("active");
    mirvela.vibration("light");
    setSwitch(element, on);
    const action = element.getAttribute(on ? "on" : "off");
    if (action) mirvela.globalEval(action);
  },

  /** Plays the knob's change of shape where the stylesheet can't: the web view of iOS animates shapes only in the drawing. */
  switchAnime(element: HTMLElement, on = true): void {
    const knob = element.querySelector("path");
    if (!isIos || !knob || reducedMotion()) return;
    const styles = getComputedStyle(knob);
    const shape = (name: string) => styles.getPropertyValue(`--knob-${name}`).replace(/^[^"]*"|"[^"]*$/g, "");
    const steps = on ? ["off", "moving", "moving", "on", "on"] : ["on", "on", "moving", "off", "off"];
    const motion = document.createElementNS("http://www.w3.org/2000/svg", "animate");
    const settings = {
      attributeName: "d",
      values: steps.map(shape).join(";"),
      keyTimes: "0;0.06;0.12;0.36;1",
      calcMode: "spline",
      keySplines: Array(4).fill("0.2 0 0.8 1").join(";"),
      dur: "0.4s",
      begin: "indefinite",
      fill: "freeze",
    };
    for (const [name, value] of Object.entries(settings)) motion.setAttribute(name, value);
    knob.replaceChildren(motion);
    motion.beginElement();
    // The stylesheet moves the knob meanwhile, and both have to let go of it in the same frame.
    void Promise.allSettled(knob.getAnimations().map(({ finished }) => finished)).then(() => motion.remove());
  },

  /** Once the last switch has come to rest, so that showing a panel again doesn't play its switches' animations. */
  switchRemoveAnime(): void {
    clearTimeout(animationsEnd);
    animationsEnd = setTimeout(() => {
      for (const element of document.querySelectorAll(".switch")) element.classList.remove("animeOn", "animeOff");
    }, 1000);
  },
};

/** Turns a switch and what depends on it, without running its action. */
export function setSwitch(element: HTMLElement, on: boolean): void {
  const wasOn = element.classList.contains("active");
  setOn(element, on);
  element.classList.toggle("animeOn", on);
  if (on) element.classList.remove("animeOff");
  else if (wasOn) element.classList.add("animeOff");
  if (on || wasOn) actions.switchAnime(element, on);
  disable(element.getAttribute("onDisableKey"), on);
  disable(element.getAttribute("offDisableKey"), !on);
  actions.switchRemoveAnime();
}

function disable(name: string | null, disabled: boolean): void {
  if (!name) return;
  for (const element of inPageOrPanel(`.${name}`)) element.classList.toggle("disable", disabled);
}

export type Switches = typeof members;
Object.assign(actions, members);
