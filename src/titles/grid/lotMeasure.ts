import { mirvela } from "../../app/mirvela";
import type { WindowSize } from "../../app/types";
import { type LotArea, lotAt, lotSide, type Moment, type Offset } from "./lotRules";

export interface CardPosition extends Offset {
  id: number;
  card: HTMLElement;
}

export interface CardLot extends LotArea {
  /** Not yet decided while some of its cards are as they were drawn. */
  hideLot: boolean | null;
  fichas: CardPosition[];
  /** Cards whose poster has not been asked for. */
  withoutPoster: CardPosition[];
}

/** Where a scroller's cards are, in the document's order, and the lots that they have been filed into. */
export interface Measured {
  side: number;
  cards: CardPosition[];
  lots: Map<string, CardLot>;
  /** Where it was when it was last looked at. */
  seen?: Moment;
  /** Cards have gone by without getting their posters. */
  hasPassed?: boolean;
}

export const windowSize = (): WindowSize => ({ width: innerWidth, height: innerHeight });

/** How far a scroller's content has been moved, by itself and by what it stands in. */
export function offsetOf(scroller: Element): Offset {
  const around = scroller.parentElement;
  const offset = { top: 0, left: 0 };
  for (const element of [scroller, around?.closest(".content"), around?.closest(".contentScroll")]) {
    offset.top += mirvela.fixScroll(element?.scrollTop ?? 0);
    offset.left += mirvela.fixScroll(element?.scrollLeft ?? 0);
  }
  return offset;
}

/** Measures a scroller's cards. When a list has only grown since the last time, what was known of it still holds. */
export function measureCards(scroller: HTMLElement, known?: Measured): Measured {
  const side = lotSide(windowSize());
  const offset = offsetOf(scroller);
  // All panes of a set of tabs are measured as if they were the one on screen.
  const pane = scroller.closest(".tabItem")?.getBoundingClientRect().left ?? 0;
  const position = (card: HTMLElement): CardPosition => {
    const { top, left } = card.getBoundingClientRect();
    return { card, id: Number(card.dataset.id), top: top + offset.top, left: left + offset.left - pane };
  };
  const cards = [...scroller.querySelectorAll<HTMLElement>(".fichas:not(.folder)")];
  const isSame = (old: CardPosition | undefined): boolean => {
    const now = old && position(old.card);
    return Boolean(now) && Math.abs(now!.top - old!.top) + Math.abs(now!.left - old!.left) < 1;
  };
  const hasGrown =
    known?.side === side &&
    known.cards.every(({ card }, i) => card === cards[i]) &&
    isSame(known.cards[0]) &&
    isSame(known.cards.at(-1));
  const measured: Measured = hasGrown ? known : { side, cards: [], lots: new Map() };
  for (const card of cards.slice(measured.cards.length)) file(measured, position(card));
  return measured;
}

function file({ side, cards, lots }: Measured, position: CardPosition): void {
  const area = lotAt(position, side);
  const lot = lots.get(area.key) ?? { ...area, hideLot: null, fichas: [], withoutPoster: [] };
  lots.set(area.key, lot);
  lot.hideLot = null;
  lot.fichas.push(position);
  lot.withoutPoster.push(position);
  cards.push(position);
}
