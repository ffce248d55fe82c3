import { optional, type Rule, recordOf, toFlag, toNumber, toText } from "../../../app/api/door";
import { rightEpisode, rightFicha } from "../../../titles/rightRecords";
import type { TvBroadcast } from "./records";

/** How much of a broadcast has gone by at the device's time `now`, from 0 to 100, and whether it is over. */
export function broadcastProgress(
  { start, end, offset }: Pick<TvBroadcast, "start" | "end" | "offset">,
  now: number,
): { percent: number; finalized: boolean } {
  const time = now + offset;
  if (time > end) return { percent: 100, finalized: true };
  return { percent: time > start ? (100 * (time - start)) / (end - start) : 0, finalized: false };
}

/** What the hint of a broadcast begins with. */
export const broadcastNotes = (premiere: boolean, isNextToSee = false): string =>
  (premiere ? "Estreno | " : "") + (isNextToSee ? "Siguiente capítulo pendiente de ver | " : "");

/** The service says "no title" and "no episode" with a record that has no id, too. */
const withId =
  <Value extends { id: number }>(rule: Rule<Value>): Rule<Value | undefined> =>
  (value) => {
    const record = optional(rule)(value);
    return record?.id ? record : undefined;
  };

const rightEpisodeOnAir = withId(rightEpisode);

export const rightBroadcast = recordOf<TvBroadcast>({
  start: toNumber,
  end: toNumber,
  offset: toNumber,
  premiere: toFlag,
  name: toText,
  version: toText,
  episode: rightEpisodeOnAir,
  ficha(value) {
    const ficha = withId(rightFicha)(value);
    const episode = rightEpisodeOnAir(ficha?.episode);
    if (episode) episode.fichaId = ficha!.id;
    else delete ficha?.episode;
    return ficha;
  },
});
