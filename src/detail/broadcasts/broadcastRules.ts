import { listOf, optional, recordOf, toFlag, toNumber } from "../../app/api/door";
import type { DayChannel, Showing, TvBroadcastDay } from "./records";

/** How many days with one of the user's channels show before "Más días". */
const SHOWN_DAYS = 2;

export const rightDays = listOf(
  recordOf<TvBroadcastDay>({
    channels: listOf(
      recordOf<DayChannel>({
        id: toNumber,
        userChannel: toFlag,
        broadcasts: listOf(
          recordOf<Showing>({
            start: toNumber,
            end: toNumber,
            offset: toNumber,
            finalized: toFlag,
            premiere: toFlag,
            episode: optional(recordOf<NonNullable<Showing["episode"]>>({ id: toNumber, user: recordOf({ viewed: toFlag }) })),
          }),
        ),
      }),
    ),
  }),
);

/** A broadcast, or the time between two. */
export type Tile = Showing & { separator?: true };

/** A channel's broadcasts, with a gap before each that starts after all earlier ones have ended. */
export function withGaps(broadcasts: Showing[]): Tile[] {
  let last: Showing | undefined;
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

/** How much of a broadcast has run, in per cent. */
export function progressAt(now: number, start: number, end: number): { percent: number; over: boolean } {
  if (now > end) return { percent: 100, over: true };
  return { percent: now <= start ? 0 : (100 * (now - start)) / (end - start), over: false };
}
