/*
 * Takes the changes a signed-in user sends about one title: corrections to a series' status, a
 * private note, requests to refresh its data, and reports. Handlers that work on a title find it
 * through `named`, which reads `fichaId`, and keep what they learn in per-state maps and sets
 * rather than in the catalogue. The exception is a series' status, which is written onto the
 * title's own run. The ending and the note go to the maps of corrections.ts, where the title's
 * detail answer reads them back.
 */
import { statuses } from "../../catalogue/title.ts";
import { renderMarkdown } from "../../community/markdown.ts";
import { DAY, distance } from "../../server/clock.ts";
import { type Call, found, refuse, set } from "../../server/endpoint.ts";
import { part } from "../../server/part.ts";
import { titleOf } from "../../titles/titles.endpoints.ts";
import { endingsOf, noteKey, notesOf } from "./corrections.ts";

/** The title that a signed-in user wants changed. */
const named = (call: Call<"fichaId">) => call.account && titleOf(call, call.number("fichaId"));

set("serie_status", "v1.1", (call) => {
  const { id, run } = named(call);
  // Both calls of `found` run before the assignment, so a film or an unlisted status code is not
  // written. The run is shared catalogue data, so the new status holds for all viewers, while the
  // ending is kept beside it by title id.
  found(run).status = found(Object.values(statuses).find((code) => code === call.number("status")));
  endingsOf(call.state).set(id, call.number("endStatus"));
  return { result: true };
});

set("ficha_note", "v1", (call) => {
  const markdownText = call.text("note");
  const htmlText = renderMarkdown(markdownText, call.state);
  notesOf(call.state).set(noteKey(call.account.id, named(call).id), { htmlText, markdownText });
  return { result: { htmlText } };
});

set("delete_ficha_note", "v1", (call) => ({ result: notesOf(call.state).delete(noteKey(call.account.id, named(call).id)) }));

/** The catalogue has no outside source that could know more than it does. */
set("find_episodes", "v1", (call) => found(named(call).run) && { result: { newEpisodes: 0 } });

/**
 * In the clock's own unit, since it is compared with a difference of two `clock.now()` readings.
 */
const BETWEEN_UPDATES = 20;
/** When each title was last updated. */
const updatesOf = part(() => new Map<number, number>());
/**
 * Raises 0 to 1 before wording it, and takes the first "en " out so that the bare length is left.
 */
const length = (seconds: number): string => distance(Math.max(1, seconds)).replace("en ", "");

set("ficha_update_data", "v1", (call) => {
  const { id } = named(call);
  const updates = updatesOf(call.state);
  const now = call.state.clock.now();
  // A title without an entry counts as updated at 0.
  const sinceOwn = now - (updates.get(id) ?? 0);
  const sinceAny = now - Math.max(0, ...updates.values());
  // The title's own wait is tested first; otherwise one updated moments ago would be blamed on
  // another title. This answer carries worded lengths, the next one plain numbers: 5 after another
  // update it gives `ago` 5 and `remains` 15.
  if (sinceOwn < DAY) return { result: { ago: length(sinceOwn), remains: length(DAY - sinceOwn), otherRecentlyUpdated: false } };
  if (sinceAny < BETWEEN_UPDATES)
    return { result: { ago: sinceAny, remains: BETWEEN_UPDATES - sinceAny, otherRecentlyUpdated: true } };
  // Reached only when both waits are over, so a turned-down request does not prolong them.
  updates.set(id, now);
  return { result: {} };
});

const REPORTED_ALREADY = 22;
const reportsOf = part(() => new Set<string>());

set("report_ficha", "v1", (call) => {
  // User, title, type and message together make the key, so the same user may report a title again
  // with another message.
  const report = [call.account.id, named(call).id, call.text("reportType"), call.text("message")].join();
  if (reportsOf(call.state).has(report))
    throw refuse(REPORTED_ALREADY, { message: "Ya ha enviado este reporte, lo estamos revisando." });
  reportsOf(call.state).add(report);
  return { result: true };
});

set("report_trailer", "v1", (call) => call.account && { result: true });
