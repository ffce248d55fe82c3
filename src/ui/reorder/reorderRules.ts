/** Where a row or tile stood when one of them was lifted. Slots are listed in document order. */
export interface Slot {
  left: number;
  top: number;
  width: number;
  height: number;
}

export interface Point {
  x: number;
  y: number;
}

export const centerOf = ({ left, top, width, height }: Slot): Point => ({ x: left + width / 2, y: top + height / 2 });

/** The row that a lifted row replaces: it takes another's place as soon as its centre has crossed that row's near edge. */
export function rowTarget(slots: Slot[], lifted: number, { y }: Point): number {
  const above = slots.findIndex(({ top, height }, i) => i < lifted && top + height > y);
  if (above >= 0) return above;
  return Math.max(
    lifted,
    slots.findLastIndex(({ top }) => top < y),
  );
}

/** How far each row moves while the lifted one stands at its target; rows may differ in height. */
export function rowShifts(slots: Slot[], lifted: number, target: number): Point[] {
  const { top, height } = slots[lifted]!;
  const goal = slots[target]!;
  const own = target > lifted ? goal.top + goal.height - height - top : goal.top - top;
  return slots.map((_, i) => {
    if (i === lifted) return { x: 0, y: own };
    return { x: 0, y: makesWay(i, lifted, target) * height };
  });
}

/** The slot whose centre is nearest, the first one of equals. */
export function closestTile(slots: Slot[], _lifted: number, { x, y }: Point): number {
  const distances = slots.map(centerOf).map((center) => Math.abs(center.x - x) + Math.abs(center.y - y));
  return distances.indexOf(Math.min(...distances));
}

/** Tiles between the lifted one and its target move into the slot beside them; the lifted one comes to rest on the target. */
export function tileShifts(slots: Slot[], lifted: number, target: number): Point[] {
  return slots.map((slot, i) => {
    if (i === lifted) return between(centerOf(slot), centerOf(slots[target]!));
    const { left, top } = slots[i + makesWay(i, lifted, target)]!;
    return { x: left - slot.left, y: top - slot.top };
  });
}

const between = (from: Point, to: Point): Point => ({ x: to.x - from.x, y: to.y - from.y });

/** One place on (1), one place back (-1), or not at all. */
function makesWay(index: number, lifted: number, target: number): number {
  if (target <= index && index < lifted) return 1;
  if (lifted < index && index <= target) return -1;
  return 0;
}

/** How fast the page scrolls under a finger near its upper or lower edge, in pixels per second; upwards is negative. */
export function edgeSpeed(y: number, windowHeight: number): number {
  const zone = 100;
  if (y < zone) return (y - zone) * 10;
  return Math.max(0, zone - (windowHeight - y)) * 10;
}
