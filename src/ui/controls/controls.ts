/** What switches, ranges, check boxes and radio buttons have in common. */
import { withdrawObjections } from "../overlays/snackbar";

/** Filters stand in the page and in its side panel, and their controls belong together. */
export const inPageOrPanel = (selector: string): HTMLElement[] => [
  ...document.querySelectorAll<HTMLElement>(`:is(.mainPage, .rightMenu) :is(${selector})`),
];

/** Wherever a control can be in use. */
export const inUse = (selector: string): HTMLElement[] => [
  ...document.querySelectorAll<HTMLElement>(`:is(.mainPage, .leftMenu, .rightMenu, .dialogs) :is(${selector})`),
];

/** Sets what the control shows, what a screen reader says and what a screen reads from its hidden input. */
export function setOn(control: HTMLElement, on: boolean): void {
  control.classList.toggle("active", on);
  control.setAttribute("aria-checked", String(on));
  const input = control.querySelector("input");
  if (input) input.value = on ? "1" : "0";
  withdrawObjections();
}

/** Lights a chip or puts it out, for the eye and for a screen reader; without `on`, the opposite of what it is. */
export function setChip(chip: Element, on?: boolean): boolean {
  const isOn = chip.classList.toggle("active", on);
  chip.ariaPressed = String(isOn);
  return isOn;
}

/** Plays the halo of a tap, from its beginning. */
export function playHalo(control: HTMLElement): void {
  control.classList.remove("activeAnimation");
  void control.offsetWidth;
  control.classList.add("activeAnimation");
}
