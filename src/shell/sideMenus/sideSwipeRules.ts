import { degIs } from "../../ui/touch/angles";

export type Side = "left" | "right";

/** Where a swipe begins: at the screen's edge, in the middle of a page, or while a panel is open. */
export type SwipeStart = "edge" | "middle" | "open";

interface Screen {
  width: number;
  height: number;
  /** What the phone keeps for itself at the bottom. */
  bottomInset: number;
}

/** The edge at which a touch begins, "middle" between them, or false where the header and the phone's own gestures are. */
export function touchedPlace(x: number, y: number, { width, height, bottomInset }: Screen): Side | "middle" | false {
  if (y <= 82 || y >= height - bottomInset - 8) return false;
  if (x <= 32) return "left";
  return x >= width - 32 ? "right" : "middle";
}

const inwards = { left: "middleHorizontalFromLeft", right: "middleHorizontalFromRight" } as const;

/**
 * What a touch's first moves tell of a swipe from that side. In the middle of a page it takes a longer way to be sure of it,
 * and no selected text that the finger could be extending.
 */
export function judgeSwipe(
  side: Side,
  start: SwipeStart,
  angle: number,
  across: number,
  selecting: boolean,
): "swipe" | "wait" | "other" {
  if (start === "open") return degIs("horizontal", angle) ? "swipe" : "other";
  if (!degIs(inwards[side], angle)) return "other";
  return start === "middle" && (Math.abs(across) <= 28 || selecting) ? "wait" : "swipe";
}
