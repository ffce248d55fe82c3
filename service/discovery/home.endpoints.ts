/*
 * Answers what the home screen shows: a strip of highlights for the account, and the most popular
 * titles, together and by kind. The strip begins with what comes from the account's own marks and
 * friends, and is filled up to five with suggestions.
 */
import type { HighlightedItem } from "../../src/discovery/home/records.ts";
import { type Kind, kinds, type Title } from "../catalogue/title.ts";
import { get } from "../server/endpoint.ts";
import { pendingEpisode, toEpisode, toFicha } from "../titles/fichas.ts";
import { affinityOf, recommendationsOf } from "./recommendations.ts";

get("highlighted_content", "v1.2", (call) => {
  const { state, account } = call;
  // The titles come in the catalogue's order, not in that in which they were marked.
  const marked = (mark: string) => state.catalogue.titles.filter(({ id }) => account.library.marks.get(id)?.mark === mark);
  const item = (type: HighlightedItem["type"], title: Title, more = {}) => ({
    type,
    ficha: { ...toFicha(title, call), ...more },
  });
  // A followed title with no pending episode gives an empty array, which `flatMap` drops.
  const episodes = marked("following").flatMap((title) => {
    const next = pendingEpisode(title, call);
    return next ? item("episode_pending", title, { episode: toEpisode(next, title, call) }) : [];
  });
  const films = marked("pending").filter(({ kind }) => kind === kinds.film);
  // These are four at most (two episodes, a film and a recommendation), so at least one of the
  // five places is left for suggestions.
  const own = [
    ...episodes.slice(0, 2),
    ...films.slice(0, 1).map((title) => item("movie_pending", title)),
    ...recommendationsOf(state)
      .to(account)
      .slice(0, 1)
      .map(({ by, title }) => item("friends_recommendations", title, { by: by.ref })),
  ];
  // Somebody whose taste is not known yet gets what everybody likes.
  const { titles } = affinityOf(state, account);
  // A title that is already in the strip is not suggested again.
  const suggested = (titles.length ? titles : state.catalogue.titles).filter(({ id }) =>
    own.every(({ ficha }) => ficha.id !== id),
  );
  return { result: [...own, ...suggested.slice(0, 5 - own.length).map((title) => item("affinity_recommendations", title))] };
});

get("popular_fichas", "v1", (call) => {
  // `toSorted` makes a copy, because the catalogue's own order is shared by the other endpoints.
  const titles = call.state.catalogue.titles.toSorted((one, other) => other.popularity - one.popularity);
  // The kind is filtered before the page is cut, so each list is paged on its own.
  const of = (kind?: Kind) =>
    call.page(titles.filter((title) => !kind || title.kind === kind)).items.map((title) => toFicha(title, call));
  return { result: { all: of(), series: of(kinds.series), movie: of(kinds.film), documentary: of(kinds.documentary) } };
});

// The stand-in has nothing to announce.
get("system_messages", "v1", () => ({ result: { messages: [] } }));
