import type { Pagination } from "../../src/app/types.ts";
import type { FilteredTitles, TitleQuery } from "../../src/filters/endpoints.ts";
import type { Availability, Ficha } from "../../src/titles/records.ts";
import { sites } from "../catalogue/sites.ts";
import type { Title } from "../catalogue/title.ts";
import type { Call } from "../server/endpoint.ts";
import { toFicha } from "../titles/fichas.ts";
import { shortcutChips } from "./shortcutChips.ts";
import { matches, readFilter } from "./titleFilter.ts";
import { type OrderContext, sortTitles } from "./titleOrder.ts";

/** What a collection knows of its titles beyond the catalogue. */
export interface Collection extends Pick<OrderContext, "added"> {
  /** The order, where it isn't the one that the request names. */
  order?: string;
}

/** Filters, orders and pages titles as a request asks. Every filtered list of titles is answered with this. */
export function listTitles(
  call: Call<keyof TitleQuery>,
  titles: Title[],
  collection: Collection = {},
): { result: FilteredTitles; pagination: Pagination } {
  const { found, filter, toCard } = chooseTitles(call, titles, collection);
  const { items, pagination } = call.page(found);
  return { result: { fichas: items.map(toCard), shortcutsFilters: shortcutChips(found, filter) }, pagination };
}

/** The titles that a request's filters let through, in its order, and how each is sent. */
export function chooseTitles(call: Call<keyof TitleQuery>, titles: Title[], { added, order = call.text("order") }: Collection) {
  const { state, user } = call;
  const now = state.clock.now();
  const filter = readFilter(
    call,
    sites.map(({ id }) => id).filter((id) => !user?.hiddenSites.has(id)),
  );
  const score = (title: Title) => state.scores.of("title", title);
  const ownScore = ({ id }: Title) => user?.library.titleScores.get(id) ?? 0;
  if (order.endsWith("rand") && !call.number("start")) state.shuffle++;
  const matching = titles.filter((title) => matches(title, score(title), filter, now, user?.library));
  const found = sortTitles(matching, order, { now, shuffle: state.shuffle, score, ownScore, added });
  return { found, filter, toCard: (title: Title): Ficha => withSitesFirst(toFicha(title, call), filter.sites) };
}

/** Cards have room for one or two offers: those that were asked for. */
function withSitesFirst(ficha: Ficha, sites: number[]): Ficha {
  const rank = ({ id }: Availability): number => (sites.includes(id) ? 0 : 1);
  return { ...ficha, availableIn: ficha.availableIn?.sort((one, other) => rank(one) - rank(other)) };
}
