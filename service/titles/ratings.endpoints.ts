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
  refusal?: NotReleased;
}

const findTitle = (call: Call): Rateable => {
  const title = titleOf(call, call.number("fichaId"));
  return { kind: "title", record: title, own: (library) => library.titleScores, refusal: notReleased(title, call) };
};

const findSeason = (call: Call): Rateable => {
  const season = found(call.state.catalogue.season(call.number("seasonId")));
  return {
    kind: "season",
    record: season,
    own: (library) => library.seasonScores,
    refusal: notYet(call, season.episodes[0]?.date ?? 0),
  };
};

const findEpisode = (call: Call): Rateable => {
  const episode = found(call.state.catalogue.episode(call.number("episodeId")));
  return { kind: "episode", record: episode, own: (library) => library.episodeScores, refusal: notYet(call, episode.date) };
};

const notYet = ({ state: { clock } }: Call, date: number): NotReleased | undefined =>
  date > clock.now() ? { date: clock.date(date, true) } : undefined;

/** Declares how one kind of record is rated and how the score is taken back. */
function rateable(name: string, version: string, find: (call: Call) => Rateable): void {
  const change = (call: Call, score: number): { result: true } => {
    const { kind, record, own } = find(call);
    const scores = own(call.account.library);
    call.state.scores.change(kind, record, scores.get(record.id) ?? 0, score);
    if (score) scores.set(record.id, score);
    else scores.delete(record.id);
    return { result: true };
  };
  set(`rating_${name}`, version, (call) => {
    const { refusal } = find(call);
    if (refusal) throw refuse(NOT_RELEASED, refusal);
    return change(call, Math.min(10, Math.max(1, call.number("rating"))));
  });
  set(`delete_rating_${name}`, "v1", (call) => change(call, 0));
}

rateable("ficha", "v1.1", findTitle);
rateable("season", "v1", findSeason);
rateable("episode", "v1.1", findEpisode);
