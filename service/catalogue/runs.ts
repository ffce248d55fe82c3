import { DAY, HOUR } from "../server/clock.ts";
import type { Random } from "./random.ts";
import { type Run, type Status, statuses } from "./title.ts";

const WEEK = 7 * DAY;

/** How often a series is in each state. */
const shares: [Status, number][] = [
  [statuses.ended, 36],
  [statuses.onAir, 20],
  [statuses.newSeason, 13],
  [statuses.cancelled, 11],
  [statuses.renewal, 10],
  [statuses.pause, 6],
  [statuses.premiere, 4],
];

/** Makes a series' seasons from its state, so that what is on air is on air today, whatever day that is. */
export function makeRun(random: Random, today: number): Run {
  const [status] = random.weighted(shares, ([, share]) => share);
  return runWith(
    random,
    status,
    random.weighted([1, 2, 3, 4, 5, 6, 8], (count) => 1 / count),
    today,
  );
}

export function runWith(random: Random, status: Status, seasons: number, today: number): Run {
  const count = status === statuses.premiere ? 1 : seasons;
  const typical = random.pick([6, 8, 8, 10, 10, 13]);
  const episodes = Array.from({ length: count }, () => Math.max(4, typical + random.int(-1, 1)));
  const last = episodes[count - 1]!;
  const active = status === statuses.onAir || status === statuses.pause;
  const rhythm = active || random.chance(0.6) ? 7 : 0;
  const length = rhythm * DAY * (last - 1);
  const beforeBreak = status === statuses.pause ? Math.floor(last / 2) : undefined;

  const latest = {
    [statuses.onAir]: () => today - random.int(1, last - 2) * WEEK - random.int(0, 6) * DAY,
    [statuses.pause]: () => today - (beforeBreak! - 1 + random.int(1, 5)) * WEEK,
    [statuses.premiere]: () => today + random.int(6, 200) * DAY,
    [statuses.newSeason]: () => today - length - random.int(20, 300) * DAY,
    [statuses.renewal]: () => today - length - random.int(10, 120) * DAY,
    [statuses.ended]: () => today - length - random.int(1, 28) * 365 * DAY - random.int(0, 364) * DAY,
    [statuses.cancelled]: () => today - length - random.int(1, 14) * 365 * DAY - random.int(0, 364) * DAY,
  }[status]();

  const between = random.int(48, 62) * WEEK;
  const starts = episodes.map((_, i) => latest - (count - 1 - i) * between + 21.5 * HOUR);
  return { status, starts, episodes, rhythm, beforeBreak, specials: random.chance(0.25) ? random.int(1, 3) : 0 };
}

/** Weeks without an episode in the middle of a season. */
const BREAK = 9;

/** When an episode comes out; `season` and `index` count from 0. */
export function episodeDate(run: Run, season: number, index: number): number {
  const inBreak = run.beforeBreak !== undefined && season === run.starts.length - 1 && index >= run.beforeBreak;
  return run.starts[season]! + index * run.rhythm * DAY + (inBreak ? BREAK * WEEK : 0);
}
