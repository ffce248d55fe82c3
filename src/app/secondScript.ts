import { actions } from "../ui/actions";
import { attempt } from "./attempt";
import { offlineMessage } from "./connection";
import { mirvela } from "./mirvela";

let loading: Promise<void> | undefined;
/** Steps that wait, so that those which come after them keep their order. */
let waiting = 0;
const calls: (() => void)[] = [];

const members = {
  /** Every page, component and operation is there. */
  screensLoaded: false,

  /** Fetches the second script, once, and starts what it brings. */
  loadScreens(): Promise<void> {
    loading ??= import("../screens").then(
      ({ startEngines }) => {
        startEngines();
        mirvela.screensLoaded = true;
        for (const call of calls.splice(0)) attempt(call);
      },
      (error) => {
        loading = undefined;
        throw error;
      },
    );
    return loading;
  },

  /** Puts a step of the navigation off while the second script is missing; answers whether it did. */
  postponeForScreens(isMissing: boolean, step: () => void): boolean {
    if (mirvela.screensLoaded || !(isMissing || waiting)) return false;
    waiting++;
    mirvela.linearLoading(true);
    mirvela.loadScreens().then(
      () => {
        waiting--;
        step();
      },
      () => {
        waiting--;
        mirvela.linearLoading(false);
        actions.snackbar(offlineMessage);
      },
    );
    return true;
  },
};

export type SecondScript = typeof members;
Object.assign(mirvela, members);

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
