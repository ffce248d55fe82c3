/*
 * Tries the local database in four steps and opens an error report with one line for each.
 * `settingsReportError` starts from the database errors already gathered, lets `testStore` add its
 * lines, and hands them over when the steps are done or the time is up. The steps turn failures of
 * their database calls into text, so one that fails doesn't stop the next.
 */
import { mirvela } from "../../app/mirvela";
import { writeRow } from "../../app/store/localStore";
import { describe, readRow, stopwatch, testKey } from "../../app/store/storeDiagnostics";
import { platform } from "../../platform";
import type { Database } from "../../platform/platform";

/** A broken database may never answer; the report doesn't wait longer for it. */
const PATIENCE = 2000;

/** Each step says in one line how it went. */
type Step = (db: Database) => Promise<string>;

/**
 * The random value tells this run's row from an older one: the line of `read` should describe the
 * same value.
 */
const write: Step = (db) => {
  const value = String(mirvela.rand());
  const elapsed = stopwatch();
  return db.run(writeRow, [testKey, value]).then(
    () => `setData, ${describe(value)}, time: ${elapsed()}`,
    (error) => `SQL Transaction ERROR: ${error?.message}, RAND ${value}, time: ${elapsed()}`,
  );
};

const read: Step = async (db) => {
  const elapsed = stopwatch();
  const line = await db.run(readRow, [testKey]).then(
    ([row]) => (row ? `getData, ${describe(row.value)}` : "getData, SQL Transaction ERROR: the row is missing"),
    (error) => `SQL SELECT error: ${error?.message}`,
  );
  return `${line}, time: ${elapsed()}`;
};

/**
 * An `Error` is reduced to its message, because `JSON.stringify` would turn it into "{}". An empty
 * result adds nothing to the line.
 */
const detail = (value: unknown): string => (value ? `: ${JSON.stringify(value instanceof Error ? value.message : value)}` : "");

const echo: Step = () =>
  platform.database!.echoTest().then(
    (result) => `SQLite: ECHO test OK${detail(result)}`,
    (error) => `SQLite: ECHO test ERROR${detail(error)}`,
  );

const self: Step = () =>
  platform.database!.selfTest().then(
    () => "SQLite: SELF test OK",
    (error) => `SQLite: SELF test ERROR${detail(error)}`,
  );

let latestRun: string[] | undefined;

/** Tries the local store out, and opens the error report with what came of it. */
export async function settingsReportError(): Promise<void> {
  // A copy, so that the lines of the test don't pile up in `mirvela.sqliteErrors` from one report
  // to the next.
  const lines = [...mirvela.sqliteErrors];
  latestRun = lines;
  // When the sleep wins, the test isn't cancelled; the report takes the lines finished so far, and
  // later ones reach only this array.
  await Promise.race([testStore(lines), mirvela.sleep(PATIENCE)]);
  // A second run started meanwhile has put its own array into `latestRun`, so the older one stops
  // here and a single report opens.
  if (latestRun !== lines) return;
  mirvela.errorDebugRestart();
  for (const line of lines) mirvela.errorDebug(line);
  mirvela.report(false, false, true);
}

async function testStore(lines: string[]): Promise<void> {
  const { db } = mirvela;
  // One after the other, since `read` looks for the row that `write` has just stored.
  if (db) for (const step of [write, read, echo, self]) lines.push(await step(db));
  else lines.push("SQL Not correct load");
}
