import type { SourceName } from "./sources";

/**
 * An answer that was on its way while the user changed what it tells of is older than his screen, and would undo his change
 * there. So changes and reads name their records: a read waits for the changes that are under way, and the answer to one that a
 * change has overtaken counts for nothing and is asked for again. Titles, whose changes come by the dozen, have `ownChanges`.
 */
type Kind =
  | SourceName
  | "activity"
  | "comment"
  | "episodes of"
  | "friend request"
  | "list"
  | "member"
  | "note"
  | "notification"
  | "person"
  | "private message"
  | "recommendation"
  | "title notifications"
  | "tv marks";

/** One record, or with its kind alone all of them. */
export type RecordName = Kind | `${Kind} ${number}`;

export interface Read {
  records: readonly RecordName[];
  /** Sends the question, each time anew. */
  send(): void;
  isWaiting?: boolean;
  /** A change has overtaken it since it was sent. */
  isOutdated?: boolean;
}

const changes = new Set<readonly RecordName[]>();
const reads = new Set<Read>();

const isWithin = (name: RecordName, other: RecordName): boolean => name === other || name.startsWith(`${other} `);
const overlap = (some: readonly RecordName[], others: readonly RecordName[]): boolean =>
  some.some((name) => others.some((other) => isWithin(name, other) || isWithin(other, name)));

/** Holds against all reads of these records until the result is called, when the service knows of the change. */
export function beginChange(records: readonly RecordName[]): () => void {
  // Its own list, so that two changes of one record end apart.
  const change = [...records];
  changes.add(change);
  for (const read of reads) read.isOutdated ||= overlap(read.records, change);
  return () => {
    changes.delete(change);
    for (const read of reads) if (read.isWaiting) startRead(read);
  };
}

/** Sends a read, at once unless a change of its records is under way. */
export function startRead(read: Read): void {
  reads.add(read);
  read.isWaiting = [...changes].some((change) => overlap(read.records, change));
  if (read.isWaiting) return;
  read.isOutdated = false;
  read.send();
}

export const endRead = (read: Read): void => void reads.delete(read);
