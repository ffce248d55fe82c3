import type { Pagination } from "../../src/app/types.ts";
import type { FilteredTitles, TitleQuery } from "../../src/filters/endpoints.ts";
import type { Availability, Ficha } from "../../src/titles/records.ts";
import { sites } from "../catalogue/sites.ts";
import type { Title } from "../catalogue/title.ts";
import type { Call } from "../server/endpoint.ts";
import { toFicha } from "../titles/fichas.ts";
import { shortcutChips } from "./shortcutChips.ts";
import { matches, readFilter } from "./titleFilter.ts";
import { sortTitles } from "./titleOrder.ts";

/** Filters, orders and pages titles as a request asks. Every filtered list of titles is answered with this. */
export function listTitles(call: Call<keyof TitleQuery>, titles: Title[]): { result: FilteredTitles; pagination: Pagination } {
  const { state, user } = call;
  const now = state.clock.now();
  const filter = readFilter(
    call,
    sites.map(({ id }) => id).filter((id) => !user?.hiddenSites.has(id)),
  );
  const score = (title: Title) => state.scores.of("title", title);
  const found = titles.filter((title) => matches(title, score(title), filter, now, user?.library));

  const order = call.text("order");
  if (order === "rand" && !call.number("start")) state.shuffle++;
  const context = { now, shuffle: state.shuffle, score };
  const { items, pagination } = call.page(sortTitles(found, order, context));
  const fichas = items.map((title) => withSitesFirst(toFicha(title, call), filter.sites));
  return { result: { fichas, shortcutsFilters: shortcutChips(found, filter) }, pagination };
}

/** Cards have room for one or two offers: those that were asked for. */
function withSitesFirst(ficha: Ficha, sites: number[]): Ficha {
  const rank = ({ id }: Availability): number => (sites.includes(id) ? 0 : 1);
  return { ...ficha, availableIn: ficha.availableIn?.sort((one, other) => rank(one) - rank(other)) };
}
