/*
 * Gives and takes back scores for titles, seasons and episodes through one common path. A finder
 * turns the request into a Rateable, rate checks that it is out and limits the score, and change
 * updates the user's library and the shared average together. Deleting goes straight to change
 * with 0.
 */
import type { NotReleased } from "../../src/titles/records.ts";
import { type Call, found, refuse, set } from "../server/endpoint.ts";
import type { Library } from "../users/library.ts";
import type { Score, Scored } from "../users/scores.ts";
import { notReleased } from "./fichas.ts";
import { titleOf } from "./titles.endpoints.ts";

/** Nobody can rate what has not come out yet. */
const NOT_RELEASED = 30;

interface Rateable {
  kind: Scored;
  record: Score & { id: number };
  /** Where the user's own scores of this kind are. */
  own(library: Library): Map<number, number>;
  /**
   * Set when the record is not out yet. Only rate looks at it; taking a score back does not.
   */
  refusal?: NotReleased;
}

const findTitle = (call: Call<"fichaId">): Rateable => {
  const title = titleOf(call, call.number("fichaId"));
  return { kind: "title", record: title, own: (library) => library.titleScores, refusal: notReleased(title, call) };
};

/**
 * A season's release is that of its first listed episode; one without episodes gets date 0 and so
 * counts as out.
 */
const findSeason = (call: Call<"seasonId">): Rateable => {
  const season = found(call.state.catalogue.season(call.number("seasonId")));
  return {
    kind: "season",
    record: season,
    own: (library) => library.seasonScores,
    refusal: notYet(call, season.episodes[0]?.date ?? 0),
  };
};

const findEpisode = (call: Call<"episodeId">): Rateable => {
  const episode = found(call.state.catalogue.episode(call.number("episodeId")));
  return { kind: "episode", record: episode, own: (library) => library.episodeScores, refusal: notYet(call, episode.date) };
};

const notYet = ({ state: { clock } }: Call, date: number): NotReleased | undefined =>
  date > clock.now() ? { date: clock.date(date, true) } : undefined;

/** Gives a record the user's score, or takes it back with 0. */
function change(call: Call, { kind, record, own }: Rateable, score: number): { result: true } {
  const { library } = call.account;
  const scores = own(library);
  // This must run before the score is stored or deleted, because has tells a first score from a
  // changed one.
  library.scoreTimes.set(`${kind} ${record.id}`, { time: call.state.clock.now(), isUpdate: scores.has(record.id) });
  // The average needs the old score, so it is read before the map changes. With 3 votes averaging
  // 8, a first score of 4 gives (24 + 4) / 4 = 7; changing it to 8 gives (28 - 4 + 8) / 4 = 8,
  // still with 4 votes.
  call.state.scores.change(kind, record, scores.get(record.id) ?? 0, score);
  if (score) scores.set(record.id, score);
  else scores.delete(record.id);
  return { result: true };
}

function rate(call: Call<"rating">, rateable: Rateable): { result: true } {
  if (rateable.refusal) throw refuse(NOT_RELEASED, rateable.refusal);
  // The lower limit keeps a requested 0 from acting as a deletion: it becomes 1, and 12 becomes
  // 10.
  return change(call, rateable, Math.min(10, Math.max(1, call.number("rating"))));
}

set("rating_ficha", "v1.1", (call) => rate(call, findTitle(call)));
set("delete_rating_ficha", "v1", (call) => change(call, findTitle(call), 0));
set("rating_season", "v1", (call) => rate(call, findSeason(call)));
set("delete_rating_season", "v1", (call) => change(call, findSeason(call), 0));
set("rating_episode", "v1.1", (call) => rate(call, findEpisode(call)));
set("delete_rating_episode", "v1", (call) => change(call, findEpisode(call), 0));
