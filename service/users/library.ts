import type { Mark } from "../../src/titles/records.ts";
import type { Catalogue } from "../catalogue/catalogue.ts";
import { Random } from "../catalogue/random.ts";
import { kinds, type Title } from "../catalogue/title.ts";
import { DAY } from "../server/clock.ts";

/** What a user keeps of titles. Times are seconds since the epoch, scores go from 1 to 10. */
export interface Library {
  marks: Map<number, { mark: Mark; time: number }>;
  titleScores: Map<number, number>;
  seasonScores: Map<number, number>;
  episodeScores: Map<number, number>;
  /** When a score was given, by kind and id ("title 12"); unknown for those that he starts with. */
  scoreTimes: Map<string, { time: number; isUpdate: boolean }>;
  /** Seen episodes, with the time of seeing. */
  viewedEpisodes: Map<number, number>;
}

/** What the demo user thinks of the best known titles, by id. */
const demoMarks: Record<number, Mark> = {
  1: "following",
  4: "favorite",
  8: "pending",
  9: "viewed",
  10: "following",
  11: "pending",
  13: "following",
  14: "favorite",
  16: "following",
  19: "following",
};

const seriesMarks: [Mark, number][] = [
  ["following", 40],
  ["pending", 22],
  ["viewed", 18],
  ["favorite", 12],
  ["abandoned", 8],
];
const filmMarks: [Mark, number][] = [
  ["viewed", 46],
  ["pending", 32],
  ["favorite", 16],
  ["abandoned", 6],
];

/** How far into a series a user is who marked it so. */
const progress: Record<Mark, [from: number, to: number]> = {
  following: [0.5, 0.95],
  pending: [0, 0],
  viewed: [1, 1],
  favorite: [1, 1],
  abandoned: [0.1, 0.4],
};

const KEEN_TITLES = 3000;

/** The collection that a user starts with, the same in every run. */
export function makeLibrary(userId: number, catalogue: Catalogue, isKeen = false): Library {
  const random = new Random(userId * 101);
  const library = emptyLibrary();
  const isDemo = userId === 7;
  for (const title of catalogue.titles) {
    const isKnown = random.chance(title.popularity > 600 ? 0.35 : 0.03) || (isKeen && title.id <= KEEN_TITLES);
    const [chosen] = random.weighted(title.kind === kinds.series ? seriesMarks : filmMarks, ([, share]) => share);
    const mark = isDemo && title.scene ? demoMarks[title.id] : isKnown ? chosen : undefined;
    if (mark) addTitle(library, title, mark, random, catalogue);
  }
  return library;
}

export const emptyLibrary = (): Library => ({
  marks: new Map(),
  titleScores: new Map(),
  seasonScores: new Map(),
  episodeScores: new Map(),
  scoreTimes: new Map(),
  viewedEpisodes: new Map(),
});

function addTitle(library: Library, title: Title, mark: Mark, random: Random, catalogue: Catalogue): void {
  const { today } = catalogue;
  const isOut = title.released < today;
  const days = random.int(1, 700);
  // Half of the marks are of the last year; the others spread over the two before it.
  const time = today - (days + Math.max(0, days - 365)) * DAY + random.int(0, 86_399);
  library.marks.set(title.id, { mark: isOut ? mark : "pending", time });
  if (!isOut) return;

  const [from, to] = progress[mark];
  const released = catalogue.episodesOf(title).filter((episode) => episode.date < today);
  const seen = released.slice(0, Math.round(released.length * (from + random.next() * (to - from))));
  for (const [i, episode] of seen.entries()) {
    library.viewedEpisodes.set(episode.id, Math.max(episode.date, time + (i - seen.length) * DAY));
  }
  const hasSeenIt = mark === "viewed" || mark === "favorite" || seen.length > 3;
  if (hasSeenIt && random.chance(0.6)) {
    const score = Math.round(random.around(title.rating + (mark === "favorite" ? 1.5 : 0.3), 1) * 2) / 2;
    library.titleScores.set(title.id, Math.min(10, Math.max(1, score)));
  }
}
