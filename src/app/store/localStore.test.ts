import { beforeEach, expect, test, vi } from "vitest";
import { platform } from "../../platform";
import { mirvela } from "../mirvela";
import "./localStore";

let table: Map<string, string>;
let mirror: Map<string, string>;
/** Answers to the next openings: an error, or true. */
let openings: (Error | true)[];
/** What reading the table waits for. */
let reading: Promise<void>;

const database = {
  run: async (sql: string, values: unknown[] = []) => {
    if (sql.startsWith("INSERT")) table.set(String(values[0]), String(values[1]));
    if (!sql.startsWith("SELECT")) return [];
    const rows = [...table].map(([key, value]) => ({ key, value }));
    await reading;
    return rows;
  },
};

beforeEach(() => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  [table, mirror, openings, reading] = [new Map(), new Map(), [true], Promise.resolve()];
  Object.assign(mirvela, { allStorageData: Object.create(null), db: false, sqliteErrors: [], toGetDataNS: {}, migratedToDB: {} });
  Object.assign(platform, {
    keyValue: {
      keys: async () => [...mirror.keys()],
      get: async (key: string) => mirror.get(key) ?? null,
      set: async (key: string, value: string) => void mirror.set(key, value),
    },
    database: {
      async open() {
        const opening = openings.shift();
        if (opening !== true) throw opening;
        return database;
      },
      info: async () => ({}),
      remove: async () => table.clear(),
    },
  });
});

async function start(): Promise<void> {
  await new Promise<void>((resolve) => mirvela.startDB(resolve));
  await new Promise<void>((resolve) => mirvela.getAllDataNS(resolve));
}

test("the table wins, the mirror fills its gaps, and damaged values count as missing", async () => {
  table = new Map([
    ["theme", "2"],
    ["user", "json:stringnull"],
    ["orders", "json:string{broken"],
    ["filters", "json:string[broken"],
  ]);
  mirror = new Map([
    ["ns:theme", "1"],
    ["ns:user", "json:string{}"],
    ["ns:orders", 'json:string{"home":1}'],
    ["ns:filters", "json:string["],
    ["ns:openTimes", "7"],
    ["another program's", "x"],
  ]);
  await start();
  expect({ ...mirvela.allStorageData }).toEqual({ theme: "2", user: null, orders: { home: 1 }, openTimes: "7" });
  expect(mirvela.getData("user", "default")).toBeNull();
  expect(mirvela.getData("filters", 0)).toBe(0);
  expect(table.get("openTimes")).toBe("7");
});

test("a database that can't be opened is made anew without holding up the start or undoing what it brought", async () => {
  table = new Map([["theme", "1"]]);
  mirror = new Map([["ns:theme", "2"]]);
  openings = [new Error("damaged"), true];
  platform.database!.remove = async () => {
    throw new Error("locked");
  };
  let endReading = () => {};
  reading = new Promise((resolve) => {
    endReading = resolve;
  });
  await start();
  expect(mirvela.sqliteErrors).toEqual(["openDatabase, SQL Transaction ERROR: damaged"]);
  await vi.waitFor(() => expect(mirvela.db).toBe(database));
  mirvela.setData("theme", 3);
  endReading();
  await reading;
  expect([mirvela.getData("theme"), table.get("theme"), mirror.get("ns:theme")]).toEqual([3, "3", "3"]);
});

test("without a database the settings live in the mirror alone", async () => {
  platform.database = undefined;
  mirror.set("ns:n", "5");
  await start();
  mirvela.setData("list", [1]);
  expect([mirvela.getData("n"), mirvela.getData("list"), mirror.get("ns:list")]).toEqual(["5", [1], "json:string[1]"]);
});
