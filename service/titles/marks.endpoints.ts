/*
 * Stores or removes the user's marks on titles and the episodes he has seen, all in his library.
 * The episode calls share markEpisode and answer with what is pending afterwards, so they write
 * first and look for the next episode second.
 */
import type { Mark } from "../../src/titles/records.ts";
import { type Call, found, set } from "../server/endpoint.ts";
import { pendingEpisode } from "./fichas.ts";
import { titleOf } from "./titles.endpoints.ts";

const marks: Record<number, Mark> = { 1: "following", 2: "pending", 3: "favorite", 4: "viewed", 5: "abandoned" };

set("mark_ficha", "v1", (call) => {
  const title = titleOf(call, call.number("fichaId"));
  // The code is looked up before the flag is read, so removing a mark needs a known code too,
  // though any stored mark is then deleted.
  const mark = found(marks[call.number("mark")]);
  const own = call.account.library.marks;
  if (call.flag("forceMark")) own.set(title.id, { mark, time: call.state.clock.now() });
  else own.delete(title.id);
  return { result: true };
});

set("mark_fichas", "v1", (call) => {
  for (const [id, code] of Object.entries(call.record("fichas"))) {
    call.account.library.marks.set(titleOf(call, Number(id)).id, {
      mark: found(marks[Number(code)]),
      time: call.state.clock.now(),
    });
  }
  return { result: true };
});

/** Marks or unmarks one episode; the result is its title. */
function markEpisode(call: Call<"forceMark">, id: number) {
  const episode = found(call.state.catalogue.episode(id));
  const seen = call.account.library.viewedEpisodes;
  if (call.flag("forceMark")) seen.set(id, call.state.clock.now());
  else seen.delete(id);
  return titleOf(call, episode.titleId);
}

set("mark_episode", "v1.1", (call) => {
  const title = markEpisode(call, call.number("episodeId"));
  // Unmarking can move this back: with episodes 1 to 3 seen, unmarking 2 makes 2 the pending one.
  return { result: { pending: pendingEpisode(title, call)?.id ?? 0 } };
});

set("mark_episodes", "v1.1", (call) => {
  const ids: number[] = call.has("episodesIdJson") ? JSON.parse(call.text("episodesIdJson")) : call.numbers("episodesId");
  // The map marks every id before the next line looks for pending episodes. The Set compares
  // objects, so a title appears once as long as the catalogue returns the same object for it.
  const titles = new Set(ids.map((id) => markEpisode(call, id)));
  const fichas = [...titles].map((title) => ({ id: title.id, pendingEpisode: pendingEpisode(title, call)?.id ?? 0 }));
  return { result: { fichas } };
});
