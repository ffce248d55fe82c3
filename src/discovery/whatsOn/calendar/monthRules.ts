import { hexColor } from "../../../ui/content/picture";
import type { Month, Release } from "../releases/records";
import { monthOf } from "../releases/releaseRules";

const names = "Enero Febrero Marzo Abril Mayo Junio Julio Agosto Septiembre Octubre Noviembre Diciembre".split(" ");

export const monthText = ({ month, year }: Month): string => `${names[month - 1]} de ${year}`;

export const addMonths = ({ month, year }: Month, count: number): Month => monthOf(new Date(year, month - 1 + count));

export const isSameMonth = (one: Month, other: Month): boolean => one.month === other.month && one.year === other.year;

/** What the menu of months offers: from four before the shown one to eleven after it. */
export const monthsAround = (shown: Month): Month[] => Array.from({ length: 16 }, (_, i) => addMonths(shown, i - 4));

/** A month in whole weeks from Monday on; 0 fills the places before and after it. */
export function monthCells({ month, year }: Month): number[] {
  const before = (new Date(year, month - 1, 1).getDay() + 6) % 7;
  const days = new Date(year, month, 0).getDate();
  return Array.from({ length: Math.ceil((before + days) / 7) * 7 }, (_, i) =>
    i < before || i >= before + days ? 0 : i - before + 1,
  );
}

/** One colour for each title, by their ids. */
export function dotColors(releases: Release[]): string[] {
  const titles = new Map(releases.map(({ ficha }) => [ficha.id, hexColor(ficha.posterColor)]));
  return [...titles].sort(([one], [other]) => one - other).map(([, color]) => color);
}
