import { attempt } from "../reports/attempt";
import { fetchScript } from "./fetchScript";

/**
 * Stands in for operations of an engine that have a script of their own: the first call of one fetches it, and runs once it
 * is there. Only for operations that answer nothing.
 */
export function comesWith<Engine extends object>(
  engine: Engine,
  names: (keyof Engine & string)[],
  script: () => Promise<unknown>,
): void {
  const operations = engine as Record<string, (...values: unknown[]) => void>;
  let arrival: Promise<unknown> | undefined;
  for (const name of names) {
    operations[name] ??= (...values) => {
      arrival ??= fetchScript(script, () => true);
      void arrival.then(() => attempt(() => operations[name]!(...values)));
    };
  }
}
