/*
 * Searches titles, users, people and lists by name, and keeps count of which titles are opened
 * from a search to rank the popular ones. A search can ask for several sections at once; each is
 * answered by its own function, and all of them go through `find`, so they match and page alike.
 * It also looks up titles by their ids and takes requests to add one by its link.
 */
import { removeDiacritics } from "../../src/app/values/diacritics.ts";
import type { SearchResult } from "../../src/discovery/search/endpoints.ts";
import { kinds } from "../catalogue/title.ts";
import { toList, visibleLists } from "../collections/lists.ts";
import { type CallOf, get, set } from "../server/endpoint.ts";
import { part } from "../server/part.ts";
import { toFicha } from "../titles/fichas.ts";
import { titleOf } from "../titles/titles.endpoints.ts";
import { toPersonRef } from "./favoritePersons.ts";

/**
 * Both the query and the names go through this, so "jose" finds "José".
 */
const plain = (text: string): string => removeDiacritics(text).toLowerCase();

/** The asked part of those whose name has every word of the query; names that begin with it come first. */
function find<Item extends { name: string }>(call: CallOf<"search">, all: Item[]) {
  const query = plain(call.text("query")).trim();
  // An empty query gives one empty word, which every name contains, so everything is found.
  const words = query.split(/\s+/);
  const begins = ({ name }: Item): number => Number(plain(name).startsWith(query));
  // The words can be in any order and inside longer ones: "mar sol" finds "Sol y Marea".
  const found = all.filter(({ name }) => words.every((word) => plain(name).includes(word)));
  // The sort is stable, so within the names that begin with the query, and within the rest, the
  // order of `all` is kept. For titles that is their popularity.
  return call.page(found.sort((one, other) => begins(other) - begins(one)));
}

/**
 * By the code that the client sends. Each answers under a key of its own, so that the sections can
 * be merged into one object.
 */
const sections: Record<number, (call: CallOf<"search">) => SearchResult> = {
  1(call) {
    // `filter` makes a new array, which can then be sorted without touching the catalogue.
    const titles = call.state.catalogue.titles.filter(({ kind }) => kind === kinds.series || !call.flag("onlySeries"));
    const { items, pagination } = find(
      call,
      titles.sort((one, other) => other.popularity - one.popularity),
    );
    return { ficha: { fichas: items.map((title) => toFicha(title, call)), pagination } };
  },
  2(call) {
    const { items, pagination } = find(call, call.state.users.all);
    return { user: { users: items.map(({ ref }) => ref), pagination } };
  },
  4(call) {
    const { items, pagination } = find(call, call.state.catalogue.people.all);
    return { person: { persons: items.map(toPersonRef), pagination } };
  },
  5(call) {
    const { items, pagination } = find(call, visibleLists(call));
    return { list: { lists: items.map((list) => toList(list, call)), pagination } };
  },
};

// An unknown code gives undefined, which `Object.assign` ignores.
get("search", "v1.2", (call) => ({
  result: Object.assign({}, ...call.numbers("sections").map((code) => sections[code]?.(call))),
}));

/** How often each title was opened from a search, by id. */
const hitsOf = part(() => new Map<number, number>());

set("search_hit", "v1", (call) => {
  const { id } = titleOf(call, call.number("fichaId"));
  hitsOf(call.state).set(id, (hitsOf(call.state).get(id) ?? 0) + 1);
  return { result: true };
});

get("popular_searches", "v1", (call) => {
  const hits = hitsOf(call.state);
  // Each opening counts as much as 100 of popularity: a title with 50 that was opened three times
  // weighs 350.
  const weight = ({ id, popularity }: { id: number; popularity: number }) => popularity + (hits.get(id) ?? 0) * 100;
  const titles = call.state.catalogue.titles.toSorted((one, other) => weight(other) - weight(one));
  return { result: call.page(titles).items.map((title) => toFicha(title, call)) };
});

get("fichas_data", "v1", (call) => {
  // Ids that the catalogue does not have are dropped, and the rest keep the order in which they
  // were asked for.
  const titles = call.numbers("fichasId").flatMap((id) => call.state.catalogue.title(id) ?? []);
  return { result: titles.map((title) => toFicha(title, call)) };
});

/** The titles that were asked for by their link. */
const addedOf = part(() => new Set<number>());

// The outside database can't be reached from here, so the number in a link stands for one of the catalogue's titles.
set("add_ficha", "v1", (call) => {
  // The number is taken from the end of the address, so ".../film1234.html" gives "1234"; any
  // other form gives undefined and is refused below.
  const number = /^https?:\/\/\S+\/film(\d+)\.html$/.exec(call.text("filmaffinityLink").trim())?.[1];
  if (!call.account || !number)
    return { result: { error: { code: "link", text: "El enlace no es de una ficha de Filmaffinity." } } };
  const { titles } = call.state.catalogue;
  // The remainder keeps the place within the catalogue: with 300 titles, 1234 leads to place 34.
  const { id } = titles[Number(number) % titles.length]!;
  // This has to be looked up before the id is added, or the first request would already be told
  // that the title exists. A repeated one gets the error and the id together.
  const error = addedOf(call.state).has(id) ? { code: "exists", text: "Esta ficha ya existe en Mirvela." } : undefined;
  addedOf(call.state).add(id);
  return { result: { error, ficha: { id } } };
});
