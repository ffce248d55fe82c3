import { listOf, recordOf, toFlag, toNumber } from "../../app/api/door";
import { rightBroadcast } from "../../discovery/whatsOn/tv/broadcastRules";
import type { TvBroadcast, TvBroadcastDay } from "../../discovery/whatsOn/tv/records";

/** How many days with one of the user's channels show before "Más días". */
const SHOWN_DAYS = 2;

const rightChannel = recordOf<TvBroadcastDay["channels"][number]>({
  id: toNumber,
  userChannel: toFlag,
  broadcasts: listOf(rightBroadcast),
});
export const rightDays = listOf(recordOf<TvBroadcastDay>({ channels: listOf(rightChannel) }));

/** A broadcast, or the time between two. */
export type Tile = Pick<TvBroadcast, "start" | "end" | "startHour" | "endHour"> & Partial<TvBroadcast> & { separator?: true };

/** A channel's broadcasts, with a gap before each that starts after all earlier ones have ended. */
export function withGaps(broadcasts: Tile[]): Tile[] {
  let last: Tile | undefined;
  return broadcasts.flatMap((next): Tile[] => {
    const before = last;
    if (!last || next.end > last.end) last = next;
    if (!before || next.start <= before.end) return [next];
    const times = { start: before.end, startHour: before.endHour, end: next.start, endHour: next.startHour };
    return [{ ...times, separator: true, offset: next.offset, finalized: next.finalized }, next];
  });
}

/** Which days are folded at first, and what the two buttons count. */
export function fichaTvBroadcastsPrepare(given: TvBroadcastDay[]) {
  let ownDays = 0;
  const days = given.map((day) => {
    const allChannelsHidden = !day.channels.some(({ userChannel }) => userChannel);
    if (!allChannelsHidden) ownDays++;
    return { ...day, allChannelsHidden, hiddenDay: ownDays > SHOWN_DAYS };
  });
  const others = given.flatMap(({ channels }) => channels).filter(({ userChannel }) => !userChannel);
  return { days, hiddenDays: Math.max(ownDays - SHOWN_DAYS, 0), hiddenChannels: new Set(others.map(({ id }) => id)).size };
}
