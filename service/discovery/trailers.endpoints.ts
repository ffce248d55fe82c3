/*
 * Lists trailers, either across the titles that pass the call's filters or for a single title. The
 * list leaves out those not published yet, while the single title's endpoint gives all of them.
 */
import { chooseTitles } from "../filters/titleList.ts";
import { found, get } from "../server/endpoint.ts";
import { trailersOf } from "./trailers.ts";

get("trailers", "v1.1", (call) => {
  const { found: titles, toCard } = chooseTitles(call, call.state.catalogue.titles, {});
  const now = call.state.clock.now();
  const language = call.number("trailerLang");
  // Unless "0" is sent, each title gives only its newest trailer that passes; undefined makes
  // `slice` keep them all.
  const perTitle = call.text("justOnce") === "0" ? undefined : 1;
  const all = titles.flatMap((title) =>
    trailersOf(title)
      .filter((each) => each.published <= now && (!language || each.language === language))
      .sort((one, other) => other.published - one.published)
      .slice(0, perTitle),
  );
  // With any other order the trailers stay grouped by title, as `chooseTitles` ordered them.
  if (call.text("order") === "last") all.sort((one, other) => other.published - one.published);
  if (call.text("order") === "year") all.sort((one, other) => other.title.released - one.title.released);
  const { items, pagination } = call.page(all);
  return { result: items.map(({ trailer, title }) => ({ ...trailer, ficha: toCard(title) })), pagination };
});

get("ficha_trailers", "v1.1", (call) => ({
  result: trailersOf(found(call.state.catalogue.title(call.number("fichaId")))).map(({ trailer }) => trailer),
}));
