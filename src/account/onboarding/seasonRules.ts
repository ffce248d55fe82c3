import { listOf, recordOf, toNumber, toText } from "../../app/api/door";
import type { SeriesEpisodes, ShortEpisode } from "./endpoints";

const rightEpisode = recordOf<ShortEpisode>({ id: toNumber, season: toNumber, episodeText: toText });

export const rightSeries = recordOf<SeriesEpisodes>({
  id: toNumber,
  posterColor: toText,
  lastAvailableEpisode: toNumber,
  seasons: listOf(recordOf({ season: toNumber, episodes: listOf(rightEpisode) })),
});

export interface AvailableSeason {
  season: number;
  episodes: ShortEpisode[];
  /** More of it is still to come. */
  notAllAvailable: boolean;
}

/** The numbered seasons that have begun, each with its episodes that are out. */
export function availableSeasons({ seasons, lastAvailableEpisode }: SeriesEpisodes): AvailableSeason[] {
  if (!lastAvailableEpisode) return [];
  const available: AvailableSeason[] = [];
  for (const { season, episodes } of seasons) {
    const out = episodes.findIndex(({ id }) => id === lastAvailableEpisode) + 1;
    const count = out || episodes.length;
    if (season > 0) available.push({ season, episodes: episodes.slice(0, count), notAllAvailable: count < episodes.length });
    if (out) break;
  }
  return available;
}

export const seenEpisodes = (series: SeriesEpisodes, lastSeen = 0): ShortEpisode[] =>
  availableSeasons(series).flatMap(({ season, episodes }) => (season <= lastSeen ? episodes : []));

/** A tap says "seen up to here"; on the last seen season it takes all back. */
export const afterTap = (tapped: number, lastSeen = 0): number => (tapped === lastSeen ? 0 : tapped);
