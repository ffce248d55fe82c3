import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";
import "./checks.css";
import { inUse, playHalo, setOn } from "./controls";

const members = {
  checkboxClick(element: HTMLElement): void {
    const on = !element.classList.contains("active");
    mirvela.vibration("light");
    setOn(element, on);
    const action = element.getAttribute(on ? "on" : "off");
    if (action) mirvela.globalEval(action);
    playHalo(element);
  },

  /** A row's tap action: ticks the box in it. */
  checkboxClickChildren(row: HTMLElement): void {
    const checkbox = row.querySelector<HTMLElement>(".checkbox");
    if (checkbox && !checkbox.classList.contains("disabled")) actions.checkboxClick(checkbox);
  },

  checkboxEvents(): void {
    mirvela.event(inUse(".checkbox"), "click", tapCheckbox);
  },

  /** Without `haptic` a stored choice is shown: nothing is felt, and no halo. */
  radioClick(element: HTMLElement | null, haptic = true): void {
    if (!element) return;
    if (haptic) mirvela.vibration("light");
    for (const radio of radioGroup(element)) select(radio, false);
    select(element, true);
    if (haptic) playHalo(element);
  },

  radioEvents(): void {
    mirvela.event(inUse(".radio"), "click", tapRadio);
  },
};

const tapRadio = ({ currentTarget }: Event) => actions.radioClick(currentTarget as HTMLElement);

function tapCheckbox(event: Event): void {
  // A row that ticks its own box would take the tick away again.
  event.stopPropagation();
  actions.checkboxClick(event.currentTarget as HTMLElement);
}

const nameOf = (radio: HTMLElement) => radio.querySelector("input")?.name;

/** All radio buttons in use that share this one's name. */
export function radioGroup(element: HTMLElement): HTMLElement[] {
  const name = nameOf(element);
  return inUse(".radio").filter((radio) => nameOf(radio) === name);
}

function select(radio: HTMLElement, on: boolean): void {
  radio.classList.toggle("active", on);
  radio.setAttribute("aria-checked", String(on));
  const input = radio.querySelector("input");
  if (input) input.checked = on;
}

export type Checks = typeof members;
Object.assign(actions, members);
