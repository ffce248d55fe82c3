import { capital } from "../catalogue/names.ts";
import { DAY, startOfDay } from "./clock.ts";

/** The first second of a later or earlier day. Days on which the clocks change are not 24 hours long. */
export const addDays = (day: number, count: number): number => startOfDay(day + count * DAY + DAY / 2);

export const daysBetween = (from: number, to: number): number => Math.round((startOfDay(to) - startOfDay(from)) / DAY);

const written = (options: Intl.DateTimeFormatOptions) => {
  const format = new Intl.DateTimeFormat("es-ES", options);
  return (day: number): string => capital(format.format(day * 1000).replace(",", ""));
};

export const weekdayText = written({ weekday: "long" });
export const monthText = written({ month: "long" });
export const dayText = written({ weekday: "long", day: "numeric", month: "long" });

/** "Hoy", "Mañana", "En 3 días". */
export function dayDistance(day: number, now: number): string {
  const days = daysBetween(now, day);
  return ["Ayer", "Hoy", "Mañana"][days + 1] ?? (days > 0 ? `En ${days} días` : `Hace ${-days} días`);
}
