/**
 * The direction of a move from its start point, in degrees: about 0 to the left, 180 or -180 to the right, -90 down, 90 up.
 * A finger that has not moved gives 0, which counts as horizontal.
 */
export function returnDeg(y1: number, x1: number, y2: number, x2: number): number {
  return (Math.atan2(y1 - y2, x1 - x2) * 180) / Math.PI;
}

const toLeft = (within: number) => (angle: number) => -within < angle && angle < within;
const toRight = (within: number) => (angle: number) => angle > 180 - within || angle < within - 180;
const eitherWay = (within: number) => (angle: number) => toLeft(within)(angle) || toRight(within)(angle);

const kinds = {
  very_horizontal: eitherWay(22.5),
  veryHorizontal: eitherWay(22.5),
  middleHorizontal: eitherWay(35),
  horizontal: eitherWay(45),
  horizontalFromLeft: toRight(45),
  horizontalFromRight: toLeft(45),
  middleHorizontalFromLeft: toRight(35),
  middleHorizontalFromRight: toLeft(35),
  veryHorizontalFromLeft: toRight(22.5),
  veryHorizontalFromRight: toLeft(22.5),
  vertical: (angle: number) => Math.abs(angle) > 45 && Math.abs(angle) < 135,
};

export type AngleKind = keyof typeof kinds;

export function degIs(kind: AngleKind | (string & {}), angle: number): boolean {
  return Object.hasOwn(kinds, kind) && kinds[kind as AngleKind](angle);
}
