import { mirvela } from "../../app/mirvela";
import { actions } from "../actions";

const cameFrom = new WeakMap<Element, () => void>();

/**
 * Remembers who has the focus: what it answers gives it back. Some web views would then draw a ring, also for somebody who only
 * touches the screen; there is one only where there was one before.
 */
export function rememberFocus(): (() => void) | undefined {
  const element = document.activeElement;
  if (!(element instanceof HTMLElement) || element === document.body) return undefined;
  const hadRing = element.matches(":focus-visible");
  return () => {
    element.focus({ preventScroll: true });
    if (hadRing || !element.matches(":focus-visible")) return;
    element.style.outline = "none";
    element.addEventListener("blur", () => element.style.removeProperty("outline"), { once: true });
  };
}

/**
 * Takes the keyboard into an overlay that has just opened. Menus and sheets leave it where it is while somebody writes, or
 * the phone would put its keyboard away.
 */
export function focusOverlay(overlay: HTMLElement): void {
  document.addEventListener("keydown", useOverlayByKeyboard);
  const before = document.activeElement;
  if (before?.matches("input, textarea") && !overlay.matches(".dialog")) return;
  const giveBack = rememberFocus();
  if (giveBack) cameFrom.set(overlay, giveBack);
  overlay.focus({ preventScroll: true });
}

/** Gives the keyboard back to where it was, unless it has moved on by itself. */
export function leaveOverlay(overlay: HTMLElement): void {
  const focused = document.activeElement as HTMLElement | null;
  if (overlay.contains(focused)) {
    focused!.blur();
    cameFrom.get(overlay)?.();
  }
  cameFrom.delete(overlay);
}

const shownOverlays = [
  ".dropdownMenu:not(.hide)",
  ".dialog:not(.hide)",
  ".actionSheet:not(.hide, .actionSheetStandar)",
  ".floatTabPreview:not(.hide)",
  ":is(.leftMenu, .rightMenu).active",
];
const controls = "button, input:not([type=hidden]), textarea, a, [tabindex='0']";

/** What lies over the page and has the keyboard. */
export const frontOverlay = () => shownOverlays.map((selector) => document.querySelector<HTMLElement>(selector)).find(Boolean);

function useOverlayByKeyboard(event: KeyboardEvent): void {
  const overlay = frontOverlay();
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

const menuScrim = () => document.querySelector<HTMLElement>(".darkenAppAboveAll.active");

/** Menus and side panels go as after a tap beside them, all others as by the back button. */
function dismiss(overlay: HTMLElement): void {
  const scrim = overlay.matches(".leftMenu, .rightMenu") ? document.querySelector<HTMLElement>(".darkenApp") : menuScrim();
  if (scrim) scrim.click();
  else mirvela.goBack();
}

/** What a tap outside the open menu does. */
export function dismissMenu(): void {
  const scrim = menuScrim();
  if (scrim) scrim.click();
  else actions.hideDropdownMenu();
}

/** To the next control of the overlay that takes the focus, around its ends: hidden and inert ones don't. */
function moveFocus(overlay: HTMLElement, step: number): void {
  const all = [...overlay.querySelectorAll<HTMLElement>(controls)].filter((element) => !element.closest(".disable"));
  const current = all.indexOf(document.activeElement as HTMLElement);
  const start = current < 0 && step < 0 ? 0 : current;
  for (let tried = 1; tried <= all.length; tried++) {
    const next = all.at((start + tried * step) % all.length)!;
    next.focus();
    if (document.activeElement === next) return;
  }
}
