/**
 * Two calls that are under way together may reach the service in any order. Where the older one must not be dropped for the
 * newer, the newer waits until that has ended.
 */
export interface Turn {
  /** What the call tells the service about: things as "tab 4", or their parts as "tab 4 12". */
  things: readonly string[];
  start(): void;
  /** It was another user's. */
  isPointless(): boolean;
}

const line = new Set<Turn>();
const started = new WeakSet<Turn>();

export function takeTurn(turn: Turn): void {
  line.add(turn);
  moveOn();
}

export function endTurn(turn: Turn): void {
  if (line.delete(turn)) moveOn();
}

const wholeOf = (thing: string): string => thing.replace(/ \S+$/, "");

function moveOn(): void {
  const ahead = new Set<string>();
  const partlyAhead = new Set<string>();
  for (const turn of [...line]) {
    const isFree = !turn.things.some((thing) => ahead.has(thing) || ahead.has(wholeOf(thing)) || partlyAhead.has(thing));
    for (const thing of turn.isPointless() ? [] : turn.things) {
      ahead.add(thing);
      partlyAhead.add(wholeOf(thing));
    }
    if (!isFree || started.has(turn)) continue;
    started.add(turn);
    turn.start();
  }
}
