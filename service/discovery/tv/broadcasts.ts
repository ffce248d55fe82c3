/*
 * Turns the slots of the TV schedule into the records that answers carry. `bareBroadcast` supplies
 * the fields of the slot itself; `toBroadcast` adds the title for lists that mix titles, while
 * `titleBroadcasts` leaves it out and groups one title's slots by day and then by channel.
 * Whatever depends on the asking user, such as hidden channels and the pending episode, comes in
 * through `viewer`.
 */
import type { TvBroadcast, TvBroadcastDay } from "../../../src/discovery/whatsOn/tv/records.ts";
import type { Episode } from "../../../src/titles/records.ts";
import { type ChannelEntry, channels } from "../../catalogue/channels.ts";
import type { Title } from "../../catalogue/title.ts";
import { channelImage } from "../../pictures/images.ts";
import { hourText, startOfDay } from "../../server/clock.ts";
import { addDays, dayDistance, dayText } from "../../server/days.ts";
import { pendingEpisode, toEpisode, toFicha, type Viewer } from "../../titles/fichas.ts";
import { type Slot, slotsOn } from "./schedule.ts";

/** How far ahead a title's broadcasts are known. */
const DAYS_AHEAD = 7;

export const toChannel = ({ id, name }: ChannelEntry) => ({ id, name, image: channelImage(id) });

function bareBroadcast({ start, end, name, section, premiere, version }: Slot): TvBroadcast {
  return { start, end, startHour: hourText(start), endHour: hourText(end), name, section, premiere, version, offset: 0 };
}

/**
 * Gives undefined for a show without a title and for a title shown without an episode, so callers
 * need no check of their own.
 */
function episodeOf({ title, episode }: Slot, viewer: Viewer): Episode | undefined {
  if (!title || !episode) return undefined;
  const record = toEpisode(episode, title, viewer);
  // The inner spread keeps the other user fields of the record; only `pending` is replaced, and it
  // is true for the one episode that `pendingEpisode` names.
  return { ...record, user: { ...record.user, pending: pendingEpisode(title, viewer)?.id === episode.id } };
}

/** A broadcast with its title, as lists of many titles carry it. */
export function toBroadcast(slot: Slot, viewer: Viewer): TvBroadcast {
  const ficha = slot.title && { ...toFicha(slot.title, viewer), episode: episodeOf(slot, viewer) };
  return { ...bareBroadcast(slot), ficha };
}

/** The `tvBroadcasts` of a title's screen, or with `episodeId` those of an episode's: from today on, by day and channel. */
export function titleBroadcasts(title: Title, viewer: Viewer, episodeId?: number): TvBroadcastDay[] {
  const now = viewer.state.clock.now();
  return Array.from({ length: DAYS_AHEAD }, (_, i) => addDays(startOfDay(now), i)).flatMap((day) => {
    // Titles are compared by identity, so `title` has to be the very object that the catalogue
    // holds. Without an `episodeId` every episode passes.
    const slots = slotsOn(day, viewer.state).filter(
      (slot) => slot.title === title && (!episodeId || slot.episode?.id === episodeId),
    );
    const onAir = channels
      .map((channel) => ({
        ...toChannel(channel),
        userChannel: !viewer.user?.hiddenChannels.has(channel.id),
        broadcasts: slots
          .filter((slot) => slot.channel === channel)
          .map((slot) => ({ ...bareBroadcast(slot), episode: episodeOf(slot, viewer), finalized: slot.end < now })),
      }))
      .filter(({ broadcasts }) => broadcasts.length);
    // An empty array vanishes in `flatMap`, so days without a broadcast are left out: with slots
    // on the first and fourth day, two entries come back, not seven.
    return onAir.length ? { dayText: dayText(day), nowDiff: dayDistance(day, now), channels: onAir } : [];
  });
}
