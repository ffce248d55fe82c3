import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";

const cameFrom = new WeakMap<Element, HTMLElement>();

/**
 * Takes the keyboard into an overlay that has just opened. Menus and sheets leave it where it is while somebody writes, or
 * the phone would put its keyboard away.
 */
export function focusOverlay(overlay: HTMLElement): void {
  document.addEventListener("keydown", useOverlayByKeyboard);
  const before = document.activeElement;
  if (before?.matches("input, textarea") && !overlay.matches(".dialog")) return;
  if (before instanceof HTMLElement && before !== document.body) cameFrom.set(overlay, before);
  overlay.focus({ preventScroll: true });
}

/** Gives the keyboard back to where it was, unless it has moved on by itself. */
export function leaveOverlay(overlay: HTMLElement): void {
  const focused = document.activeElement as HTMLElement | null;
  if (overlay.contains(focused)) {
    focused!.blur();
    cameFrom.get(overlay)?.focus({ preventScroll: true });
  }
  cameFrom.delete(overlay);
}

const shownOverlays = [
  ".dropdownMenu:not(.hide)",
  ".dialog:not(.hide)",
  ".actionSheet:not(.hide, .actionSheetStandar)",
  ":is(.leftMenu, .rightMenu).active",
];
const controls = "button, input:not([type=hidden]), textarea, a, [tabindex='0']";

function useOverlayByKeyboard(event: KeyboardEvent): void {
  const overlay = shownOverlays.map((selector) => document.querySelector<HTMLElement>(selector)).find(Boolean);
  if (!overlay || event.defaultPrevented) return;
  const step = focusStep(event, overlay);
  if (event.key === "Escape") dismiss(overlay);
  else if (step) moveFocus(overlay, step);
  else return;
  event.preventDefault();
}

/** Arrows walk through the rows of menus and sheets; in a dialog or a filter panel they belong to its fields. */
function focusStep(event: KeyboardEvent, overlay: HTMLElement): number {
  if (event.key === "Tab") return event.shiftKey ? -1 : 1;
  if (overlay.matches(".dialog, .rightMenu")) return 0;
  return { ArrowDown: 1, ArrowUp: -1 }[event.key] ?? 0;
}

/** Like the back button; a menu goes as after a tap outside it. */
function dismiss(overlay: HTMLElement): void {
  if (overlay.matches(".dropdownMenu")) dismissMenu();
  else mirvela.goBack();
}

/** What a tap outside the open menu does. */
export function dismissMenu(): void {
  const scrim = document.querySelector<HTMLElement>(".darkenAppAboveAll.active");
  if (scrim) scrim.click();
  else actions.hideDropdownMenu();
}

/** To the next control of the overlay that can be used, around its ends. */
function moveFocus(overlay: HTMLElement, step: number): void {
  const usable = [...overlay.querySelectorAll<HTMLElement>(controls)].filter(
    (element) => !element.closest(".disable, :disabled") && element.offsetWidth > 0,
  );
  const current = usable.indexOf(document.activeElement as HTMLElement);
  const next = current < 0 && step < 0 ? usable.length - 1 : (current + step + usable.length) % usable.length;
  usable[next]?.focus();
}
