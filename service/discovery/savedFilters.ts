import type { Call } from "../server/endpoint.ts";
import { part } from "../server/part.ts";
import type { Viewer } from "../titles/fichas.ts";

/**
 * What the service remembers of how each user filters a screen. A request that says whether it wants "only mine" brings all
 * its filters, and they are kept; any other is answered with those that were kept.
 */
export function savedFilters<Filters extends { onlyMine: unknown }>(usual: Filters) {
  const kept = part(() => new Map<number, Filters>());
  const of = ({ state, user }: Viewer): Filters => kept(state).get(user?.id ?? 0) ?? usual;
  const take = (call: Call<"onlyMine">, sent: Filters): Filters => {
    if (!call.has("onlyMine")) return of(call);
    if (call.user) kept(call.state).set(call.user.id, sent);
    return sent;
  };
  return { of, take };
}
