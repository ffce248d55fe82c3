import { serieEndings, serieStatuses } from "../../../src/detail/status/statusTables.ts";
import { statuses, type Title } from "../../catalogue/title.ts";
import { part } from "../../server/part.ts";
import type { State } from "../../server/state.ts";
import type { Viewer } from "../../titles/fichas.ts";

/** The codes of the endings that users have told, by title. */
export const endingsOf = part(() => new Map<number, number>());

/** The state of a series, and its ending, in the service's words. */
export function serieStatusOf({ id, run }: Title, state: State): { status: string; endStatus: string } {
  const ending = endingsOf(state).get(id) ?? (run?.status === statuses.ended ? id % 3 : 0);
  const status = serieStatuses.find(({ code }) => code === run?.status);
  return { status: status?.key ?? "", endStatus: (status?.hasEnded && serieEndings[ending]?.key) || "" };
}

export interface Note {
  htmlText: string;
  markdownText: string;
}

export const notesOf = part(() => new Map<string, Note>());
export const noteKey = (userId: number, titleId: number): string => `${userId} ${titleId}`;

/** The viewer's private note on a title. */
export const noteOf = ({ id }: Title, { state, user }: Viewer): Note | undefined =>
  user && notesOf(state).get(noteKey(user.id, id));
