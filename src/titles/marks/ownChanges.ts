import { afterAllAnswers } from "../../app/api/request";
import { mirvela } from "../../app/mirvela";
import type { Ficha, FichaUser } from "../records";

type Change = Partial<Pick<Ficha, "rating" | "votes">> & { user: FichaUser };

/** What the user has just changed of titles, by their ids. Answers that were on their way by then don't know of it. */
const changes = new Map<number, Change>();
mirvela.onLogout.ownChanges = () => changes.clear();

/** Lets a change hold against all answers that are on their way. */
export function holdChange(titleId: number, change: Change): void {
  const held = changes.get(titleId);
  changes.set(titleId, { ...held, ...change, user: { ...held?.user, ...change.user } });
  afterAllAnswers(() => changes.delete(titleId));
}

/** A title of an answer as the user has left it. */
export function withOwnChanges<Title extends Pick<Ficha, "id" | "user">>(title: Title): Title {
  const change = changes.get(title.id);
  return change ? { ...title, ...change, user: { ...title.user, ...change.user } } : title;
}
