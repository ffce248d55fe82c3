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

const keptCalls = (): KeptCall[] => toList(mirvela.getData(storeKey));

function keepOnly(isKept: (call: KeptCall) => boolean): void {
  const calls = keptCalls();
  const rest = calls.filter(isKept);
  if (rest.length < calls.length) mirvela.setData(storeKey, rest);
}

/** Keeps a call until the result is called. */
export function keepCall({ vars, ...call }: Call): () => void {
  const id = vars.keptAs ?? uuidv4();
  if (!vars.keptAs) {
    // A page's number means another page after a start.
    const kept = { ...call, vars: { ...vars, index: undefined }, id, userId: mirvela.user?.id, madeAt: mirvela.time() };
    mirvela.setData(storeKey, [...keptCalls(), kept]);
  }
  return () => keepOnly((kept) => kept.id !== id);
}

/**
 * Sends what the last run has left, in its order. There is a result if the answers may soon be there: it ends with them, and what
 * is asked for after that knows of them.
 */
export function sendKeptCalls(): Promise<unknown> | undefined {
  const [userId, now] = [mirvela.user?.id, mirvela.time()];
  keepOnly((call) => call.userId === userId && now - call.madeAt < LIFETIME);
  const calls = keptCalls();
  const answers = Promise.allSettled(calls.map(sendAgain));
  return calls.length && navigator.onLine ? Promise.race([answers, mirvela.sleep(START_WAITS)]) : undefined;
}

/** Ends with the call, however that ends. */
const sendAgain = ({ id, vars, ...call }: KeptCall): Promise<void> =>
  new Promise((resolve) => {
    const end = () => resolve();
    // The app may have been replaced by a newer one since, which no longer makes such calls.
    const errors = Object.fromEntries(oldVersionCodes.map((code) => [code, end]));
    send({ ...call, vars: { ...vars, keptAs: id }, errors, done: end, failed: end });
  });

export function followKeptCalls(): void {
  mirvela.onLogout.keptCalls = () => keepOnly(() => false);
  // Another window of the browser keeps its calls in the same place.
  addEventListener("storage", ({ key, newValue }) => {
    if (key === mirrorPrefix + storeKey && newValue) mirvela.allStorageData[storeKey] = decodeValue(newValue);
  });
}
