import { platform } from "../../platform";
import { mirvela } from "../mirvela";
import { databaseName, mirrorPrefix, readTable, writeRow } from "./localStore";
import { decodeValue } from "./storedValue";

export const testKey = "test_db";
export const readRow = "SELECT key, value FROM storage WHERE key = ?1 LIMIT 1";

/** What the debug screen does to the store; each shows its result in a system alert. */
const members = {
  async testSetDB(value: unknown = mirvela.rand()): Promise<void> {
    const elapsed = stopwatch();
    const bound = typeof value === "number" || value === null ? value : String(value);
    await run(writeRow, [testKey, bound]).then(
      () => alert(`setData, ${describe(value)}, time: ${elapsed()}`),
      (error) => alert(`SQL Transaction ERROR: ${error.message}, RAND ${value}, time: ${elapsed()}`),
    );
  },

  async testGetDB(): Promise<void> {
    const elapsed = stopwatch();
    await run(readRow, [testKey]).then(
      ([row]) => alert(`getData, ${describe(row?.value)}, time: ${elapsed()}`),
      (error) => alert(`SQL SELECT error: ${error.message}, time: ${elapsed()}`),
    );
  },

  /** Shows and copies the table, without what would let others in as this user. */
  async testAllDataDB(): Promise<void> {
    const elapsed = stopwatch();
    try {
      const rows = await run(readTable);
      const time = elapsed();
      const data = JSON.stringify(withoutSecrets(rows));
      alert(`time: ${time}, data: ${data}`);
      await mirvela.copyToClipboard(data);
    } catch (error) {
      alert(`getAllDataDB, SQL Transaction ERROR: ${(error as Error).message}`);
    }
  },

  testSetNS(value: unknown = mirvela.rand()): void {
    const elapsed = stopwatch();
    platform.keyValue.set(mirrorPrefix + testKey, String(value)).catch(console.error);
    alert(`setData NS, ${describe(value)}, time: ${elapsed()}`);
  },

  async testGetNS(): Promise<void> {
    const elapsed = stopwatch();
    const value = await platform.keyValue.get(mirrorPrefix + testKey);
    alert(`getData NS, ${describe(value)}, time: ${elapsed()}`);
  },

  async sizeDB(): Promise<void> {
    const file = await platform.database?.info(databaseName);
    if (file) alert(`${file.size / 1024}KB\n\n${JSON.stringify(file)}`);
  },

  /** Breaks the database file, to see how the next start recovers. */
  async corruptDB(): Promise<void> {
    const { database } = platform;
    if (!database) return;
    const { path, address } = await database.info(databaseName);
    alert([path.slice(0, path.lastIndexOf("/")), path, address].join("\n"));
    await database.overwrite(databaseName, "some file data").then(
      () => alert("Successful file write..."),
      (error) => alert(`Failed file write: ${error}`),
    );
  },
};

export type StoreDiagnostics = typeof members;
Object.assign(mirvela, members);

/** The table's values by key, decoded; the session and the push token are masked. */
function withoutSecrets(rows: Record<string, unknown>[]): Record<string, unknown> {
  const data = Object.fromEntries(rows.map(({ key, value }) => [String(key), decodeValue(String(value))]));
  if (data.user) data.user = { ...data.user, sessionId: "***" };
  if (data.tokenFCM) data.tokenFCM = "***";
  return data;
}

async function run(sql: string, values: (string | number | null)[] = []): Promise<Record<string, unknown>[]> {
  if (!mirvela.db) throw new Error("no database is open");
  return mirvela.db.run(sql, values);
}

export const describe = (value: unknown): string => `VALUE: ${value}, TYPE: ${typeof value}`;

export function stopwatch(): () => string {
  const start = performance.now();
  return () => `${(performance.now() - start).toFixed(3)}ms`;
}
