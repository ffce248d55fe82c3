/** What the user has done and the service has not answered: it outlives the app in the store, and goes out at the next start. */
import { mirvela } from "../mirvela";
import { mirrorPrefix } from "../store/localStore";
import { decodeValue } from "../store/storedValue";
import type { MirvelaVars } from "../types";
import { uuidv4 } from "../values/bytes";
import { oldVersionCodes } from "./apiErrors";
import { send } from "./ask";
import { toList } from "./door";
import { START_WAITS } from "./overlaps";

interface Call {
  name: string;
  version: string;
  params: object;
  vars: MirvelaVars;
}

interface KeptCall extends Call {
  id: string;
  userId?: number;
  /** In seconds. */
  madeAt: number;
}

const storeKey = "unansweredCalls";
/** Seconds after which a call would rather undo what the user has done since. */
const LIFETIME = 7 * 24 * 3600;

/** Calls that this window has seen the end of. Another window of the browser may write them back before it hears of that. */
const ended = new Set<string>();

const keptCalls = (): KeptCall[] => toList(mirvela.getData(storeKey));

/** Whether the service has yet to answer such a call, of this run or of the last one. */
export const isKept = (isMeant: (call: KeptCall) => boolean): boolean => keptCalls().some(isMeant);

function forget(isMeant: (call: KeptCall) => boolean): void {
  const calls = keptCalls();
  const rest = calls.filter((call) => !isMeant(call));
  if (rest.length < calls.length) mirvela.setData(storeKey, rest);
}

/** Keeps a call until the result is called, or a newer one about the same subject is made. */
export function keepCall({ vars, ...call }: Call): () => void {
  const id = vars.keptAs ?? uuidv4();
  if (!vars.keptAs) {
    const others = keptCalls().filter((kept) => !vars.subject || kept.vars.subject !== vars.subject);
    // A page's number means another page after a start.
    const kept = { ...call, vars: { ...vars, index: undefined }, id, userId: mirvela.user?.id, madeAt: mirvela.time() };
    mirvela.setData(storeKey, [...others, kept]);
  }
  return () => {
    ended.add(id);
    forget((kept) => kept.id === id);
  };
}

/**
 * Sends what the last run has left, in its order. The result ends when all of it has been answered or has to wait for a better
 * line; there is none where nobody needs to wait for that. `answered` follows the last answer, however late that is.
 */
export function sendKeptCalls(answered: () => void): Promise<unknown> | undefined {
  const [userId, now] = [mirvela.user?.id, mirvela.time()];
  forget((call) => call.userId !== userId || !(now - call.madeAt < LIFETIME));
  const calls = keptCalls();
  if (!calls.length) return undefined;
  const answers: Promise<void>[] = [];
  const tries = calls.map((call) => new Promise<void>((tried) => answers.push(sendAgain(call, tried))));
  void Promise.allSettled(answers).then(answered);
  return navigator.onLine ? Promise.race([Promise.all(tries), mirvela.sleep(START_WAITS)]) : undefined;
}

/** Ends with the call, however that ends. */
const sendAgain = ({ id, vars, ...call }: KeptCall, tried: () => void): Promise<void> =>
  new Promise((resolve) => {
    const end = () => {
      tried();
      resolve();
    };
    // The app may have been replaced by a newer one since, which no longer makes such calls.
    const errors = Object.fromEntries(oldVersionCodes.map((code) => [code, end]));
    send({ ...call, vars: { ...vars, keptAs: id, waits: tried }, errors, done: end, failed: end });
  });

export function followKeptCalls(): void {
  mirvela.onLogout.keptCalls = () => {
    for (const { id } of keptCalls()) ended.add(id);
    forget(() => true);
  };
  // Another window of the browser keeps its calls in the same place.
  addEventListener("storage", ({ key, newValue }) => {
    if (key !== mirrorPrefix + storeKey || !newValue) return;
    mirvela.allStorageData[storeKey] = decodeValue(newValue);
    forget(({ id }) => ended.has(id));
  });
}
