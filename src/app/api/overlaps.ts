import type { SourceName } from "./sources";

/**
 * An answer that was on its way while the user changed what it tells of is older than his screen, and would undo his change
 * there. So changes and reads name their records: the answer to a read that a change has overtaken counts for nothing and is
 * asked for again. Titles, whose changes come by the dozen, have `ownChanges`.
 *
 * A change may take long, or get no answer at all. So reads wait for its first moments only, and what it has done is shown once
 * more where an answer had to be drawn without knowing of it.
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

export interface Change {
  records: readonly RecordName[];
  /** Shows it once more, on whatever has been drawn since. */
  showAgain?(): void;
  /** It may yet take long, and forms don't wait for it: they don't send it back, or show it before they are drawn. */
  untilAnswered?: boolean;
  /** It was another user's. */
  isPointless?(): boolean;
}

export interface Read {
  records: readonly RecordName[];
  /** What it brings is sent back as a whole: without a change under way it would undo that. */
  fillsForm?: boolean;
  /** Sends the question, each time anew. */
  send(): void;
}

/** For so long a change is ahead of the questions that follow it, which could else overtake it on a bad connection. */
const HEAD_START = 1000;
/** Up to this age, a change that waits for its answer keeps older answers from the screen. */
const PATIENCE = 4000;
/** So long does the app's start wait for the changes of the last run. What follows has less patience with them. */
export const START_WAITS = 2000;
/** By this age every change has ended. */
const LIFETIME = 60_000;

interface ChangeState {
  began: number;
  /** An answer has been drawn that may not know of it. */
  isOverdrawn?: boolean;
}

interface ReadState {
  /** Looks again whether it may go on. */
  goOn?: () => void;
  timer?: ReturnType<typeof setTimeout>;
  /** Its answer is there and waits for changes that it may not know of. */
  isHeld?: boolean;
  /** A change has overtaken it. */
  isOutdated?: boolean;
  /** Changes that the service has taken since it was sent. Its answer may be older, and come after theirs. */
  taken?: Change[];
}

const changes = new Map<Change, ChangeState>();
const reads = new Map<Read, ReadState>();

const isWithin = (name: RecordName, other: RecordName): boolean => name === other || name.startsWith(`${other} `);
const overlap = ({ records: some }: Change | Read, { records: others }: Change | Read): boolean =>
  some.some((name) => others.some((other) => isWithin(name, other) || isWithin(other, name)));

const under = (read: Read) => [...changes].filter(([change]) => overlap(read, change) && !change.isPointless?.());

/** Holds against all reads of its records until `endChange`, when the service knows of it. */
export function beginChange(change: Change): void {
  changes.set(change, { began: performance.now() });
  for (const [read, state] of reads) state.isOutdated ||= overlap(read, change);
}

/** Lets reads wait once more for a change of the last run, which has no `showAgain`. They have done so while the app started. */
export function resumeChange(change: Change): void {
  changes.set(change, { began: performance.now() - START_WAITS });
}

/** To be called when the service has taken it, before its answer has taken effect. */
export function restoreChange(change: Change): void {
  if (changes.get(change)?.isOverdrawn) change.showAgain?.();
  // Of the last run's changes nobody knows how to show them again.
  const isOfLastRun = change.untilAnswered && !change.showAgain;
  for (const [read, state] of reads) {
    if (!overlap(read, change)) continue;
    if (isOfLastRun) state.isOutdated = true;
    else state.taken?.push(change);
  }
}

/** Keeps a change that has to go out again from holding anything up. What is drawn until then doesn't know of it. */
export function letOvertake(change: Change): void {
  changes.set(change, { began: Number.NEGATIVE_INFINITY, isOverdrawn: true });
  for (const { goOn } of reads.values()) goOn?.();
}

export function endChange(change: Change): void {
  if (!changes.delete(change)) return;
  for (const [read, state] of reads) {
    if (state.isHeld) state.isOutdated ||= overlap(read, change);
    state.goOn?.();
  }
}

/** Runs a step once no change of these records is under way that is younger than this age. */
function afterYoungChanges(read: Read, age: number, step: () => void): void {
  const state = reads.get(read)!;
  clearTimeout(state.timer);
  const ageFor = ({ untilAnswered }: Change) => (read.fillsForm && !untilAnswered ? LIFETIME : age);
  const rest = Math.max(0, ...under(read).map(([change, { began }]) => began + ageFor(change) - performance.now()));
  state.goOn = rest ? () => afterYoungChanges(read, age, step) : undefined;
  if (state.goOn) state.timer = setTimeout(state.goOn, rest);
  else step();
}

export function startRead(read: Read): void {
  const state: ReadState = reads.get(read) ?? {};
  reads.set(read, state);
  afterYoungChanges(read, HEAD_START, () => {
    Object.assign(state, { isOutdated: false, isHeld: false, taken: [] });
    read.send();
  });
}

/** Draws an answer, or asks for it again when the user's changes have overtaken it. */
export function takeRead(read: Read, draw: () => void): void {
  const state = reads.get(read)!;
  state.isHeld = true;
  const take = () => {
    if (state.isOutdated) {
      startRead(read);
      return;
    }
    const unknown = under(read);
    draw();
    for (const change of state.taken ?? []) if (!change.isPointless?.()) change.showAgain?.();
    for (const [change, its] of unknown) {
      its.isOverdrawn = true;
      change.showAgain?.();
    }
  };
  if (state.isOutdated) take();
  else afterYoungChanges(read, PATIENCE, take);
}

export function endRead(read: Read): void {
  clearTimeout(reads.get(read)?.timer);
  reads.delete(read);
}
