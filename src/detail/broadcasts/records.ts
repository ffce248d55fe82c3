import type { Episode } from "../../titles/records";

/** What the detail screens read of a broadcast. Times are seconds since the epoch. */
export interface Showing {
  start: number;
  end: number;
  startHour: string;
  endHour: string;
  /** Added to the device's clock before it is compared with `start` and `end`. */
  offset?: number;
  finalized?: boolean;
  premiere?: boolean;
  version?: string;
  episode?: Pick<Episode, "id" | "season" | "episodeText" | "name" | "user">;
}

export interface DayChannel {
  id: number;
  name: string;
  image: string;
  /** Among the channels that the user has chosen. */
  userChannel: boolean;
  broadcasts: Showing[];
}

export interface TvBroadcastDay {
  dayText: string;
  nowDiff: string;
  channels: DayChannel[];
}
