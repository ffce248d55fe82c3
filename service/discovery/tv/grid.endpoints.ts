/*
 * Answers the programme grid: a window of whole hours, with a row for each wanted channel that has
 * something in it. The request's filters pass through `savedFilters` first, and the settings that
 * come out decide both the window's length and which slots and channels remain. The slots come
 * from `slotsOn` a day at a time and are then cut down to the window. The answer's `prev` and
 * `next` are the window's two ends, from which the neighbouring windows are asked for.
 */
import type { TvFilters } from "../../../src/discovery/whatsOn/tv/records.ts";
import { channels } from "../../catalogue/channels.ts";
import { HOUR, hourText, startOfDay } from "../../server/clock.ts";
import { addDays, dayText } from "../../server/days.ts";
import { get } from "../../server/endpoint.ts";
import { savedFilters } from "../savedFilters.ts";
import { isTypeMarked } from "../typeMarked.ts";
import { toBroadcast, toChannel } from "./broadcasts.ts";
import { slotsOn } from "./schedule.ts";

const saved = savedFilters<TvFilters>({ onlyMine: false, typeMarked: [], channels: ["all"] });

/** A cursor is the time at which a window meets the one before. */
get("tv_broadcasts", "v1.1", (call) => {
  const { state, user } = call;
  const sent = { onlyMine: call.flag("onlyMine"), typeMarked: call.list("typeMarked"), channels: call.list("channels") };
  const userSettings = saved.take(call, sent);
  const { onlyMine, typeMarked, channels: wanted } = userSettings;
  // A user's own titles are few and far between.
  const count = onlyMine ? 24 : 6;
  // Rounds down to the hour and goes two hours back, so that what is already running is in view:
  // at 21:40 the window opens at 19:00.
  const opening = (Math.floor(state.clock.now() / HOUR) - 2) * HOUR;
  // `prev` is where the earlier window must end, hence the subtraction; `next` is where the later
  // one starts. A missing or zero `next` falls back to the opening window.
  const from = call.has("prev") ? call.number("prev") - count * HOUR : call.number("next") || opening;
  const to = from + count * HOUR;

  // The schedule is kept by day, and a window can cross midnight: six hours from 19:00 end at
  // 01:00 and need two days.
  const days: number[] = [];
  for (let day = startOfDay(from); day < to; day = addDays(day, 1)) days.push(day);
  const slots = days
    .flatMap((day) => slotsOn(day, state))
    .filter(({ start, end }) => end > from && start < to)
    .filter(({ title, episode }) => !onlyMine || (title && isTypeMarked(typeMarked, call, title, episode)));
  // An empty list wants every channel. Codes add up, so "mine" together with an id gives the
  // user's channels and that one; without a user, "mine" hides nothing.
  const isWanted = (id: number) =>
    !wanted.length ||
    wanted.some((each) => (each === "mine" ? !user?.hiddenChannels.has(id) : each === "all" || Number(each) === id));
  const rows = channels
    .filter(({ id }) => isWanted(id))
    .map((channel) => ({
      ...toChannel(channel),
      broadcasts: slots.filter((slot) => slot.channel === channel).map((slot) => toBroadcast(slot, call)),
    }));
  return {
    result: {
      fichas: [],
      userSettings,
      prev: from,
      next: to,
      channels: rows.filter(({ broadcasts }) => broadcasts.length),
      hours: Array.from({ length: count }, (_, i) => from + i * HOUR).map((hour) => ({ hour, hourText: hourText(hour) })),
      days: days.map((day) => ({ day, dayText: dayText(day) })),
    },
  };
});
