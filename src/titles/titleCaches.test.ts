/*
 * Exercises the caches through `fichasJs`, the object that the module under test fills when it
 * loads. Lists and title answers go in by `setFichasData` and `setFichasDataFromFicha`, and the
 * tests read the cache records directly. The caches are shared by all tests here, so the logout
 * handler empties them before each one.
 */
import { beforeEach, expect, test } from "vitest";
import { mirvela } from "../app/mirvela";
import { fichasJs } from "./fichasJs";
import type { Episode, Ficha, Folder } from "./records";

// Loading the module assigns a property of this object, so it has to exist first. A static import
// would be hoisted above this line, hence the `await import` below.
mirvela.onLogout = {};
await import("./titleCaches");

const title = (id: number, more: Partial<Ficha> = {}): Ficha => ({ id, title: `T${id}`, ...more }) as Ficha;
/**
 * Reads through `fichasJs` at each call, because a logout puts new cache objects in place of the
 * old ones.
 */
const seen = (id: number) => fichasJs.fichasData[id]?.user.viewedAvailableEpisodes;

beforeEach(() => mirvela.onLogout.titleCaches!());

test("a list changes only what it tells of a title", () => {
  fichasJs.setFichasData([title(1, { year: 2020 }), title(2, { user: { marked: "pending", viewedAvailableEpisodes: 4 } })]);
  expect(seen(1)).toBe(0);
  // `user` is replaced as a whole, so the 4 survives only because `mergeTitle` reads the known
  // count before it merges.
  fichasJs.setFichasData([title(2, { title: "New", year: undefined, user: { marked: "" } }), title(1, { title: "Other" })]);
  expect(fichasJs.fichasData[2]).toMatchObject({ title: "New", user: { marked: "", viewedAvailableEpisodes: 4 } });
  expect(fichasJs.fichasData[1]).toMatchObject({ title: "Other", year: 2020 });
  // A count of 0 is told, not left out: `??` lets it replace the 4.
  fichasJs.setFichasData([title(2, { user: { viewedAvailableEpisodes: 0 } })]);
  expect(seen(2)).toBe(0);
});

test("the episode of one list is kept apart from its title, and the list stays as it was", () => {
  const listed = { ...title(1, { episode: { id: 9, name: "One" } as Episode }), episodeComment: "1X01" };
  fichasJs.setFichasData([listed]);
  // `mergeTitle` deletes the episode from a copy, as `noCopy` isn't passed.
  expect(listed.episode?.id).toBe(9);
  expect(fichasJs.fichasData[1]).not.toHaveProperty("episode");
  expect(fichasJs.fichasData[1]).not.toHaveProperty("episodeComment");
  expect(fichasJs.fichasDataEpisode[9]?.name).toBe("One");
});

test("each page with filters has its own copy of a folder", () => {
  const folder = (...fichas: Ficha[]): Folder => ({ isFolder: true, id: 3, title: "Saga", fichas });
  fichasJs.setFichasData([folder(title(1), title(2))]);
  // Page 0 is a real filter key; only `false` means an unfiltered list.
  fichasJs.setFichasData([folder(title(2))], 0);
  expect(fichasJs.foldersData[3]?.fichas).toHaveLength(2);
  expect(fichasJs.foldersDataFiltered[0]?.[3]?.fichas).toHaveLength(1);
  expect(Object.keys(fichasJs.fichasData)).toEqual(["1", "2"]);
});

test("the title screen's answer keeps the count of seen episodes, and one without a title changes nothing", () => {
  fichasJs.setFichasData([title(1, { availableEpisodes: 8, user: { viewedAvailableEpisodes: 5 } })]);
  fichasJs.setFichasDataFromFicha({ info: { id: 1, rating: 7 }, user: { marked: "viewed" } });
  fichasJs.setFichasDataFromFicha({ info: { id: 0 } });
  expect(fichasJs.fichasData).toEqual({
    1: { id: 1, title: "T1", availableEpisodes: 8, rating: 7, user: { marked: "viewed", viewedAvailableEpisodes: 5 } },
  });
});

test("records are put right as they enter", () => {
  const sloppy = [
    null,
    {
      id: "1",
      isSerie: "0",
      rating: "7.5",
      votes: null,
      availableEpisodes: "10",
      availableIn: null,
      season: null,
      year: null,
      user: { rating: "0", viewedAvailableEpisodes: "3" },
    },
    { id: 2, availableIn: [{ id: "4" }, null], episode: { id: "9", user: { viewed: "0" } }, user: null },
    { id: "3", isFolder: true, fichas: null },
  ];
  // The `null` entry is dropped, and the strict comparison also fails on keys that are present but
  // undefined.
  fichasJs.setFichasData(sloppy as unknown as Ficha[]);
  expect(fichasJs.fichasData).toStrictEqual({
    1: {
      id: 1,
      isSerie: false,
      year: 0,
      rating: 7.5,
      votes: 0,
      availableEpisodes: 10,
      availableIn: [],
      user: { rating: 0, viewedAvailableEpisodes: 3 },
    },
    2: { id: 2, availableIn: [{ id: 4, user: { hide: false } }], user: { viewedAvailableEpisodes: 0 } },
  });
  expect(fichasJs.fichasDataEpisode[9]).toStrictEqual({ id: 9, user: { viewed: false } });
  expect(fichasJs.foldersData[3]?.fichas).toEqual([]);
});
