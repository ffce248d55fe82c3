import { mirvela } from "../../app/mirvela";
import { indexOrCurrent } from "../../app/pages/pageIndex";
import type { OptionalIndex } from "../../app/types";
import { forgetWaiting, loadPoster, stopFades } from "../cards/posters";
import { fichasJs } from "../fichasJs";
import { type CardLot, type Measured, measureCards, offsetOf, windowSize } from "./lotMeasure";
import { isPassing, isPosterDue, lotDistance } from "./lotRules";
import { packGrids } from "./packing";

const members = {
  /** Where the cards of each scroller are. */
  fichasPositions: new Map<HTMLElement, Measured>(),
  /** What changes once the user stops scrolling. */
  toShowSoftLots: new Set<CardLot>(),
  toHideSoftLots: new Set<CardLot>(),

  /**
   * Measures the cards of a page's scrollers (`fichasScroll`), or of those that the selector names, shows them and loads the
   * posters near the screen. Screens call it after they have drawn and sized cards: those of a long list are empty before.
   */
  fichasIsVisible(selector: string | false = false, bind = true, pageIndex: OptionalIndex = false): void {
    const page = mirvela.pageSelect(indexOrCurrent(pageIndex));
    // A card that has gone leaves a gap at the end of its pack.
    packGrids(page);
    document.querySelectorAll<HTMLElement>(selector || `${page} .fichasScroll`).forEach(measure);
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
    clearTimeout(pause);
    if (seen.some(({ passes }) => passes)) pause = setTimeout(() => fichasJs.fichasIsVisibleScroll(element), 100);
    clearTimeout(rest);
    if (fichasJs.toShowSoftLots.size || fichasJs.toHideSoftLots.size) rest = setTimeout(fichasJs.processSoftLots, 200);
  },

  /** Shows and hides the lots that wait for the end of the scrolling, a few at a time, so that no frame is late. */
  processSoftLots(): void {
    clearTimeout(rest);
    const { toShowSoftLots, toHideSoftLots } = fichasJs;
    const next = [...toShowSoftLots, ...toHideSoftLots].slice(0, LOTS_AT_ONCE);
    for (const lot of next) {
      turn(lot, toHideSoftLots.delete(lot));
      toShowSoftLots.delete(lot);
    }
    if (next.length) rest = setTimeout(fichasJs.processSoftLots, 16);
  },

  /** Forgets the cards of scrollers that have left the document. */
  cleanFichasSetToLot(): void {
    for (const scroller of fichasJs.fichasPositions.keys()) if (!scroller.isConnected) forget(scroller);
    forgetWaiting();
  },
};

export type Lots = typeof members;
Object.assign(fichasJs, members);

const LOTS_AT_ONCE = 2;

let rest: ReturnType<typeof setTimeout> | undefined;
let pause: ReturnType<typeof setTimeout> | undefined;

function scrolled({ currentTarget }: Event): void {
  stopFades();
  fichasJs.fichasIsVisibleScroll(currentTarget as Element);
}

function scrollersMovedBy(element: Element | "all"): Iterable<HTMLElement> {
  if (element === "all") return document.querySelectorAll<HTMLElement>(".mainPage .fichasScroll");
  if (element.matches(".fichasScroll")) return [element as HTMLElement];
  return element.querySelectorAll<HTMLElement>(".fichasScroll");
}

function measure(scroller: HTMLElement): void {
  const known = fichasJs.fichasPositions.get(scroller);
  const measured = measureCards(scroller, known);
  if (measured !== known) forget(scroller);
  fichasJs.fichasPositions.set(scroller, measured);
}

function forget(scroller: HTMLElement): void {
  for (const lot of fichasJs.fichasPositions.get(scroller)?.lots.values() ?? []) {
    fichasJs.toShowSoftLots.delete(lot);
    fichasJs.toHideSoftLots.delete(lot);
  }
  fichasJs.fichasPositions.delete(scroller);
}

/** Takes the contents of a lot's cards into the layout, or out of it. */
function turn(lot: CardLot, hide: boolean): void {
  lot.hideLot = hide;
  for (const { card } of lot.fichas) card.classList.toggle("fichas--far", hide);
}

interface Seen {
  /** To be shown at once. */
  near: CardLot[];
  /** Whose posters are due. */
  titleIds: number[];
  /** The cards go by too fast for posters, which would only hold up those of the cards at which the scrolling ends. */
  passes: boolean;
}

/** Sorts a scroller's lots by their distance. */
function look(scroller: HTMLElement): Seen {
  const { toShowSoftLots, toHideSoftLots } = fichasJs;
  const measured = fichasJs.fichasPositions.get(scroller);
  if (!measured) return { near: [], titleIds: [], passes: false };
  const offset = offsetOf(scroller);
  const size = windowSize();
  const now = { ...offset, time: performance.now() };
  const passes = Boolean(measured.seen && isPassing(measured.seen, now));
  // What has just gone by without posters may still reach into the window.
  const above = measured.hasPassed ? size.height : undefined;
  Object.assign(measured, { seen: now, hasPassed: passes });
  const near: CardLot[] = [];
  const titleIds: number[] = [];
  for (const lot of measured.lots.values()) {
    toShowSoftLots.delete(lot);
    toHideSoftLots.delete(lot);
    const distance = lotDistance(lot, offset, size);
    if (distance === "far") {
      if (!lot.hideLot) toHideSoftLots.add(lot);
    } else if (distance === "middle") {
      if (lot.hideLot !== false) toShowSoftLots.add(lot);
    } else {
      if (lot.hideLot !== false) near.push(lot);
      if (passes) continue;
      for (const card of lot.withoutPoster) if (isPosterDue(card, offset, size, above)) titleIds.push(card.id);
    }
  }
  return { near, titleIds, passes };
}

/** Every copy of a title gets its poster with the first one, on all pages. */
function loadPosters(titleIds: Set<number>): void {
  const cards = new Map<number, HTMLElement[]>([...titleIds].map((id) => [id, []]));
  for (const { lots } of fichasJs.fichasPositions.values()) {
    for (const lot of lots.values()) {
      const found = lot.withoutPoster.filter(({ id }) => titleIds.has(id));
      if (!found.length) continue;
      lot.withoutPoster = lot.withoutPoster.filter(({ id }) => !titleIds.has(id));
      for (const { id, card } of found) cards.get(id)!.push(card);
    }
  }
  for (const [id, copies] of cards) loadPoster(id, copies);
}
