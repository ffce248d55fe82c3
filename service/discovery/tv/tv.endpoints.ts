/*
 * Answers which of the viewer's own titles are on air on one day, as a single list across
 * channels. The choice of `typeMarked` codes can be kept per account, in memory shared through
 * `homeChoices`, and is used when a later request names none.
 */
import { allTypeMarked } from "../../../src/filters/engine/typeMarked.ts";
import { startOfDay } from "../../server/clock.ts";
import { addDays, dayDistance, weekdayText } from "../../server/days.ts";
import { get } from "../../server/endpoint.ts";
import { part } from "../../server/part.ts";
import { isTypeMarked } from "../typeMarked.ts";
import { toBroadcast, toChannel } from "./broadcasts.ts";
import { slotsOn } from "./schedule.ts";

const homeChoices = part(() => new Map<number, string[]>());

get("upcoming_tv_broadcasts", "v1.1", (call) => {
  const { state, account } = call;
  const saved = homeChoices(state);
  // Saving comes before the choice is read, though codes sent with the request win in any case.
  // After them come the saved ones, then the default.
  if (call.flag("save")) saved.set(account.id, call.list("typeMarked"));
  const typeMarked = call.has("typeMarked") ? call.list("typeMarked") : (saved.get(account.id) ?? allTypeMarked);
  const now = state.clock.now();
  const day = addDays(startOfDay(now), call.number("daysToAdd"));
  // The first filter makes a new array, which matters because `sort` works in place and the
  // schedule's own array is shared. At 20:00 a slot from 21:00 precedes one that ended at 19:00.
  const upcomingTvBroadcasts = slotsOn(day, state)
    .filter(({ channel }) => !account.hiddenChannels.has(channel.id))
    .filter(({ title, episode }) => title && isTypeMarked(typeMarked, call, title, episode))
    // What can still be seen comes first.
    .sort((one, other) => Number(one.end < now) - Number(other.end < now) || one.start - other.start)
    .map((slot) => ({ ...toBroadcast(slot, call), channel: toChannel(slot.channel) }));
  return {
    result: {
      upcomingTvBroadcasts,
      day: { nowDiff: dayDistance(day, now), weekday: weekdayText(day) },
      userSettings: { typeMarked },
    },
  };
});
