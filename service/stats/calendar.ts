/*
 * Lays plays out over whole years, giving each day and each week its counts of episodes and films,
 * zeros included. Plays are grouped by the start of their day, and the weeks are cut from the same
 * list of days.
 */
import type { Plays, StatsDay, StatsWeek } from "../../src/stats/records.ts";
import { startOfDay } from "../server/clock.ts";
import { monthText } from "../server/days.ts";
import { groupBy, type Play } from "./viewing.ts";

export const monthNames = Array.from({ length: 12 }, (_, month) => monthText(new Date(2000, month).getTime() / 1000));

const shortDay = (day: Date): string => `${day.getDate()} ${monthNames[day.getMonth()]!.slice(0, 3)}`;

export const longDay = (day: Date): string =>
  `${day.getDate()} de ${monthNames[day.getMonth()]!.toLowerCase()} de ${day.getFullYear()}`;

/** Monday is 1. */
const weekDay = (day: Date): number => day.getDay() || 7;

function count(plays: Play[]): Plays {
  const episodes = plays.filter(({ episode }) => episode).length;
  return { episodes, movies: plays.length - episodes };
}

/** Every day and every week from the first of January of one year to the end of another. */
export function calendarOf(plays: Play[], firstYear: number, lastYear: number, now: number) {
  const byDay = groupBy(plays, ({ time }) => [startOfDay(time)]);
  const playsOn = (day: Date) => byDay.get(day.getTime() / 1000) ?? [];
  const dates: Date[] = [];
  // Day 32 of January is the first of February, so the growing list yields the next date. Adding
  // 24 hours instead would miss local midnight, by which `playsOn` finds plays, when the clocks
  // change.
  for (let day = new Date(firstYear, 0, 1); day.getFullYear() <= lastYear; day = new Date(firstYear, 0, dates.length + 1))
    dates.push(day);
  const firstWeekDay = weekDay(dates[0]!);
  const days = dates.map(
    (day): StatsDay => ({
      ...count(playsOn(day)),
      day: shortDay(day),
      dayLong: longDay(day),
      reached: day.getTime() / 1000 <= now,
    }),
  );
  const weeks: StatsWeek[] = [];
  let number = 0;
  // The index of the first week's Monday, zero or below: if the year begins on a Wednesday it is
  // -2, and the first week has five days.
  for (let monday = 1 - firstWeekDay; monday < dates.length; monday += 7) {
    const week = dates.slice(Math.max(monday, 0), monday + 7);
    const [first, last] = [week[0]!, week.at(-1)!];
    // A week belongs to the year of its last day: one from 29 December to 4 January is week 1 of
    // the new year.
    number = last.getMonth() === 0 && last.getDate() <= 7 ? 1 : number + 1;
    weeks.push({
      ...count(week.flatMap(playsOn)),
      week: `Semana ${number} de ${last.getFullYear()}`,
      days: `${shortDay(first)} - ${shortDay(last)}`,
    });
  }
  return { dayGraph: { firstWeekDay, days }, weekGraph: weeks };
}
