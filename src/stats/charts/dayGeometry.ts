import type { Markup } from "../../app/templates/markup";
import type { Rectangle } from "./columnGeometry";

export interface Day {
  /** A label stands under the first day that has another one than the day before. */
  month: string;
  text?: Markup;
  color?: string;
  disabled?: boolean;
}

export interface DayInput {
  days: Day[];
  /** The row of the first day, from 1 to 7. */
  firstWeekDay: number;
}

/** One column for each week, and below them a line for the names of the months. */
export function layOutDays({ days, firstWeekDay }: DayInput, width: number) {
  // Without days the frame keeps the size of a year's.
  const weeks = days.length ? Math.ceil((days.length + firstWeekDay - 1) / 7) : 53;
  const step = Math.floor((width - Math.round(width / 120)) / weeks);
  const gap = Math.ceil(step / 5);
  const offset = Math.round((width - step * weeks + gap) / 2);
  const size = step - gap;
  const rx = Math.round((3 * size) / 10);
  const bottom = offset + 7 * step - gap;
  const height = bottom + offset + 19;
  const cells = days.map((day, i) => {
    const place = i + firstWeekDay - 1;
    const x = offset + step * Math.floor(place / 7);
    const y = offset + step * (place % 7);
    const square: Rectangle = { x, y, width: size, height: size, rx };
    return { ...day, square };
  });
  const months = cells
    .filter(({ month }, i) => month !== days[i - 1]?.month)
    .map(({ month, square }) => ({ month, x: square.x, y: bottom + Math.round((height - bottom) / 2) }));
  return { width, height, gap, radius: width / 78, cells, months };
}
