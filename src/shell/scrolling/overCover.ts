import { mirvela } from "../../app/mirvela";
import { currentPageElement } from "../../app/pages/onPage";

/** Lays the current page's header and status bar clear over its cover, or gives them their ground back. */
export function showOverCover(isOver: boolean): void {
  const page = currentPageElement();
  for (const name of ["transparent", "white"]) page?.querySelector(".header")?.classList.toggle(name, isOver);
  page?.querySelector(":scope > .statusBar")?.classList.toggle("transparent", isOver);
  mirvela.statusBar(isOver ? "white" : "black", true);
}
