import type { WindowSize } from "../../app/types";

/** The cards of a scroller are filed into large square lots, which are shown and hidden as a whole. */
export interface LotArea {
  key: string;
  lotTop: number;
  lotBottom: number;
  lotLeft: number;
  lotRight: number;
}

/** Where a scroller's content has been moved to. */
export interface Offset {
  top: number;
  left: number;
}

export const lotSide = ({ width, height }: WindowSize): number => 2 * Math.max(width, height);

/** The lot of a card at that place; places don't depend on how far anything has been scrolled. */
export function lotAt({ top, left }: Offset, side: number): LotArea {
  const row = Math.ceil((top + side / 4) / side);
  const column = Math.ceil((left + side / 4) / side);
  const lotBottom = row * side - side / 4;
  const lotRight = column * side - side / 4;
  return { key: `${row}x${column}`, lotTop: lotBottom - side, lotBottom, lotLeft: lotRight - side, lotRight };
}

/** Near lots must be seen at once, middle ones should be ready when the user gets there. */
export function lotDistance(lot: LotArea, scrolled: Offset, window: WindowSize): "near" | "middle" | "far" {
  const reaches = (margin: number): boolean =>
    lot.lotTop - scrolled.top < window.height + margin &&
    lot.lotBottom - scrolled.top > -margin &&
    lot.lotLeft - scrolled.left < window.width + margin &&
    lot.lotRight - scrolled.left > -margin;
  if (reaches(300)) return "near";
  return reaches(lot.lotBottom - lot.lotTop) ? "middle" : "far";
}

export interface Moment extends Offset {
  time: number;
}

/** Whether cards go by too fast to be looked at: more than three pixels in a millisecond. */
export const isPassing = (before: Moment, now: Moment): boolean =>
  Math.abs(now.top - before.top) + Math.abs(now.left - before.left) > 3 * (now.time - before.time);

/** A card gets its poster when its upper left corner is less than 100 pixels away from the window, or as much as given above it. */
export function isPosterDue(card: Offset, scrolled: Offset, window: WindowSize, above = 100): boolean {
  const top = card.top - scrolled.top;
  const left = card.left - scrolled.left;
  return top > -above && top < window.height + 100 && left > -100 && left < window.width + 100;
}
