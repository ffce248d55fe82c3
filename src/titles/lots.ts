import { mirvela } from "../app/mirvela";
import type { OptionalIndex } from "../app/types";
import { fichasJs } from "./fichasJs";
import { type CardLot, type Measured, measureCards, offsetOf, windowSize } from "./lotMeasure";
import { isPosterDue, lotDistance } from "./lotRules";
import { forgetWaiting, loadPoster, stopFades } from "./posters";

const members = {
  /** Where the cards of each scroller are, by its number. */
  fichasPositions: {} as Record<string, Measured>,
  /** What changes once the user stops scrolling. */
  toShowSoftLots: new Set<CardLot>(),
  toHideSoftLots: new Set<CardLot>(),

  /**
   * Measures the cards of a page's scrollers (`fichasScroll`), or of those that the selector names, shows them and loads the
   * posters near the screen. Screens call it after they have drawn and sized cards: those of a long list are empty before.
   */
  fichasIsVisible(selector: string | false = false, bind = true, pageIndex: OptionalIndex = false): void {
    const index = typeof pageIndex === "number" ? pageIndex : mirvela.currentPageData.index;
    const scrollers = document.querySelectorAll<HTMLElement>(selector || `${mirvela.pageSelect(index)} .fichasScroll`);
    for (const scroller of scrollers) numberOf(scroller);
    for (const scroller of scrollers) measure(scroller);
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
    const seen = Array.from(scrollersMovedBy(element), look);
    for (const lot of seen.flatMap(({ near }) => near)) turn(lot, false);
    const due = new Set(seen.flatMap(({ titleIds }) => titleIds));
    if (due.size) loadPosters(due);
    clearTimeout(rest);
    if (fichasJs.toShowSoftLots.size || fichasJs.toHideSoftLots.size) rest = setTimeout(fichasJs.processSoftLots, 200);
  },

  /** Shows and hides the lots that wait for the end of the scrolling. */
  processSoftLots(): void {
    clearTimeout(rest);
    for (const lot of fichasJs.toShowSoftLots) turn(lot, false);
    for (const lot of fichasJs.toHideSoftLots) turn(lot, true);
    fichasJs.toShowSoftLots.clear();
    fichasJs.toHideSoftLots.clear();
  },

  /** Forgets the cards of scrollers that have left the document. */
  cleanFichasSetToLot(): void {
    const present = new Set<string | undefined>();
    for (const scroller of document.querySelectorAll<HTMLElement>("[data-fichas-scroll]")) {
      present.add(scroller.dataset.fichasScroll);
    }
    for (const number of Object.keys(fichasJs.fichasPositions)) if (!present.has(number)) forget(number);
    forgetWaiting();
  },
};

export type Lots = typeof members;
Object.assign(fichasJs, members);

let lastNumber = 0;
let rest: ReturnType<typeof setTimeout> | undefined;

function scrolled({ currentTarget }: Event): void {
  stopFades();
  fichasJs.fichasIsVisibleScroll(currentTarget as Element);
}

function scrollersMovedBy(element: Element | "all"): Iterable<HTMLElement> {
  if (element === "all") return document.querySelectorAll<HTMLElement>(".mainPage .fichasScroll");
  if (element.matches(".fichasScroll")) return [element as HTMLElement];
  return element.querySelectorAll<HTMLElement>(".fichasScroll");
}

function numberOf(scroller: HTMLElement): string {
  if (!scroller.dataset.fichasScroll) {
    scroller.dataset.fichasScroll = String(++lastNumber);
    scroller.classList.add(`fichasScroll--${lastNumber}`);
  }
  return scroller.dataset.fichasScroll!;
}

function measure(scroller: HTMLElement): void {
  const number = numberOf(scroller);
  const known = fichasJs.fichasPositions[number];
  const measured = measureCards(scroller, known);
  if (measured !== known) forget(number);
  fichasJs.fichasPositions[number] = measured;
}

function forget(number: string): void {
  for (const lot of fichasJs.fichasPositions[number]?.lots.values() ?? []) {
    fichasJs.toShowSoftLots.delete(lot);
    fichasJs.toHideSoftLots.delete(lot);
  }
  delete fichasJs.fichasPositions[number];
}

/** Takes the contents of a lot's cards into the layout, or out of it. */
function turn(lot: CardLot, hide: boolean): void {
  lot.hideLot = hide;
  for (const { card } of lot.fichas) card.classList.toggle("fichas--far", hide);
}

/** Sorts a scroller's lots by their distance; answers those to show at once and the titles whose posters are due. */
function look(scroller: HTMLElement): { near: CardLot[]; titleIds: number[] } {
  const { toShowSoftLots, toHideSoftLots } = fichasJs;
  const offset = offsetOf(scroller);
  const size = windowSize();
  const near: CardLot[] = [];
  const titleIds: number[] = [];
  for (const lot of fichasJs.fichasPositions[numberOf(scroller)]?.lots.values() ?? []) {
    toShowSoftLots.delete(lot);
    toHideSoftLots.delete(lot);
    const distance = lotDistance(lot, offset, size);
    if (distance === "far") {
      if (!lot.hideLot) toHideSoftLots.add(lot);
    } else if (distance === "middle") {
      if (lot.hideLot !== false) toShowSoftLots.add(lot);
    } else {
      if (lot.hideLot !== false) near.push(lot);
      for (const card of lot.withoutPoster) if (isPosterDue(card, offset, size)) titleIds.push(card.id);
    }
  }
  return { near, titleIds };
}

/** Every copy of a title gets its poster with the first one, on all pages. */
function loadPosters(titleIds: Set<number>): void {
  const cards = new Map<number, HTMLElement[]>([...titleIds].map((id) => [id, []]));
  for (const { lots } of Object.values(fichasJs.fichasPositions)) {
    for (const lot of lots.values()) {
      const found = lot.withoutPoster.filter(({ id }) => titleIds.has(id));
      if (!found.length) continue;
      lot.withoutPoster = lot.withoutPoster.filter(({ id }) => !titleIds.has(id));
      for (const { id, card } of found) cards.get(id)!.push(card);
    }
  }
  for (const [id, copies] of cards) loadPoster(id, copies);
}
