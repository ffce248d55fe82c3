import { fichasJs } from "../../titles/fichasJs";
import { notePageOpened } from "../../ui/touch/secondTap";
import { mirvela } from "../mirvela";
import type { PageIndex } from "../types";
import { currentPageElement, pageElement } from "./onPage";
import { blurPage, focusFrontPage } from "./pageFocus";

type Timer = ReturnType<typeof setTimeout>;

const willChange = "opacity, transform";

const transitionClasses = [
  "showPageAnimation",
  "showPageUpAnimation",
  "hidePageAnimation",
  "hidePageUpAnimation",
  "goBackPageAnimation",
  "goBackPageUpAnimation",
  "goBackShowPageAnimation",
];

/** Timers by the page they act on, so that a late one never touches another page. */
const hiding = new Map<PageIndex, Timer>();
const moving = new Map<PageIndex, Timer>();
const undoing = new Map<PageIndex, (() => void)[]>();

const indexOf = (element: HTMLElement): PageIndex => Number(element.dataset.pageIndex);

/** Takes a page that lies under another one out of sight; it keeps its content and its scroll position. */
export function hidePage(element: HTMLElement): void {
  element.style.willChange = "";
  element.classList.remove("visiblePage", ...transitionClasses);
}

export function cancelHiding(index: PageIndex): void {
  clearTimeout(hiding.get(index));
  hiding.delete(index);
}

function hideLater(element: HTMLElement): void {
  const index = indexOf(element);
  cancelHiding(index);
  const hide = () => {
    hiding.delete(index);
    hidePage(element);
  };
  hiding.set(index, setTimeout(hide, 500));
}

/** One pending step of each page's own motion; the next motion replaces it. */
function moveLater(element: HTMLElement, delay: number, step: () => void): void {
  const index = indexOf(element);
  clearTimeout(moving.get(index));
  const run = () => {
    moving.delete(index);
    step();
  };
  moving.set(index, setTimeout(run, delay));
}

/** Takes the main page's place away and lets it play its exit, if any. */
function stepDown(element: HTMLElement, exit: string | false): void {
  blurPage(element);
  clearTimeout(moving.get(indexOf(element)));
  moving.delete(indexOf(element));
  element.classList.remove("mainPage", "mainPageForceHide", ...transitionClasses);
  if (!exit) return;
  element.classList.add(exit);
  element.style.willChange = willChange;
}

/** A page that leaves over another one lets fingers and keys through to that. It costs the styles of all that it holds. */
function giveWay(element: HTMLElement): void {
  element.style.pointerEvents = "none";
  element.inert = true;
}

function showPage(element: HTMLElement): void {
  element.classList.remove("mainPageForceHide", ...transitionClasses);
  element.classList.add("mainPage", "visiblePage");
  element.style.pointerEvents = "";
  element.inert = false;
  focusFrontPage();
}

export function settle(element: HTMLElement): void {
  element.classList.remove("elevation-2", ...transitionClasses);
  element.style.willChange = "";
}

/** The page on screen gives way to a new one that slides in, or rises, over it. */
export function coverPage(element: HTMLElement, rising: boolean): void {
  stepDown(element, rising ? "hidePageUpAnimation" : "hidePageAnimation");
  hideLater(element);
}

/** Puts a new page in front. A rising one is filled first and starts to move a moment later. */
export function enterPage(element: HTMLElement, motion: "slide" | "rise" | false): void {
  element.style.zIndex = String(indexOf(element) + 1);
  document.querySelector(".pages")!.append(element);
  notePageOpened();
  focusFrontPage();
  if (!motion) return;
  element.style.willChange = willChange;
  element.classList.add(motion === "rise" ? "mainPageForceHide" : "showPageAnimation");
  if (motion === "rise") moveLater(element, 40, () => rise(element));
  else moveLater(element, 500, () => settle(element));
}

function rise(element: HTMLElement): void {
  element.classList.remove("mainPageForceHide");
  element.classList.add("showPageUpAnimation");
  moveLater(element, 500, () => settle(element));
}

/** Going back: the page on screen leaves for good, the one behind it returns. */
export function returnTo(index: PageIndex, animate: boolean, delay: number): void {
  const leaving = currentPageElement();
  if (leaving) {
    stepDown(leaving, animate && "goBackPageAnimation");
    if (animate) giveWay(leaving);
    leaveDocument(leaving, animate ? 550 : delay);
  }
  cancelHiding(index);
  const target = pageElement(index);
  if (!target) return;
  showPage(target);
  target.classList.add("goBackShowPageAnimation");
  moveLater(target, 500, () => settle(target));
}

function leaveDocument(element: HTMLElement, delay: number): void {
  const hide = () => {
    element.style.display = "none";
  };
  if (delay > 0) setTimeout(hide, delay);
  else hide();
  removePage(indexOf(element), delay + 50);
}

/** The page on screen goes behind, and one of the history rises in front of it. */
export function moveToFront(index: PageIndex, animate: boolean): void {
  const leaving = currentPageElement();
  if (leaving) {
    stepDown(leaving, animate && "goBackPageUpAnimation");
    if (animate) giveWay(leaving);
    hideLater(leaving);
  }
  cancelHiding(index);
  const target = pageElement(index);
  if (!target) return;
  showPage(target);
  target.style.zIndex = String(++mirvela.pageIndex);
  if (!animate) return;
  target.classList.add("mainPageForceHide");
  target.style.willChange = willChange;
  moveLater(target, 40, () => rise(target));
}

export function addUndo(index: PageIndex, undo: () => void): void {
  undoing.set(index, [...(undoing.get(index) ?? []), undo]);
}

function undoAll(index: PageIndex): void {
  const all = undoing.get(index) ?? [];
  undoing.delete(index);
  for (const undo of all) undo();
}

/** Empties a page far behind in the history; its `load` fills it again when the user comes back. */
export function emptyPage(index: PageIndex): void {
  undoAll(index);
  pageElement(index)?.replaceChildren();
  fichasJs.cleanFichasSetToLot();
}

/** Removes a page's element for good, and whatever the page had bound elsewhere. */
export function removePage(index: PageIndex, delay = 0): void {
  const remove = () => {
    undoAll(index);
    cancelHiding(index);
    pageElement(index)?.remove();
    fichasJs.cleanFichasSetToLot();
  };
  if (delay > 0) setTimeout(remove, delay);
  else remove();
}
