/** The page in front has the focus, so that the keys scroll it; one that comes back has it where it was. */
import { frontOverlay, rememberFocus } from "../../ui/overlays/overlayFocus";
import { currentPageElement } from "./onPage";

const leftAt = new WeakMap<Element, () => void>();

const hasFocus = (page: Element) => page.contains(document.activeElement);

/** A field gives the focus up for good: it would bring the phone's keyboard along. */
export function blurPage(page: Element): void {
  leftAt.delete(page);
  if (!hasFocus(page)) return;
  const focused = document.activeElement as HTMLElement;
  const giveBack = focused.matches("input, textarea") ? undefined : rememberFocus();
  if (giveBack) leftAt.set(page, giveBack);
  focused.blur();
}

/** Leaves the focus to an overlay, and to a field that the page has chosen itself. */
export function focusFrontPage(): void {
  // In the next frame, which works the page's styles out anyway.
  requestAnimationFrame(() => {
    const page = currentPageElement();
    if (!page || hasFocus(page) || frontOverlay()) return;
    leftAt.get(page)?.();
    if (!hasFocus(page)) page.querySelector<HTMLElement>(":scope > .content")?.focus({ preventScroll: true });
  });
}
