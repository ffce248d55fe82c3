import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import type { DataOf } from "../../app/pages/screens";
import type { OptionalIndex, PageIndex } from "../../app/types";

/** What a title's screen knows of it: the one on screen, unless another is named. */
export const shownTitle = (index?: OptionalIndex): DataOf<"ficha"> => pageData("ficha", index) ?? {};

/** Brings what the service has changed to the page that asked for it, unless the user has left that. */
export function reloadIfShown(index: PageIndex): void {
  if (mirvela.currentPageData.index === index) mirvela.reloadPage();
}
