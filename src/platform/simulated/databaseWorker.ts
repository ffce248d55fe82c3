import sqlite3InitModule, { type Database } from "@sqlite.org/sqlite-wasm";
import { openFolder } from "./databaseFiles";

/** SQLite runs here, since the page's content policy lets no page compile WebAssembly. */
const operations = {
  async open(name: string): Promise<void> {
    const content = await (await folder).read(name);
    const { capi, oo1, wasm } = await sqlite;
    database?.close();
    const opened = new oo1.DB(":memory:");
    if (content?.length) {
      const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_RESIZEABLE;
      const copy = wasm.allocFromTypedArray(content);
      capi.sqlite3_deserialize(opened.pointer!, "main", copy, content.length, content.length, flags);
    }
    // Fails for a damaged file, as opening it on a phone does.
    opened.exec("PRAGMA schema_version");
    database = opened;
    openName = name;
  },

  async run(sql: string, values: (string | number | null)[]): Promise<unknown[]> {
    if (!database) throw new Error("The database is closed");
    const bind = values.length ? values : undefined;
    const rows = database.exec({ sql, bind, rowMode: "object", returnValue: "resultRows" });
    unsaved ||= !/^\s*(select|pragma)/i.test(sql);
    return rows;
  },

  async remove(name: string): Promise<void> {
    database?.close();
    database = undefined;
    await (await folder).remove(name);
  },

  async size(name: string): Promise<number> {
    const content = await (await folder).read(name);
    if (!content) throw new Error(`There is no file ${name}`);
    return content.length;
  },

  async overwrite(name: string, text: string): Promise<void> {
    // Its next change would write the whole file anew.
    database?.close();
    database = undefined;
    const content = (await (await folder).read(name)) ?? new Uint8Array();
    const start = new TextEncoder().encode(text);
    const changed = new Uint8Array(Math.max(content.length, start.length));
    changed.set(content);
    changed.set(start);
    await (await folder).write(name, changed);
  },
};

export type DatabaseOperations = typeof operations;
export interface DatabaseRequest {
  id: number;
  operation: keyof DatabaseOperations;
  values: unknown[];
}
export type DatabaseAnswer = { id: number; result: unknown } | { id: number; error: string };

const folder = openFolder(self.name);
// It would warn at each start that it can't keep files by itself, which needs headers that a plain server doesn't send.
Object.assign(globalThis, { sqlite3ApiConfig: { warn() {} } });
const sqlite = sqlite3InitModule();
let database: Database | undefined;
let openName = "";
let unsaved = false;

/** Requests run one after the other; changes that came together are saved together. */
let queue = Promise.resolve();
let waiting = 0;

self.addEventListener("message", ({ data }: MessageEvent<DatabaseRequest>) => {
  waiting++;
  queue = queue.then(() => perform(data));
});

async function perform({ id, operation, values }: DatabaseRequest): Promise<void> {
  waiting--;
  try {
    const result = await (operations[operation] as (...values: unknown[]) => Promise<unknown>)(...values);
    if (unsaved && waiting === 0) await save();
    answer({ id, result });
  } catch (error) {
    answer({ id, error: error instanceof Error ? error.message : String(error) });
  }
}

async function save(): Promise<void> {
  unsaved = false;
  if (database) await (await folder).write(openName, (await sqlite).capi.sqlite3_js_db_export(database.pointer!));
}

const answer = (message: DatabaseAnswer): void => self.postMessage(message);
