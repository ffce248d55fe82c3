/** The page in front has the focus, so that the keys scroll it; one that comes back has it where it was. */
import { frontOverlay, rememberFocus } from "../../ui/overlays/overlayFocus";
import { mirvela } from "../mirvela";
import { currentPageElement } from "./onPage";

const leftAt = new WeakMap<Element, () => void>();

/** A field gives the focus up for good: it would bring the phone's keyboard along. */
export function blurPage(page: Element): void {
  leftAt.delete(page);
  const focused = document.activeElement;
  if (!(focused instanceof HTMLElement) || !page.contains(focused)) return;
  const giveBack = focused.matches("input, textarea") ? undefined : rememberFocus();
  if (giveBack) leftAt.set(page, giveBack);
  focused.blur();
}

/** A control of the page is in use: the one that was left, or a field that the page has chosen itself. */
const isInUse = (page: Element) =>
  page.contains(document.activeElement) && !document.activeElement!.matches(".content, .contentScroll");

/** Lets the keys act on what scrolls the page in front, unless an overlay or a control has them. */
export function focusFrontPage(): void {
  // In the next frame, which works the page's styles out anyway.
  requestAnimationFrame(() => {
    const page = currentPageElement();
    if (!page || frontOverlay() || isInUse(page)) return;
    leftAt.get(page)?.();
    leftAt.delete(page);
    const scroller = mirvela.currentPageData.currentScroll;
    if (!scroller || isInUse(page)) return;
    scroller.tabIndex = -1;
    scroller.focus({ preventScroll: true });
  });
}
