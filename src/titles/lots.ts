import { mirvela } from "../app/mirvela";
import type { OptionalIndex, WindowSize } from "../app/types";
import { fichasJs } from "./fichasJs";
import { isPosterDue, type LotArea, lotAt, lotDistance, lotSide, type Offset } from "./lotRules";
import { requestPosters } from "./posters";

interface CardPosition extends Offset {
  id: number;
}

interface CardLot extends LotArea {
  /** Not yet decided while the cards are as they were drawn. */
  hideLot: boolean | null;
  fichas: HTMLElement[];
  /** Cards whose poster has not been asked for. */
  withoutPoster: CardPosition[];
}

const members = {
  /** The lots of each scroller of titles, by its number. */
  fichasPositionsLot: {} as Record<string, Map<string, CardLot>>,
  /** What changes once the user stops scrolling. */
  toShowSoftLots: new Set<CardLot>(),
  toHideSoftLots: new Set<CardLot>(),

  /**
   * Measures the cards of a page's scrollers (`fichasScroll`), or of those that the selector names, and loads the posters near
   * the screen. Screens call it after they have drawn and sized cards.
   */
  fichasIsVisible(selector: string | false = false, bind = true, pageIndex: OptionalIndex = false): void {
    const index = typeof pageIndex === "number" ? pageIndex : mirvela.currentPageData.index;
    const scrollers = document.querySelectorAll<HTMLElement>(selector || `${mirvela.pageSelect(index)} .fichasScroll`);
    for (const scroller of scrollers) numberOf(scroller);
    for (const scroller of scrollers) {
      forget(numberOf(scroller));
      fichasJs.fichasPositionsLot[numberOf(scroller)] = measure(scroller);
    }
    if (!bind) return;
    fichasJs.fichasIsVisibleEvents();
    fichasJs.fichasIsVisibleScroll("all");
  },

  fichasIsVisibleEvents(): void {
    const scrollers = ".mainPage > .content, .mainPage .contentScroll, .mainPage .fichasScroll";
    mirvela.event(scrollers, "scroll", scrolled, { passive: true, capture: true });
  },

  /** Looks which cards have come near the screen, and which have gone far, after an element has scrolled. */
  fichasIsVisibleScroll(element: Element | "all"): void {
    const found = Array.from(scrollersMovedBy(element), look);
    show(found.flatMap(({ lots }) => lots));
    requestPosters(found.flatMap(({ posters }) => posters));
    clearTimeout(rest);
    if (fichasJs.toShowSoftLots.size || fichasJs.toHideSoftLots.size) rest = setTimeout(fichasJs.processSoftLots, 200);
  },

  /** Shows and hides at once the lots that wait for the end of the scrolling. */
  processSoftLots(): void {
    clearTimeout(rest);
    show(fichasJs.toShowSoftLots);
    for (const lot of fichasJs.toHideSoftLots) {
      lot.hideLot = true;
      for (const card of lot.fichas) card.classList.add("fichas--far");
    }
    fichasJs.toShowSoftLots.clear();
    fichasJs.toHideSoftLots.clear();
  },

  /** Forgets the lots of scrollers that have left the document. */
  cleanFichasSetToLot(): void {
    const present = new Set<string | undefined>();
    for (const scroller of document.querySelectorAll<HTMLElement>("[data-fichas-scroll]")) {
      present.add(scroller.dataset.fichasScroll);
    }
    for (const number of Object.keys(fichasJs.fichasPositionsLot)) if (!present.has(number)) forget(number);
  },
};

export type Lots = typeof members;
Object.assign(fichasJs, members);

let lastNumber = 0;
let rest: ReturnType<typeof setTimeout> | undefined;

function scrolled({ currentTarget }: Event): void {
  fichasJs.fichasIsVisibleScroll(currentTarget as Element);
}

function scrollersMovedBy(element: Element | "all"): Iterable<HTMLElement> {
  if (element === "all") return document.querySelectorAll<HTMLElement>(".mainPage .fichasScroll");
  if (element.matches(".fichasScroll")) return [element as HTMLElement];
  return element.querySelectorAll<HTMLElement>(".fichasScroll");
}

/** How far a scroller's content has been moved, by itself and by what it stands in. */
function offsetOf(scroller: Element): Offset {
  const around = scroller.parentElement;
  const offset = { top: 0, left: 0 };
  for (const element of [scroller, around?.closest(".content"), around?.closest(".contentScroll")]) {
    offset.top += mirvela.fixScroll(element?.scrollTop ?? 0);
    offset.left += mirvela.fixScroll(element?.scrollLeft ?? 0);
  }
  return offset;
}

function numberOf(scroller: HTMLElement): string {
  if (!scroller.dataset.fichasScroll) {
    scroller.dataset.fichasScroll = String(++lastNumber);
    scroller.classList.add(`fichasScroll--${lastNumber}`);
  }
  return scroller.dataset.fichasScroll!;
}

function measure(scroller: HTMLElement): Map<string, CardLot> {
  const side = lotSide(windowSize());
  const offset = offsetOf(scroller);
  // All panes of a set of tabs are measured as if they were the one on screen.
  const pane = scroller.closest(".tabItem")?.getBoundingClientRect().left ?? 0;
  const lots = new Map<string, CardLot>();
  for (const card of scroller.querySelectorAll<HTMLElement>(".fichas:not(.folder)")) {
    const box = card.getBoundingClientRect();
    const place = { id: Number(card.dataset.id), top: box.top + offset.top, left: box.left + offset.left - pane };
    const area = lotAt(place, side);
    const lot = lots.get(area.key) ?? { ...area, hideLot: null, fichas: [], withoutPoster: [] };
    lots.set(area.key, lot);
    lot.fichas.push(card);
    lot.withoutPoster.push(place);
  }
  return lots;
}

function forget(number: string): void {
  for (const lot of fichasJs.fichasPositionsLot[number]?.values() ?? []) {
    fichasJs.toShowSoftLots.delete(lot);
    fichasJs.toHideSoftLots.delete(lot);
  }
  delete fichasJs.fichasPositionsLot[number];
}

const windowSize = (): WindowSize => ({ width: innerWidth, height: innerHeight });

/** Sorts a scroller's lots by their distance; answers those to show at once, and the titles whose posters are due. */
function look(scroller: HTMLElement): { lots: CardLot[]; posters: number[] } {
  const { toShowSoftLots, toHideSoftLots } = fichasJs;
  const found = { lots: [] as CardLot[], posters: [] as number[] };
  const offset = offsetOf(scroller);
  const size = windowSize();
  for (const lot of fichasJs.fichasPositionsLot[numberOf(scroller)]?.values() ?? []) {
    toShowSoftLots.delete(lot);
    toHideSoftLots.delete(lot);
    const distance = lotDistance(lot, offset, size);
    if (distance === "near") found.posters.push(...takeDuePosters(lot, offset, size));
    if (distance === "far") {
      if (!lot.hideLot) toHideSoftLots.add(lot);
    } else if (lot.hideLot !== false) {
      if (distance === "near") found.lots.push(lot);
      else toShowSoftLots.add(lot);
    }
  }
  return found;
}

function takeDuePosters(lot: CardLot, offset: Offset, size: WindowSize): number[] {
  const due = lot.withoutPoster.filter((card) => isPosterDue(card, offset, size));
  if (due.length) lot.withoutPoster = lot.withoutPoster.filter((card) => !due.includes(card));
  return due.map(({ id }) => id);
}

function show(lots: Iterable<CardLot>): void {
  for (const lot of lots) {
    lot.hideLot = false;
    for (const card of lot.fichas) card.classList.remove("fichas--far");
  }
}
