/*
 * Makes up a TV schedule from the catalogue. `slotsOn` has `fillDay` lay programmes end to end on
 * every channel from the start of a day to midnight, then keeps the result in the `days` map for
 * later requests. `fillDay` picks between titles, for which `showing` chooses an episode and a
 * length, and the fixed `shows`. Its random numbers are seeded by day and channel, so a day's
 * slots depend on neither the order in which days are asked for nor the other channels.
 */
import type { Catalogue } from "../../catalogue/catalogue.ts";
import { type ChannelEntry, channels } from "../../catalogue/channels.ts";
import { Random } from "../../catalogue/random.ts";
import type { EpisodeData } from "../../catalogue/seasons.ts";
import { kinds, type Title } from "../../catalogue/title.ts";
import { HOUR } from "../../server/clock.ts";
import { addDays, daysBetween } from "../../server/days.ts";
import { part } from "../../server/part.ts";
import type { State } from "../../server/state.ts";
import { kindNames } from "../../titles/fichas.ts";

/** One programme on one channel. */
export interface Slot {
  channel: ChannelEntry;
  /**
   * In seconds, like `end`. On one channel each slot starts where the one before ended.
   */
  start: number;
  end: number;
  name: string;
  section: string;
  premiere: boolean;
  version: string;
  /**
   * Left out for the fixed shows, which belong to no catalogue title.
   */
  title?: Title;
  episode?: EpisodeData;
}

type Programme = Pick<Slot, "name" | "section" | "title" | "episode"> & { minutes: number };

const shows: Programme[] = [
  { name: "Noticias", section: "Informativo", minutes: 45 },
  { name: "El tiempo", section: "Informativo", minutes: 15 },
  { name: "Mesa para seis", section: "Cocina", minutes: 60 },
  { name: "La última casilla", section: "Concurso", minutes: 75 },
  { name: "Tiempo de descuento", section: "Deportes", minutes: 90 },
  { name: "A pie de calle", section: "Magacín", minutes: 120 },
  { name: "Cara B", section: "Música", minutes: 30 },
];

/** Fills what is left of a day. */
const lateShow: Programme = { name: "Al filo de la medianoche", section: "Magacín", minutes: 24 * 60 };

/** The best known series is on every evening on these channels, from about this hour on. */
const houseHours: Record<number, number> = { 1: 21, 10: 17 };

const schedules = part(({ catalogue }) => {
  // Titles that come out today or later are not broadcast, whichever day is being filled.
  const titles = catalogue.titles.filter(({ released }) => released < catalogue.today);
  return { titles, known: titles.filter(({ scene }) => scene), days: new Map<number, Slot[]>() };
});

/** All that is on air on the day that begins at `day`, channel by channel and around the clock. */
export function slotsOn(day: number, state: State): Slot[] {
  const { days } = schedules(state);
  // Later calls get this same array, so callers must not sort or change it in place; they filter
  // first, which copies.
  const slots = days.get(day) ?? channels.flatMap((channel) => fillDay(channel, day, state));
  days.set(day, slots);
  return slots;
}

function fillDay(channel: ChannelEntry, day: number, state: State): Slot[] {
  const { catalogue } = state;
  const { titles, known } = schedules(state);
  // One day apart on channel 10 gives 1 * 1009 + 10 = 1019. The factor keeps the seeds of
  // neighbouring days apart as long as channel ids stay below 1009. Every draw below moves the
  // sequence on, so adding or reordering one changes the rest of the day.
  const random = new Random(daysBetween(catalogue.today, day) * 1009 + channel.id);
  const midnight = addDays(day, 1);
  const slots: Slot[] = [];
  // A channel without a house hour gets 99, which lies beyond midnight, so the series never comes
  // up there by this route.
  let houseTime = day + (houseHours[channel.id] ?? 99) * HOUR;
  for (let start = day; start < midnight; ) {
    const isHouse = start >= houseTime;
    // Pushed to midnight, which `start` never reaches inside the loop, so the house series is
    // placed once a day.
    if (isHouse) houseTime = midnight;
    // Outside the house hour, 62% of the picks are titles, and 6% of those are drawn from the
    // known ones alone; otherwise `title` is false and a fixed show follows.
    const title = isHouse ? known[0] : random.chance(0.62) && random.pick(random.chance(0.06) ? known : titles);
    const planned = title ? showing(title, day, random, catalogue) : random.pick(shows);
    // Avoids a remainder of less than 20 minutes. A 45 minute programme at 23:00 would end at
    // 23:45, after 23:40, so the late show takes its place and runs from 23:00 to midnight.
    const { minutes, ...programme } = start + planned.minutes * 60 > midnight - 1200 ? lateShow : planned;
    const end = Math.min(midnight, start + minutes * 60);
    const version = programme.title && random.chance(0.1) ? "VOSE" : "";
    slots.push({ ...programme, channel, start, end, version, premiere: Boolean(programme.title) && random.chance(0.1) });
    start = end;
  }
  return slots;
}

/** Of a series, one of its latest episodes. */
function showing(title: Title, day: number, random: Random, catalogue: Catalogue): Programme {
  // For a day to come, episodes dated before that day count as out; for a past day the limit stays
  // at today.
  const out = catalogue.episodesOf(title).filter(({ date }) => date < Math.max(day, catalogue.today));
  // Rounds the length up to five minutes and adds five more: 93 minutes become 95 and then 100.
  return {
    name: title.name,
    section: title.kind === kinds.film ? "Cine" : kindNames[title.kind],
    minutes: Math.ceil(title.duration / 5) * 5 + 5,
    title,
    episode: random.pick(out.slice(-8)),
  };
}
