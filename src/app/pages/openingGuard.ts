export interface Opening {
  page: string;
  time: number;
  intents: number;
}

const WINDOW = 2000;

/**
 * Lets a main screen be opened twice in a row (its button reloads it, or scrolls it up) and refuses more for two seconds.
 * Returns the opening to remember, or false when this one is refused.
 */
export function countOpening(last: Opening | false, page: string, guarded: boolean, now: number): Opening | false {
  if (!guarded || !last || last.page !== page) return { page, time: now, intents: 1 };
  if (last.intents <= 1) return { ...last, intents: last.intents + 1 };
  return now - last.time < WINDOW ? false : { page, time: now, intents: 3 };
}
