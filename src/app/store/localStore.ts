import { platform } from "../../platform";
import type { Database } from "../../platform/platform";
import { mirvela } from "../mirvela";
import { decodeValue, encodeValue } from "./storedValue";

/** The database file. */
export const databaseName = "mirvela.db";
/** What the phone's key-value store puts before the app's keys. */
export const mirrorPrefix = "ns:";

/** Under the keys that it leaves out may stand whole pictures, which are no settings. */
export const readTable = "SELECT key, value FROM storage WHERE key NOT IN ('shortcutVodImage', 'shortcutImage')";
export const writeRow = "INSERT OR REPLACE INTO storage (key, value) VALUES (?1, ?2)";

/**
 * The settings: reads come from memory alone; writes go on to the table and to its mirror, the phone's key-value store,
 * which fills whatever the table lacks at the next start.
 */
const members = {
  allStorageData: Object.create(null) as Record<string, any>,
  /** False while no database is open. */
  db: false as Database | false,
  sqliteErrors: [] as string[],
  /** Keys whose value is still on its way from the mirror at start. */
  toGetDataNS: {} as Record<string, boolean>,
  getAllDataCB: false as (() => void) | false,
  migratedToDB: {} as Record<string, true>,
  localFileCache: {} as Record<string, string>,

  startDB(callback: () => void, retry = true): void {
    if (!platform.database) {
      callback();
      return;
    }
    platform.database.open(databaseName).then(
      (db) => {
        mirvela.db = db;
        createTable(db).then((made) => (made ? mirvela.getAllDataDB(callback) : callback()));
      },
      (error) => {
        noteError("openDatabase, SQL Transaction ERROR", error);
        if (retry) mirvela.removeDB(() => mirvela.startDB(() => {}, false));
        callback();
      },
    );
  },

  getAllDataDB(callback: () => void): void {
    if (!mirvela.db) {
      callback();
      return;
    }
    mirvela.db
      .run(readTable)
      .then((rows) => rows.forEach(keepRow))
      .catch((error) => logError("getAllDataDB, SQL Transaction ERROR", error))
      .then(callback);
  },

  getAllDataNS(callback: () => void): void {
    mirvela.getAllDataCB = callback;
    platform.keyValue.keys().then((stored) => {
      const keys = stored.filter((key) => key.startsWith(mirrorPrefix)).map((key) => key.slice(mirrorPrefix.length));
      const missing = keys.filter((key) => !(key in mirvela.allStorageData));
      if (missing.length === 0) mirvela.getAllDataCallback();
      for (const key of missing) mirvela.toGetDataNS[key] = true;
      for (const key of missing) fetchFromMirror(key);
    }, mirvela.getAllDataCallback);
  },

  getAllDataCallback(): void {
    const callback = mirvela.getAllDataCB;
    mirvela.getAllDataCB = false;
    if (callback) callback();
  },

  /** The default is for a key that was never stored; a stored null stays null. */
  getData(key: string, defaultValue: any = null): any {
    return key in mirvela.allStorageData ? mirvela.allStorageData[key] : defaultValue;
  },

  setData(key: string, value: unknown): void {
    const kept = value ?? null;
    const text = encodeValue(kept);
    mirvela.allStorageData[key] = kept;
    if (mirvela.db) {
      mirvela.db.run(writeRow, [key, text]).catch((error) => logError("setData, SQL Transaction ERROR", error));
    }
    platform.keyValue.set(mirrorPrefix + key, text).catch((error) => logError("setData", error));
  },

  /** Deletes the database file; the callback follows whether or not that worked, but not when there is no such file. */
  removeDB(callback: (() => void) | false = false): void {
    const { database } = platform;
    if (!database) return;
    const goOn = () => {
      if (callback) callback();
    };
    database.info(databaseName).then(
      () => database.remove(databaseName).then(goOn, goOn),
      () => {},
    );
  },

  /** Reads a file that comes with the app; `vars` travels to the callback. */
  localFile<Vars = false>(
    path: string,
    callback: (content: string, vars: Vars) => void,
    useCache = true,
    vars: Vars = false as Vars,
  ): void {
    const cached = mirvela.localFileCache[path];
    if (useCache && cached !== undefined) {
      callback(cached, vars);
      return;
    }
    platform.files.readBundle(path).then(
      (content) => {
        mirvela.localFileCache[path] = content;
        callback(content, vars);
      },
      (error) => mirvela.errorAjax({ status: 0, readyState: 0, statusText: String(error) }),
    );
  },
};

export type LocalStore = typeof members;
Object.assign(mirvela, members);

async function createTable(db: Database): Promise<boolean> {
  try {
    await db.run("CREATE TABLE IF NOT EXISTS storage (key TEXT PRIMARY KEY, value TEXT DEFAULT '')");
    return true;
  } catch (error) {
    noteError("CREATE TABLE, SQL Transaction ERROR", error);
    return false;
  }
}

/** Memory may already hold a newer value, when the table is read only after a second try at opening it. */
function keepRow(row: Record<string, unknown>): void {
  const key = String(row.key);
  const value = decodeValue(String(row.value ?? ""));
  if (key in mirvela.allStorageData) mirvela.setData(key, mirvela.allStorageData[key]);
  else if (value !== undefined) mirvela.allStorageData[key] = value;
}

async function fetchFromMirror(key: string): Promise<void> {
  const text = await platform.keyValue.get(mirrorPrefix + key).catch(() => null);
  const value = text === null ? undefined : decodeValue(text);
  if (value !== undefined && !(key in mirvela.allStorageData)) takeFromMirror(key, value);
  mirvela.toGetDataNS[key] = false;
  if (!Object.values(mirvela.toGetDataNS).includes(true)) mirvela.getAllDataCallback();
}

function takeFromMirror(key: string, value: unknown): void {
  mirvela.allStorageData[key] = value;
  if (!mirvela.db || mirvela.migratedToDB[key]) return;
  mirvela.migratedToDB[key] = true;
  mirvela.setData(key, value);
}

function noteError(what: string, error: unknown): void {
  mirvela.sqliteErrors.push(`${what}: ${messageOf(error)}`);
  logError(what, error);
}

function logError(what: string, error: unknown): void {
  console.error(`${what}: ${messageOf(error)}`);
}

const messageOf = (error: unknown): string => (error instanceof Error ? error.message : String(error));
