import { afterAllAnswers } from "../../app/api/request";
import { mirvela } from "../../app/mirvela";
import type { Rateable } from "../rating/ratingCopies";
import type { EpisodeUser, FichaUser } from "../records";

interface Change {
  rating?: number;
  votes?: number;
  user: FichaUser | EpisodeUser;
}

/** What the user has just changed of titles, seasons and episodes. Answers that were on their way by then don't know of it. */
const changes = new Map<`${Rateable} ${number}`, Change>();
/** By title, the next episode to see, where a mark has just moved it. */
const nextEpisodes = new Map<number, number>();

function forget(): void {
  changes.clear();
  nextEpisodes.clear();
}
mirvela.onLogout.ownChanges = forget;

/** The change itself may go out only later in this turn. */
const forgetAfterAnswers = (): void => queueMicrotask(() => afterAllAnswers(forget));

/** Lets a change of these records hold against all answers that are on their way. */
export function holdChange(kind: Rateable, ids: number[], change: Change): void {
  for (const id of ids) {
    const held = changes.get(`${kind} ${id}`);
    changes.set(`${kind} ${id}`, held ? changed(held, change) : change);
  }
  forgetAfterAnswers();
}

export function holdNextEpisode(titleId: number, episodeId: number): void {
  nextEpisodes.set(titleId, episodeId);
  forgetAfterAnswers();
}

export const hasOwnChange = ({ id }: { id: number }): boolean => changes.has(`ficha ${id}`);

/** A record of an answer as the user has left it. */
export function withOwnChanges<Own extends { id: number; user?: object }>(record: Own, kind: Rateable = "ficha"): Own {
  const change = changes.get(`${kind} ${record.id}`);
  return change ? changed(record, change) : record;
}

export const ownNextEpisode = (titleId: number, answered: number): number => nextEpisodes.get(titleId) ?? answered;

const changed = <Own extends { user?: object }>(record: Own, change: Change): Own => ({
  ...record,
  ...change,
  user: { ...record.user, ...change.user },
});
