/*
 * Turns a series' run into seasons with named, dated and scored episodes. One generator, seeded
 * from the title's id, passes through the seasons in order, and the specials are drawn last, so
 * having them changes nothing in the seasons before. Dates come in as a function, since numbered
 * seasons follow the run's rhythm and specials don't.
 */
import { inventEpisodeName } from "./names.ts";
import { Random } from "./random.ts";
import { episodeDate } from "./runs.ts";
import type { Title } from "./title.ts";

export interface EpisodeData {
  id: number;
  titleId: number;
  season: number;
  number: number;
  name: string;
  /** Seconds since the epoch. */
  date: number;
  rating: number;
  votes: number;
}

export interface SeasonData {
  id: number;
  titleId: number;
  /** 0 is the specials season. */
  number: number;
  name: string;
  year: number;
  rating: number;
  votes: number;
  episodes: EpisodeData[];
}

/** Ids tell where they belong: a season's title, an episode's season and title. */
const seasonId = (titleId: number, season: number): number => titleId * 100 + season;
/**
 * Title 12, season 3, episode 5 gives 1203 and then 120305; dividing that by 10,000 leads back to
 * 12. This holds while season and episode numbers stay below 100.
 */
const episodeId = (titleId: number, season: number, number: number): number => seasonId(titleId, season) * 100 + number;
export const titleOfSeason = (id: number): number => Math.floor(id / 100);
export const titleOfEpisode = (id: number): number => Math.floor(id / 10_000);

/** A series' seasons in order, the specials last. */
export function makeSeasons(title: Title, today: number): SeasonData[] {
  const { run } = title;
  if (!run) return [];
  const random = new Random(title.id * 31);
  const seasons = run.episodes.map((count, i) =>
    makeSeason(random, title, i + 1, count, today, (index) => episodeDate(run, i, index)),
  );
  if (!run.specials) return seasons;
  // Specials lie 7,000,000 seconds apart, about 81 days, counted from the start of the first
  // season.
  return [...seasons, makeSeason(random, title, 0, run.specials, today, (index) => run.starts[0]! + index * 7_000_000)];
}

function makeSeason(
  random: Random,
  title: Title,
  number: number,
  count: number,
  today: number,
  date: (index: number) => number,
): SeasonData {
  const quality = title.rating + random.around(0.2, 0.4);
  // Anything not out yet, or in a title without votes, scores 0. Otherwise 1400 title votes become
  // 103 to 178 here. The season makes its own call, so its rating is not the average of its
  // episodes.
  const score = (released: number): { rating: number; votes: number } =>
    title.votes && released < today
      ? {
          rating: Math.min(9.8, Math.max(1, quality + random.around(0, 0.35))),
          votes: 3 + Math.round(title.votes / random.int(8, 14)),
        }
      : { rating: 0, votes: 0 };
  const episodes = Array.from({ length: count }, (_, index): EpisodeData => {
    const released = date(index);
    return {
      id: episodeId(title.id, number, index + 1),
      titleId: title.id,
      season: number,
      number: index + 1,
      name: inventEpisodeName(random),
      date: released,
      ...score(released),
    };
  });
  return {
    id: seasonId(title.id, number),
    titleId: title.id,
    number,
    name: number ? `Temporada ${number}` : "Extras",
    year: new Date(date(0) * 1000).getFullYear(),
    episodes,
    ...score(date(0)),
  };
}

export const episodeText = ({ number }: EpisodeData): string => String(number).padStart(2, "0");

/** Such as "2X05". */
export const episodeLabel = (episode: EpisodeData): string => `${episode.season}X${episodeText(episode)}`;
