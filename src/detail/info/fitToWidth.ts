import { mirvela } from "../../app/mirvela";
import { allOnPage } from "../../app/pages/onPage";
import type { PageIndex } from "../../app/types";
import { columnsFor } from "./infoRules";

const observers = new Map<PageIndex, ResizeObserver>();

/**
 * Keeps what a page has just drawn in step with its width, also when it is unfolded later or the phone is turned: grids with a
 * `data-column` width get their number of columns, and lines with `data-overflow` scroll sideways while they are too long.
 */
export function fitToWidth(index: PageIndex): void {
  let observer = observers.get(index);
  if (!observer) {
    observer = new ResizeObserver(fit);
    observers.set(index, observer);
    mirvela.cleanUpWithPage(index, () => {
      observers.get(index)?.disconnect();
      observers.delete(index);
    });
  }
  observer.disconnect();
  for (const element of allOnPage(index, ":is([data-column], [data-overflow])")) {
    observer.observe(element);
  }
}

function fit(entries: ResizeObserverEntry[]): void {
  const shown = entries.filter(({ contentRect }) => contentRect.width > 0);
  const overflowing = shown.map(({ target }) => target.scrollWidth > target.clientWidth);
  shown.forEach(({ target, contentRect }, i) => {
    const element = target as HTMLElement;
    const { column, gap = 0 } = element.dataset;
    if (!column) letScroll(element, overflowing[i]!);
    else {
      const columns = String(columnsFor(contentRect.width + Number(gap), Number(column)));
      // Its height changes with them, which an observer mustn't cause in the same frame.
      requestAnimationFrame(() => element.style.setProperty("--columns", columns));
    }
  });
}

/** A line that fits leaves sideways touches to the tabs, and is no stop for the keyboard. A button can't hold another stop. */
function letScroll(line: HTMLElement, scrolls: boolean): void {
  line.classList.toggle("scrollX", scrolls);
  if (scrolls && !line.closest("button")) line.tabIndex = 0;
  else line.removeAttribute("tabindex");
}
