/*
 * Gives the focused element the keyboard behaviour of its role: range points go to
 * `actions.rangeKey`, the rest to `press`. Both return whether they used the key, and only then is
 * the browser's default, such as scrolling on Space, prevented.
 */
import { actions } from "../actions";
import { radioGroup } from "./checks";

const disabled = ".disable, .disabled, .disabledItem";

/** Lets the keyboard do what a tap or a drag does. */
document.addEventListener("keydown", (event) => {
  const control = document.activeElement as HTMLElement | null;
  if (!control || event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey) return;
  if (control.closest(disabled)) return;
  const role = control.getAttribute("role");
  if (control.matches(".rangePoint") ? actions.rangeKey(control, event.key) : press(control, role, event.key))
    event.preventDefault();
});

/** What presses a control that the browser doesn't know as one. */
const keys: Record<string, string[]> = {
  switch: [" "],
  checkbox: [" "],
  radio: [" "],
  button: [" ", "Enter"],
  link: ["Enter"],
};

function press(control: HTMLElement, role: string | null, key: string): boolean {
  if (role && keys[role]?.includes(key)) {
    control.click();
    return true;
  }
  const step = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 }[key];
  if (role !== "radio" || !step) return false;
  // Radios that aren't drawn have a width of 0; they and disabled ones are left out so that the
  // arrows step past them.
  const group = radioGroup(control).filter((radio) => radio.offsetWidth && !radio.closest(disabled));
  const next = group[(group.indexOf(control) + step + group.length) % group.length]!;
  next.focus();
  // The click runs the radio's own handler, which moves the selection along with the focus.
  next.click();
  return true;
}
