import type { TitleQuery } from "../../src/filters/endpoints.ts";
import type { Title } from "../catalogue/title.ts";
import { shortcutChips } from "../filters/shortcutChips.ts";
import { chooseTitles } from "../filters/titleList.ts";
import type { Call } from "../server/endpoint.ts";
import type { User } from "../users/users.ts";

/** The titles of a list or a tab by id, in the order of their coming, with who added each and when. */
export type Shelf = Map<number, { by: User; time: number }>;

/** The asking user adds those that aren't there yet, which are the result. */
export function addTitles({ state, account }: Call, shelf: Shelf, ids: number[]): Title[] {
  const added = ids.flatMap((id) => (!shelf.has(id) && state.catalogue.title(id)) || []);
  for (const { id } of added) shelf.set(id, { by: account, time: state.clock.now() });
  return added;
}

/** A shelf's titles as a request filters and orders them. */
export function shelfTitles(call: Call<keyof TitleQuery>, shelf: Shelf, order: string) {
  const titles = [...shelf.keys()].map((id) => call.state.catalogue.title(id)!);
  const places = new Map(titles.map((title, place) => [title, place]));
  const { found, filter, toCard } = chooseTitles(call, titles, { order, added: (title: Title) => places.get(title)! });
  const fichas = found.map((title) => ({ ...toCard(title), by: shelf.get(title.id)!.by.id }));
  return { fichas, shortcutsFilters: shortcutChips(found, filter) };
}
