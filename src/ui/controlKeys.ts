/*
 * Listens for keys on the whole document and hands them to `moveByKey` for a slider or to `press`
 * for other roles; the browser's own reaction is stopped only when one of them reports the key as
 * used.
 */
import { radioGroup } from "./checks";
import { moveByKey } from "./ranges";

/** Lets the keyboard do what a tap or a drag does. */
document.addEventListener("keydown", (event) => {
  const control = event.target as HTMLElement;
  const role = control.getAttribute("role");
  if (event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey || control.closest(".disable, .disabled")) return;
  if (role === "slider" ? moveByKey(control, event.key) : press(control, role, event.key)) event.preventDefault();
});

function press(control: HTMLElement, role: string | null, key: string): boolean {
  if (role !== "switch" && role !== "checkbox" && role !== "radio") return false;
  if (key === " ") {
    control.click();
    return true;
  }
  const step = { ArrowRight: 1, ArrowDown: 1, ArrowLeft: -1, ArrowUp: -1 }[key];
  if (role !== "radio" || !step) return false;
  const group = radioGroup(control);
  // Adding the length avoids a negative index: ArrowLeft on the first of 3 gives (0 - 1 + 3) % 3 =
  // 2, the last.
  const next = group[(group.indexOf(control) + step + group.length) % group.length]!;
  next.focus();
  next.click();
  return true;
}
