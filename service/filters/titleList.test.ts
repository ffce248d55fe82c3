/*
 * Tests the filtered lists from query string to answer: filters, preferred sites, paging, orders
 * and chips. Each query is decoded and run through `listTitles` against one shared `State`, and
 * what comes back is compared with the catalogue's own titles. Because state and user are shared
 * by all tests, a test that changes them has to put them back.
 */
import { describe, expect, test } from "vitest";
import type { Title } from "../catalogue/title";
import { Call } from "../server/endpoint";
import { State } from "../server/state";
import { decode } from "../server/wire";
import { listTitles } from "./titleList";

const state = new State();
const user = state.users.withLogin("demo")!;
const { titles } = state.catalogue;

/**
 * Builds a new `Call` each time, so queries share nothing but the state and the user.
 */
const list = (query: string) => listTitles(new Call(decode(new URLSearchParams(query)), state, user), titles);

/** All titles that a query finds, as the catalogue knows them. */
const found = (query: string): Title[] => list(`${query}&limit=9999`).result.fichas.map(({ id }) => state.catalogue.title(id)!);

const now = state.clock.now();
/**
 * In seconds, like the clock and the expiry dates it is added to.
 */
const week = 7 * 86_400;

describe("a filter lets through exactly", () => {
  // Each row pairs a query with a plain condition on the title. The condition is written out
  // separately from the filter code, so a mistake there isn't repeated here.
  test.each<[string, (title: Title) => boolean]>([
    ["fichaType=2", ({ kind }) => kind === 2],
    ["fichaType[0]=1&fichaType[1]=3", ({ kind }) => kind !== 2],
    [
      "genres[0]=6&fromYear=1990&toYear=1999&country[0]=1",
      (title) => title.genres.includes(6) && title.country === 1 && title.year > 1989 && title.year < 2000,
    ],
    ["withoutGenres[0]=6&withoutCountry[0]=1", (title) => !title.genres.includes(6) && title.country !== 1],
    [
      "available[0]=4&availableType[0]=rent&availablePrice=2.0",
      ({ offers }) => offers.some((offer) => offer.site === 4 && offer.kind === "rent" && offer.price <= 2),
    ],
    ["availableQuality=hd&availableVersion=hdr", ({ offers }) => offers.some((offer) => offer.quality !== "sd" && offer.hdr)],
    ["withoutAvailable[0]=1", ({ offers }) => offers.every((offer) => offer.site !== 1)],
    ["aboutToExpire=7", ({ offers }) => offers.some(({ expires }) => expires > now && expires <= now + week)],
    ["fromDuration=90&toDuration=999&rating=7.5", ({ duration, rating }) => duration >= 90 && rating >= 7.5],
    ["contentRating[0]=18&contentRating[1]=X", ({ contentRating }) => ["18", "X"].includes(contentRating)],
    ["serieStatus[0]=1&serieStatus[1]=7", ({ run }) => run?.status === 1 || run?.status === 7],
    ["hideMarked=1", ({ id }) => !user.library.marks.has(id)],
    ["onlyPending=1", ({ id }) => user.library.marks.get(id)?.mark === "pending"],
  ])("%s", (query, expected) => {
    const ids = found(query).map(({ id }) => id);
    // Guards against a row that proves nothing: if neither side found a title, the comparison
    // below would pass.
    expect(ids.length).toBeGreaterThan(0);
    // Compared as sets because the order is not at issue; both missing and surplus titles fail.
    expect(new Set(ids)).toEqual(new Set(titles.filter(expected).map(({ id }) => id)));
  });
});

test("my sites are those that the user does not hide", () => {
  // Hides sites 1 to 10 except 9, so "my_sites" should come down to site 9 alone.
  for (let site = 1; site <= 10; site++) if (site !== 9) user.hiddenSites.add(site);
  expect(found("available[0]=my_sites")).toEqual(found("available[0]=9"));
  // Leaving these hidden would change what "my_sites" means for any later test with this user.
  user.hiddenSites.clear();
});

test("a card shows first the site that was asked for", () => {
  const { fichas } = list("available[0]=2").result;
  // A set of one value says that every card on the page starts with site 2; a card without offers
  // would add undefined and fail.
  expect(new Set(fichas.map(({ availableIn }) => availableIn?.[0]?.id))).toEqual(new Set([2]));
});

describe("pages", () => {
  // The random order is the critical one: the seed changes only when a list is asked for from the
  // start, so later pages must continue the same shuffle.
  test.each(["more_popular", "newer", "rand"])("in the order %s hold every title once", (order) => {
    const ids: number[] = [];
    // Walks through the pages by `next`, as a client would, until it reaches the total in
    // `results`.
    for (let start = 0; ; ) {
      const { result, pagination } = list(`order=${order}&fichaType=1&limit=100&start=${start}`);
      ids.push(...result.fichas.map(({ id }) => id));
      start = pagination.next;
      if (pagination.results <= pagination.next) break;
    }
    expect(ids).toHaveLength(titles.filter(({ kind }) => kind === 1).length);
    // The length alone would miss a title that came twice while another was skipped; together the
    // two checks rule that out.
    expect(new Set(ids).size).toBe(ids.length);
  });

  test("a new random list has another order", () => {
    // Both queries begin at the start, so each moves the shuffle on and gets a seed of its own.
    expect(found("order=rand").map(({ id }) => id)).not.toEqual(found("order=rand").map(({ id }) => id));
  });

  test("titles that are not out yet come after the newest ones", () => {
    const released = found("order=newer").map((title) => title.released);
    // Splits the list at the first title still to come. What precedes must fall by date, and
    // nothing released may follow.
    const firstToCome = released.findIndex((time) => time > now);
    // The second `slice` makes a copy, so sorting it leaves the list under test as it was.
    expect(released.slice(0, firstToCome)).toEqual(released.slice(0, firstToCome).sort((one, other) => other - one));
    expect(released.slice(firstToCome).every((time) => time > now)).toBe(true);
  });
});

test("the chips of a list are filters that it does not have yet, after those it has", () => {
  const { shortcutsFilters } = list("genres[0]=6&fromYear=1990&toYear=1999").result;
  const active = shortcutsFilters.filter((chip) => chip.active);
  // Taking as many chips from the front as are active shows that no inactive one stands between
  // them.
  expect(active).toEqual(shortcutsFilters.slice(0, active.length));
  // Pairs of field code and value: 2 is the genre and 8 the years, which form a chip because 1990
  // to 1999 is a whole decade.
  expect(active.map(({ filter, value }) => `${filter}:${value}`)).toEqual(["2:6", "8:1990-1999"]);
});
