import type { WindowSize } from "../app/types";
import type { CardLot, CardPosition } from "./lotMeasure";
import { distanceFromWindow, type Offset } from "./lotRules";

/** How many cards change in one frame: as many as a slow phone manages, and more than a fast scroll needs. */
const SHOWN_AT_ONCE = 4;
const HIDDEN_AT_ONCE = 16;

let turns: { lot: CardLot; cards: HTMLElement[] }[] = [];
let isRunning = false;

/** Takes the contents of a lot's cards into the layout, or out of it, over the next frames. */
export function turnLot(lot: CardLot, hide: boolean): void {
  queueTurn(lot, hide, lot.fichas);
}

/** Shows a lot that the user is about to see: what is on screen at once, and then from there on. */
export function showNearLot(lot: CardLot, scrolled: Offset, window: WindowSize): void {
  const distance = (card: CardPosition): number => distanceFromWindow(card, scrolled, window);
  for (const each of lot.fichas) if (!distance(each)) each.card.classList.remove("fichas--far");
  const nearestFirst = [...lot.fichas].sort((one, other) => distance(one) - distance(other));
  queueTurn(lot, false, nearestFirst, true);
}

/** For lots that have been filed anew. */
export function dropTurns(lots: CardLot[]): void {
  turns = turns.filter((turn) => !lots.includes(turn.lot));
}

function queueTurn(lot: CardLot, hide: boolean, positions: CardPosition[], first = false): void {
  if (!isRunning) requestAnimationFrame(turnSome);
  isRunning = true;
  lot.hideLot = hide;
  const cards = positions.map(({ card }) => card).filter((card) => card.classList.contains("fichas--far") !== hide);
  turns = turns.filter((turn) => turn.lot !== lot);
  turns.splice(first ? 0 : turns.length, 0, { lot, cards });
}

function turnSome(): void {
  const turn = turns[0];
  if (turn) {
    const hide = Boolean(turn.lot.hideLot);
    const cards = turn.cards.splice(0, hide ? HIDDEN_AT_ONCE : SHOWN_AT_ONCE);
    for (const card of cards) card.classList.toggle("fichas--far", hide);
    if (!turn.cards.length) turns.shift();
  }
  isRunning = turns.length > 0;
  if (isRunning) requestAnimationFrame(turnSome);
}
