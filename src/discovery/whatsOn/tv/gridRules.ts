import { listOf, recordOf, toFlag, toNumber } from "../../../app/api/door";
import { clamp } from "../../../app/values/numbers";
import { rightFicha } from "../../../titles/rightRecords";
import { rightBroadcast } from "./broadcastRules";
import type { ChannelBroadcasts, TvBroadcast, TvDay, TvFilters, TvHour, TvWindow } from "./records";

/** Pixels for each second: 300 for an hour. */
export const timeToWidth = 50 / (60 * 10);
const CHANNEL_WIDTH = 70;
export const ROW_HEIGHT = 71;
const HOUR = 3600;
const DAY = 86_400;

/** A stretch of time, in seconds since the epoch. */
export interface Span {
  from: number;
  to: number;
}

/** The time at which a grid begins, so that now stands at a third of its width. */
export const gridOrigin = (now: number, windowWidth: number): number => now - (windowWidth - CHANNEL_WIDTH) / 3 / timeToWidth;

/** What a grid shows when it is moved by `offset`; a negative one shows later times. */
export function shownSpan(timeStart: number, offset: number, windowWidth: number): Span {
  const from = timeStart - offset / timeToWidth;
  return { from, to: from + (windowWidth - CHANNEL_WIDTH) / timeToWidth };
}

/** How far the grid moves for a finger on the overview bar, whose width is a day. */
export const overviewShift = (travel: number, windowWidth: number): number => (-travel / windowWidth) * DAY * timeToWidth;

/** Where on the overview bar the shown part of its day lies. */
export function overviewBox({ from, to }: Span, startDay: number, windowWidth: number): { left: number; width: number } {
  const days = (from - startDay) / DAY;
  return { left: (days - Math.floor(days)) * windowWidth, width: ((to - from) / DAY) * windowWidth };
}

/** A day's label stands where the day begins, stays at the left edge while it lasts, and is pushed out by the next one. */
export function dayLabelPlace(day: Span, labelWidth: number, shown: Span): number {
  const onScreen = (time: number) => (time - shown.from) * timeToWidth + CHANNEL_WIDTH;
  return clamp(onScreen(day.from), -1, onScreen(day.to) - labelWidth - 1);
}

/** How far the words of a cell move in when it begins left of the screen; a title keeps room for its poster and its buttons. */
export function wordsLead({ start, end, ficha }: Pick<TvBroadcast, "start" | "end" | "ficha">, shown: Span): number {
  const hiddenPart = end > shown.from ? (shown.from - start) * timeToWidth : 0;
  return Math.round(Math.max(0, Math.min(hiddenPart, (end - start) * timeToWidth - (ficha ? 170 : 100))));
}

/** What has come so far: the time in which no channel has a gap, and the hours. Neither is known before the first has come. */
export interface Loaded {
  complete?: Span;
  hours?: Span;
}

const widen = (known: Span | undefined, { from, to }: Span): Span | undefined =>
  Number.isFinite(from) ? { from: Math.min(from, known?.from ?? from), to: Math.max(to, known?.to ?? to) } : known;

export function withWindow(loaded: Loaded, { channels, hours }: Pick<TvWindow, "channels" | "hours">): Loaded {
  const filled = channels.map(({ broadcasts }) => broadcasts).filter(({ length }) => length);
  const starts = hours.map(({ hour }) => hour);
  return {
    complete: widen(loaded.complete, {
      from: Math.max(...filled.map((all) => all[0]!.start)),
      to: Math.min(...filled.map((all) => all.at(-1)!.end)),
    }),
    hours: widen(loaded.hours, { from: Math.min(...starts), to: Math.max(...starts) + HOUR }),
  };
}

export type Direction = "next" | "prev";

/** The side on which the shown time reaches beyond a span. */
export const beyond = (shown: Span, span?: Span): Direction | undefined =>
  span && shown.to > span.to ? "next" : span && shown.from < span.from ? "prev" : undefined;

/** The window that a move calls for. A sparse programme never looks complete: a day ahead of the screen is enough then. */
export function missingWindow(shown: Span, { complete, hours }: Loaded): Direction | undefined {
  const lacksNext = shown.to > (complete?.to ?? 0) && !(hours && hours.to > shown.to + DAY);
  const lacksPrev = shown.from < (complete?.from ?? 0) && !(hours && hours.from < shown.from - DAY);
  return lacksNext ? "next" : lacksPrev ? "prev" : undefined;
}

const asItIs = <Item>(value: unknown) => value as Item;

export const rightWindow = recordOf<TvWindow>({
  fichas: listOf(rightFicha),
  userSettings: recordOf<TvFilters>({
    onlyMine: (value) => Number(toFlag(value)),
    typeMarked: listOf(String),
    channels: (value) => listOf(asItIs<string>)([value].flat()).filter((channel) => channel && channel !== "all"),
  }),
  channels: listOf(recordOf<ChannelBroadcasts>({ id: toNumber, broadcasts: listOf(rightBroadcast) })),
  hours: listOf(recordOf<TvHour>({ hour: toNumber })),
  days: listOf(recordOf<TvDay>({ day: toNumber })),
});
