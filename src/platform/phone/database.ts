import { Capacitor } from "@capacitor/core";
import { Filesystem } from "@capacitor/filesystem";
import { CapacitorSQLite, SQLiteConnection, type SQLiteDBConnection } from "@capacitor-community/sqlite";
import type { Database, DatabaseFacility } from "../platform";

const connections = new SQLiteConnection(CapacitorSQLite);
let opened: SQLiteDBConnection | undefined;

export const database: DatabaseFacility = {
  async open(name) {
    // A connection outlasts the page that made it, and there can be only one.
    await connections.closeConnection(name, false).catch(() => {});
    const connection = await connections.createConnection(name, false, "no-encryption", 1, false);
    await connection.open();
    // A damaged file may open all the same; its list of tables can't be read.
    await connection.query("SELECT count(*) FROM sqlite_master");
    opened = connection;
    return { run: (sql, values) => run(connection, sql, values) };
  },

  /** The file itself, since the plugin would first open it, which a damaged one doesn't allow. */
  async remove(name) {
    const path = await pathOf(name);
    await connections.closeConnection(name, false);
    await Filesystem.deleteFile({ path });
  },

  async info(name) {
    const path = await pathOf(name);
    const { size } = await Filesystem.stat({ path });
    return { path, address: Capacitor.convertFileSrc(path), size };
  },

  async overwrite(name, text) {
    const path = await pathOf(name);
    const { data } = await Filesystem.readFile({ path });
    const content = atob(String(data));
    await Filesystem.writeFile({ path, data: btoa(text + content.slice(text.length)) });
  },

  echoTest: () => CapacitorSQLite.echo({ value: "echo" }),

  async selfTest() {
    if (!opened) throw new Error("No database is open");
    return (await opened.query("PRAGMA integrity_check")).values;
  },
};

async function pathOf(name: string): Promise<string> {
  const { url } = await CapacitorSQLite.getUrl({ database: name, readonly: false });
  if (!url) throw new Error(`There is no file ${name}`);
  return url;
}

async function run(connection: SQLiteDBConnection, sql: string, values?: unknown[]): ReturnType<Database["run"]> {
  if (/^\s*(select|pragma)/i.test(sql)) return (await connection.query(sql, values)).values ?? [];
  await connection.run(sql, values);
  return [];
}
