export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The disc of a press at (x, y): wide enough to cover the whole box, and how far its middle travels to the box's own. */
export function ripple(
  box: Box,
  x: number,
  y: number,
): { size: number; left: number; top: number; moveX: number; moveY: number } {
  const size = Math.hypot(box.width, box.height) + 2;
  return {
    size,
    left: x - box.left - size / 2,
    top: y - box.top - size / 2,
    moveX: box.left + box.width / 2 - x,
    moveY: box.top + box.height / 2 - y,
  };
}

/** How long a ripple pressed `age` ms ago still waits before it fades, so that the shortest tap shows it whole. */
export const fadeDelay = (age: number): number => Math.max(250 - age, 0);
