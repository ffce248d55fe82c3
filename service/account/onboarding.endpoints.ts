/*
 * Serves what a new account picks from: a list of all the catalogue's titles, then the seasons and
 * episodes of the chosen ones. A last call marks the introduction as shown on the account.
 */
import { listTitles } from "../filters/titleList.ts";
import { get, set } from "../server/endpoint.ts";
import { toEpisode, toFicha } from "../titles/fichas.ts";
import { titleOf } from "../titles/titles.endpoints.ts";

get("explore", "v1.1", (call) => listTitles(call, call.state.catalogue.titles));

// Answers in the order of the ids asked for, and an id sent twice is answered twice.
get("fichas_episodes", "v1", (call) => ({
  result: call.numbers("fichas").map((id) => {
    const series = titleOf(call, id);
    const { title, poster, posterColor = "", lastAvailableEpisode = 0 } = toFicha(series, call);
    const seasons = call.state.catalogue.seasonsOf(series).map(({ number, episodes }) => ({
      season: number,
      episodes: episodes.map((each) => ({
        id: each.id,
        season: number,
        episodeText: toEpisode(each, series, call).episodeText!,
      })),
    }));
    return { id, title, poster, posterColor, lastAvailableEpisode, seasons };
  }),
}));

set("onboarding", "v1", ({ account }) => {
  account.onboardingShown = true;
  return { result: true };
});
