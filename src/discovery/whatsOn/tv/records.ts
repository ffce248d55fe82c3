import type { TvChannel } from "../../../filters/records";
import type { Episode, Ficha } from "../../../titles/records";

export type { TvChannel };

/** Times are seconds since the epoch. */
export interface TvBroadcast {
  start: number;
  end: number;
  startHour: string;
  endHour: string;
  /** The programme's own name, for when no title is linked. */
  name: string;
  /** What kind of programme it is, in words. */
  section: string;
  premiere: boolean;
  /** A short label such as "VOSE"; empty when there is none. */
  version: string;
  /** Seconds to add to the device's clock before comparing it with `start` and `end`. */
  offset: number;
  /** The title on air, with its `episode` when it is one. */
  ficha?: Ficha;
  /** Only among a user's own broadcasts. */
  channel?: Pick<TvChannel, "id" | "name" | "image">;
  /** Only among the broadcasts of a title or an episode. */
  episode?: Episode;
  finalized?: boolean;
}

export interface ChannelBroadcasts extends Pick<TvChannel, "id" | "name" | "image"> {
  /** In time order. */
  broadcasts: TvBroadcast[];
}

/** A day on which a title or an episode is on air. */
export interface TvBroadcastDay {
  dayText: string;
  nowDiff: string;
  channels: (ChannelBroadcasts & TvChannel)[];
}

export interface TvHour {
  hour: number;
  hourText: string;
}

export interface TvDay {
  day: number;
  dayText: string;
}

export interface TvFilters {
  onlyMine: number | boolean;
  typeMarked: string[];
  /** Ids, "mine" or "all"; none stands for every channel. */
  channels: (string | number)[];
}

/** Where the service goes on with the programme; the app only hands it back. */
export type TvCursor = number | string | false;

/** Some hours of the programme. */
export interface TvWindow {
  fichas: Ficha[];
  userSettings: TvFilters;
  prev: TvCursor;
  next: TvCursor;
  channels: ChannelBroadcasts[];
  hours: TvHour[];
  days: TvDay[];
}

/** What is on air of a user's own titles on one day. */
export interface UpcomingBroadcasts {
  upcomingTvBroadcasts: TvBroadcast[];
  day: { nowDiff: string; weekday: string };
  userSettings: { typeMarked: string[] };
}
