import { swipeDecides } from "../touch/gesture";

/** Where a tab button stands in its row. */
export interface TabPlace {
  left: number;
  width: number;
}

/** The underline is 12px shorter than its button on either side. */
export const underlineOf = ({ left, width }: TabPlace): TabPlace => ({ left: left + 12, width: width - 24 });

export const between = (from: TabPlace, to: TabPlace, share: number): TabPlace => ({
  left: from.left + (to.left - from.left) * share,
  width: from.width + (to.width - from.width) * share,
});

/** Which tab a swipe leads to, from how far the finger is right of its start and its speed to the right when it lets go. */
export function swipedTab(moved: number, speed: number, pageWidth: number): "previous" | "next" | "current" {
  if (moved > 0 && swipeDecides(speed, moved / pageWidth)) return "previous";
  if (moved < 0 && swipeDecides(-speed, -moved / pageWidth)) return "next";
  return "current";
}
