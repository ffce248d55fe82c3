/*
 * Sends database calls to a worker and matches the answers to them. Each request carries a number
 * under which its promise waits in a map until the answer with that number settles it. `open`
 * hands out the same object for each name, since the worker holds one database at a time: a
 * statement goes to whichever was opened last.
 */
import type { Database, DatabaseFacility } from "../platform";
import type { DatabaseAnswer, DatabaseOperations, DatabaseRequest } from "./databaseWorker";

type Waiting = { resolve(result: any): void; reject(error: Error): void };
type Ask = <Name extends keyof DatabaseOperations>(
  operation: Name,
  ...values: Parameters<DatabaseOperations[Name]>
) => ReturnType<DatabaseOperations[Name]>;

/** Real SQLite, in a worker of its own; its files live in a folder of that name. */
export function createDatabases(folder: string): DatabaseFacility {
  const ask = startWorker(folder);
  const path = (name: string) => `/${folder}/${name}`;
  const opened: Database = { run: (sql, values = []) => ask("run", sql, values) as Promise<Record<string, unknown>[]> };
  return {
    open: async (name) => {
      // A damaged file rejects here, so the caller gets no database to run statements on.
      await ask("open", name);
      return opened;
    },
    remove: (name) => ask("remove", name),
    info: async (name) => ({ path: path(name), address: `opfs:/${path(name)}`, size: await ask("size", name) }),
    overwrite: (name, text) => ask("overwrite", name, text),
    echoTest: async () => (await ask("run", "SELECT ?1 AS echo", ["echo"]))[0],
    selfTest: () => ask("run", "PRAGMA integrity_check", []),
  };
}

function startWorker(folder: string): Ask {
  const worker = new Worker(new URL("./databaseWorker.ts", import.meta.url), { type: "module", name: folder });
  const waiting = new Map<number, Waiting>();
  let lastId = 0;
  worker.addEventListener("message", ({ data }: MessageEvent<DatabaseAnswer>) => {
    const { resolve, reject } = waiting.get(data.id)!;
    // Settled calls leave the map, so that a later worker error rejects only those still open.
    waiting.delete(data.id);
    if ("error" in data) reject(new Error(data.error));
    else resolve(data.result);
  });
  // This event names no request, so everything still waiting fails together.
  worker.addEventListener("error", ({ message }) => {
    for (const { reject } of waiting.values()) reject(new Error(message || "The database's worker did not start"));
    waiting.clear();
  });
  return (operation, ...values) =>
    new Promise((resolve, reject) => {
      const request: DatabaseRequest = { id: ++lastId, operation, values };
      waiting.set(request.id, { resolve, reject });
      worker.postMessage(request);
    }) as ReturnType<DatabaseOperations[typeof operation]>;
}
