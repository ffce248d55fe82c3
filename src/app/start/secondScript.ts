import { tellServerTrouble } from "../api/api";
import { tellOffline } from "../api/connection";
import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import { fetchScript, isReplaced, isScript } from "./fetchScript";

let loading: Promise<void> | undefined;
/** Somebody waits for it. Steps that come after a waiting one have to wait too. */
let isAwaited = false;
const calls: (() => void)[] = [];

const members = {
  /** Every page, component and operation is there. */
  screensLoaded: false,

  /** Fetches the second script, once, and starts what it brings. */
  loadScreens(awaited = false): Promise<void> {
    isAwaited ||= awaited;
    loading ??= fetchScript(
      () => import("../../screens"),
      () => isAwaited,
      startAnew,
    ).then(async ({ startEngines }) => {
      // Its operations are there, but earlier calls of them still wait, and no step may overtake those.
      isAwaited = true;
      if (history.state?.starts) history.replaceState({}, "");
      // Each step is short enough not to hold up a finger that touches the first screen meanwhile.
      await mirvela.sleep(0);
      attempt(startEngines);
      await mirvela.sleep(0);
      mirvela.screensLoaded = true;
      for (const call of calls.splice(0)) attempt(call);
    });
    return loading;
  },

  /** Puts a step of the navigation off while the second script is missing; answers whether it did. */
  postponeForScreens(isMissing: boolean, step: () => void): boolean {
    if (mirvela.screensLoaded || !(isMissing || isAwaited)) return false;
    const { index } = mirvela.currentPageData;
    mirvela.linearLoading(true, index);
    void mirvela.loadScreens(true).then(() => {
      mirvela.linearLoading(false, index);
      step();
    });
    return true;
  },
};

export type SecondScript = typeof members;
Object.assign(mirvela, members);

/**
 * The scripts of the screens name this one by its address, and where it was once missing the browser never asks for it again. So
 * the app starts from the beginning, as soon as somebody needs the script and a new start will find it.
 */
async function startAnew(address: string): Promise<never> {
  while (!isAwaited) await mirvela.sleep(500);
  while (!(await isBack(address))) await mirvela.sleep(2000);
  // Where the last new start has not helped, the next one waits. The browser's history remembers without any storage.
  const starts = Number(history.state?.starts ?? 0);
  if (starts) tellServerTrouble();
  await mirvela.sleep(starts * 2000);
  history.replaceState({ starts: starts + 1 }, "");
  location.reload();
  return new Promise(() => {});
}

/** Whether a new start would find the script, or a newer version of the app that has another one. */
async function isBack(address: string): Promise<boolean> {
  try {
    if ((await isScript(address)) || (await isReplaced())) return true;
    tellServerTrouble();
  } catch {
    tellOffline();
  }
  return false;
}

type OperationName<Engine> = {
  [Name in keyof Engine]: Engine[Name] extends (...values: never[]) => infer Result
    ? Result extends void
      ? Name
      : never
    : never;
}[keyof Engine] &
  string;

/**
 * Stands in for operations that the second script brings and that the first one calls all the same: until it has come,
 * their calls wait. Only for operations that answer nothing.
 */
export function comesLater<Engine extends object>(engine: Engine, names: OperationName<Engine>[]): void {
  const operations = engine as Record<string, (...values: unknown[]) => void>;
  for (const name of names) {
    operations[name] = (...values) => {
      calls.push(() => operations[name]!(...values));
    };
  }
}
