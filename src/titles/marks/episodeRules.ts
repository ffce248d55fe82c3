import { clamp } from "../../app/values/numbers";
import type { Episode, Season } from "../records";

/** Counts the episodes of the numbered seasons up to the last one that is out. */
export function countReleased(seasons: Season[], lastAvailable = 0): { availableEpisodes: number; viewedEpisodes: number } {
  const episodes = seasons.filter(({ season }) => season > 0).flatMap((season) => season.episodes);
  const last = episodes.findIndex(({ id }) => id === lastAvailable);
  const released = last < 0 ? episodes : episodes.slice(0, last + 1);
  return { availableEpisodes: released.length, viewedEpisodes: released.filter(({ user }) => user.viewed).length };
}

export const percentage = (seen: number, available: number): number => (available ? (100 * seen) / available : 0);

/** How many episodes have been seen once one of them is marked or unmarked. */
export function seenAfter(seen: number, available: number, wasViewed: boolean, isViewed: boolean): number {
  const now = seen + Number(isViewed) - Number(wasViewed);
  return clamp(now, 0, available);
}

/** The progress of a series in words; its percentage stands apart. Where the line is too short, what is left goes as a whole. */
export function progressText(seen: number, available: number): string {
  const left = available - seen;
  return `${seen}/${available} capítulos${left > 1 ? ` ·\u00a0${left}\u00a0restantes` : ""}`;
}

/** Marks episodes in the seasons that hold them, and answers those seasons. */
export function markInSeasons(seasons: Season[], episodeIds: Set<number>, viewed: boolean): Season[] {
  const holding = seasons.filter(({ episodes }) => episodes.some(({ id }) => episodeIds.has(id)));
  for (const season of holding) {
    for (const episode of season.episodes) if (episodeIds.has(episode.id)) episode.user = { ...episode.user, viewed };
    season.user = { ...season.user, viewed: season.episodes.every(({ user }) => user.viewed) };
  }
  return holding;
}

/** The picture of an episode's mark, by whether it has been seen. */
export function episodePicture(viewed: boolean, isDark: boolean): string {
  if (viewed) return "episode_orange.svg";
  return isDark ? "episode_dark_grey_invert.svg" : "episode_dark_grey.svg";
}

/** Such as "2X05". */
export const episodeLabel = ({ season, episodeText }: Pick<Episode, "season" | "episodeText">): string =>
  `${season}X${episodeText}`;
