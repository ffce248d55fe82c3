/*
 * Looks up titles for the other endpoints and answers requests for a title's next unseen episode
 * and for its address on a site.
 */
import type { Title } from "../catalogue/title.ts";
import { type Call, found, get, set } from "../server/endpoint.ts";
import { pendingEpisode, siteAddresses, toEpisode, toFicha } from "./fichas.ts";

export const titleOf = ({ state }: Call, id: number): Title => found(state.catalogue.title(id));

// The result is an empty object when nobody is signed in or no released episode is left unseen.
get("ficha_pending_episode", "v1", (call) => {
  const title = titleOf(call, call.number("fichaId"));
  const next = pendingEpisode(title, call);
  return { result: next ? { ficha: { ...toFicha(title, call), episode: toEpisode(next, title, call) } } : {} };
});

get("vod_url", "v1", (call) => {
  const title = titleOf(call, call.number("fichaId"));
  return { result: siteAddresses(call.number("siteId"), title.id, call.number("episodeId")) };
});

set("vod_hit", "v1", () => ({ result: true }));
