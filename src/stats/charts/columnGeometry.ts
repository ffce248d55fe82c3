import type { Markup } from "../../app/templates/markup";

export interface Bar {
  /** Its length, from 0 to 1. */
  percent: number;
  color?: string;
  disabled?: boolean;
}

/** All bars of a column stand on the base line, the shorter in front: a stack is given as running totals. */
export interface Column {
  text?: Markup;
  items: Bar[];
}

export interface ColumnOptions {
  width: number;
  height: number;
  /** Added to the gap between columns. */
  margin?: number;
  /** Both ends of a bar are round and in sight. */
  allRound?: boolean;
  /** Bars run across, from the left or, with `invert`, from the right. */
  row?: boolean;
  invert?: boolean;
}

export interface Rectangle {
  x: number;
  y: number;
  width: number;
  height: number;
  rx: number;
}

export interface DrawnBar extends Rectangle, Omit<Bar, "percent"> {
  /** What is left out of it, so that a gap shows around the bar in front. */
  cut?: Rectangle;
  outline?: Rectangle;
}

export interface DrawnColumn {
  text?: Markup;
  disabled: boolean;
  /** Takes the touches of the whole column. */
  hitArea: Rectangle;
  /** From the back to the front. */
  bars: DrawnBar[];
}

/** How far bars go on beyond the base line, where the drawing's edge cuts their round ends off. */
const HIDDEN = 50;

/** 0 for 0 and 1 for `highest`; the smaller the offset, the more room the small values get. */
export const log = (value: number, highest: number, offset: number): number =>
  Math.log1p(value / offset) / Math.log1p(highest / offset);

const avoidNegative = (number: number): number => Math.max(number, 0);

/** Where a line of 1 px has to run to lie just inside a rectangle. */
export const outlineOf = ({ x, y, width, height, rx }: Rectangle): Rectangle => ({
  x: x + 0.5,
  y: y + 0.5,
  width: avoidNegative(width - 1),
  height: avoidNegative(height - 1),
  rx: avoidNegative(rx - 0.5),
});

/** From 3 px on a column keeps to whole pixels. */
export const columnStep = (length: number, count: number): number =>
  length / count >= 3 ? Math.floor(length / count) : length / count;

function measures(length: number, count: number, margin: number) {
  const step = columnStep(length, count);
  const isWhole = step >= 3;
  const whole = (value: number) => (isWhole ? Math.round(value) : value);
  const exactGap = (step < 1.5 ? 0 : step / 5) + margin;
  const room = step - (isWhole ? Math.ceil(exactGap) : exactGap);
  const radius = whole((3 * (step - exactGap)) / 10);
  return {
    step,
    room,
    radius,
    /** The thinnest overlap, or seams would show between them. */
    barWidth: step < 1.5 ? step + 0.5 : room,
    left: whole((length - step * count + exactGap) / 2),
    cutWidth: whole(step / 10),
    cutRadius: radius + whole(step / 20),
  };
}

function barsOf(items: Bar[], x: number, height: number, allRound: boolean, sizes: ReturnType<typeof measures>): DrawnBar[] {
  const { room, radius, barWidth, cutWidth, cutRadius } = sizes;
  const flat = { x, y: height - 1, width: room, height: HIDDEN, rx: 0 };
  if (!items.some(({ percent }) => percent > 0)) return [flat];
  const hidden = allRound ? 0 : HIDDEN;
  const isOutlined = barWidth >= 3;
  const cutAround = (length: number): Rectangle => {
    const cutHeight = Math.max(length + hidden, cutWidth);
    const rx = Math.min(cutRadius, cutHeight / 2);
    return { x: x - cutWidth / 2, y: height - length - cutWidth, width: room + cutWidth, height: cutHeight, rx };
  };
  const rising = [...items].sort((one, other) => one.percent - other.percent);
  const bars = rising.map(({ percent, ...look }, i): DrawnBar => {
    const inFront = rising[i - 1]?.percent;
    const cut = inFront ? cutAround(Math.round(inFront * height)) : undefined;
    // At least one pixel shows above the gap.
    const length = Math.max(Math.round(percent * height), cut ? height - cut.y + 1 : 0);
    const y = height - length;
    // A cut without corners to speak of only shortens the bar, which spares a chart of years hundreds of masks.
    const isShortened = cut && cutRadius <= 1;
    const drawnLength = isShortened ? cut.y - y : length + hidden;
    const bar = { x, y, width: barWidth, height: drawnLength, rx: Math.min(radius, drawnLength / 2) };
    return { ...look, ...bar, cut: isShortened ? undefined : cut, outline: isOutlined ? outlineOf(bar) : undefined };
  });
  bars.reverse();
  return isOutlined && !allRound ? [...bars, { ...flat, x: x + 1, width: room - 2 }] : bars;
}

export function layOutColumns(columns: Column[], options: ColumnOptions): DrawnColumn[] {
  const { margin = 0, allRound = false, row, invert } = options;
  const [along, height] = row ? [options.height, options.width] : [options.width, options.height];
  const sizes = measures(along, columns.length, margin);
  const place = (box: Rectangle): Rectangle =>
    row ? { x: invert ? box.y : height - box.y - box.height, y: box.x, width: box.height, height: box.width, rx: box.rx } : box;
  return columns.map(({ text, items }, k) => {
    const x = sizes.left + sizes.step * k;
    return {
      text,
      disabled: items.some((item) => item.disabled),
      hitArea: place({ x, y: 0, width: sizes.step, height, rx: 0 }),
      bars: barsOf(items, x, height, allRound, sizes).map((bar) => ({
        ...bar,
        ...place(bar),
        cut: bar.cut && place(bar.cut),
        outline: bar.outline && place(bar.outline),
      })),
    };
  });
}
