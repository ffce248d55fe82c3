/**
 * Two calls that are under way together may reach the service in any order. Where the older one must not be dropped for the
 * newer, the newer waits until that has ended.
 */
export interface Turn {
  /** What the call tells the service about. */
  things: readonly string[];
  start(): void;
  /** It was another user's. */
  isPointless(): boolean;
}

const line = new Map<Turn, Set<string>>();
const started = new WeakSet<Turn>();

export function takeTurn(turn: Turn): void {
  line.set(turn, new Set(turn.things));
  moveOn();
}

export function endTurn(turn: Turn): void {
  if (line.delete(turn)) moveOn();
}

function moveOn(): void {
  const ahead: Set<string>[] = [];
  for (const [turn, things] of [...line]) {
    const isFree = !ahead.some((others) => turn.things.some((thing) => others.has(thing)));
    if (!turn.isPointless()) ahead.push(things);
    if (!isFree || started.has(turn)) continue;
    started.add(turn);
    turn.start();
  }
}
