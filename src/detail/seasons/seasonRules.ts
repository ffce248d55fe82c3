import { listOf, recordOf, toNumber, toText } from "../../app/api/door";
import type { Availability, Episode, Season } from "../../titles/records";
import { rightEpisode, rightSeason } from "../../titles/rightRecords";
import type { TitleSeason } from "../title/records";

const rightNumbers = recordOf<Episode>({ season: toNumber, episode: toNumber, rating: toNumber, episodeText: toText });

/** The door for the seasons of a title's answer. */
export const rightSeasons = listOf((listed): TitleSeason => {
  const season = rightSeason(listed) as unknown as TitleSeason;
  for (const episode of season.episodes) rightNumbers(rightEpisode(episode));
  return Object.assign(season, { season: toNumber(season.season), rating: toNumber(season.rating), name: toText(season.name) });
});

/** Tells seasons and episodes their title and their neighbours; those of an episode may lie in other seasons. */
export function linkSeasons(seasons: TitleSeason[], fichaId: number): void {
  for (const [i, season] of seasons.entries()) {
    Object.assign(season, { fichaId, prevSeason: seasons[i - 1]?.id, nextSeason: seasons[i + 1]?.id });
    season.user = { ...season.user, viewed: season.episodes.every(({ user }) => user?.viewed) };
  }
  const episodes = seasons.flatMap((season) => season.episodes);
  for (const [i, episode] of episodes.entries()) {
    Object.assign(episode, { fichaId, prevEpisode: episodes[i - 1]?.id, nextEpisode: episodes[i + 1]?.id });
  }
}

/** A season as the caches keep it. */
export const withEntries = (season: TitleSeason): Season => ({
  ...season,
  episodes: season.episodes.map(({ id, episode, user }) => ({ id, episode, user: { viewed: Boolean(user?.viewed) } })),
});

/** The specials, season 0, take no part in what is done to a whole series. */
export const regularSeasons = <Each extends { season: number }>(seasons: Each[]): Each[] =>
  seasons.filter(({ season }) => season > 0);

/** Where the user goes on watching; the latest season when he has seen them all. */
export function seasonShownFirst(seasons: TitleSeason[], pendingEpisode: number): TitleSeason | undefined {
  const pending = seasons.find(({ episodes }) => episodes.some(({ id }) => id === pendingEpisode));
  if (pending) return pending;
  const regular = regularSeasons(seasons);
  if (!regular.every(({ user }) => user?.viewed)) return regular[0];
  const highest = Math.max(...regular.map(({ season }) => season));
  return regular.find(({ season }) => season === highest);
}

/** The sites that get a logo, and whether the user hides others. */
export function shownSites(sites: Availability[] = [], hidden: ReadonlySet<number>) {
  const shown = sites.filter(({ id }) => !hidden.has(id));
  return { availableIn: shown, availableHidden: shown.length < sites.length };
}

/** The width that a season's logos may take beside the button that marks it. */
export const roomForLogos = (windowWidth: number, hasImage: boolean): number => windowWidth - (hasImage ? 280 : 220);

/** How many of a season's logos show. When not all do, the dot that says so needs room too. */
export function fittingLogos(count: number, room: number): number {
  const [logo, dot] = [22, 14];
  return count * logo <= room ? count : Math.max(0, Math.floor((room - dot) / logo));
}

/** The episodes of the numbered seasons up to this one; none when it isn't among them. */
export function episodesUpTo(seasons: Season[], episodeId: number): Season["episodes"] {
  const episodes = regularSeasons(seasons).flatMap((season) => season.episodes);
  return episodes.slice(0, episodes.findIndex(({ id }) => id === episodeId) + 1);
}
