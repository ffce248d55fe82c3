import type { Ficha, FichaUser } from "./records";

/** A title as the cache holds it: always with what the user thinks of it, never with the episode of one list. */
export type CachedFicha = Omit<Ficha, "episode" | "season"> & { user: FichaUser & { viewedAvailableEpisodes: number } };

/** Lays the fields that a record defines over the known one, records inside them as a whole; what it leaves out stays. */
export function mergeRecord<Known extends object>(known: Known, record: Partial<Known>): Known {
  for (const [name, value] of Object.entries(record)) {
    if (value !== undefined) known[name as keyof Known] = value as Known[keyof Known];
  }
  return known;
}

/** Keeps a record by its id. A new one becomes the entry itself, so that whoever else holds it sees later changes. */
export function keepRecord<Entry extends { id: number }>(cache: Record<number, Entry>, record: Entry): void {
  const known = cache[record.id];
  if (known) mergeRecord(known, record);
  else cache[record.id] = record;
}

/** The cached title once a list has carried it. A list that leaves the count of seen episodes out does not wipe it. */
export function mergeTitle(known: CachedFicha | undefined, record: Ficha): CachedFicha {
  const seen = record.user?.viewedAvailableEpisodes ?? known?.user.viewedAvailableEpisodes ?? 0;
  const title: Ficha & { episodeComment?: string } = known ? mergeRecord<Ficha>(known, record) : record;
  title.user = Object.assign(title.user ?? {}, { viewedAvailableEpisodes: seen });
  delete title.episode;
  delete title.episodeComment;
  delete title.season;
  return title as CachedFicha;
}
