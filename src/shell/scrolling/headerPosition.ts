import { clamp } from "../../app/values/numbers";

/** Height of a header, and so the furthest that it moves up. */
export const headerHeight = 56;

/**
 * How far the header is moved up after its content went from one scroll position to another: it follows one to one. Up to
 * `start` the page's own first block stands there, and the header stays whole.
 */
export function followScroll(hidden: number, from: number, to: number, start = 0): number {
  if (start && to <= start) return 0;
  return clamp(hidden + to - from, 0, headerHeight);
}

/** Where a header comes to rest when it was left half way. */
export const restingPlace = (hidden: number): number => (hidden > headerHeight / 2 ? headerHeight : 0);

/** Scroll offsets of a page with a first block: each look of the header begins right after its offset. */
export interface Landmarks {
  /** The tab bar has reached the header. */
  pinned: number;
  /** The header shows the page's title. */
  titled: number;
  /** Up to here the header lies clear over the page's cover, where it has one. */
  covered?: number;
}

export interface HeaderLook {
  overCover: boolean;
  titled: boolean;
  pinned: boolean;
}

export const lookAt = (position: number, { pinned, titled, covered = -1 }: Landmarks): HeaderLook => ({
  overCover: position <= covered,
  titled: position > titled,
  pinned: position > pinned,
});
