import { mirvela } from "../mirvela";
import type { PageIndex } from "../types";

/** Goes back from a page that has lost its purpose, whatever the user has opened over it. Answers whether it was in front. */
export function leavePage(index: PageIndex, animate = true): boolean {
  const isInFront = () => mirvela.currentPageData.index === index;
  if (!isInFront()) return false;
  // Each step closes one overlay: a sheet, a dialog, a side menu.
  for (let steps = 4; steps > 0 && isInFront() && mirvela.history.length; steps--) mirvela.goBack(false, animate);
  return true;
}
