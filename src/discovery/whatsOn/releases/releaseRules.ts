/*
 * Brings an answer with releases into the types the pages work with, and sorts a day's releases
 * into groups. `rightReleases` runs first, on the raw answer; `groupReleases` then works on the
 * corrected releases.
 */
import { listOf, optional, recordOf, toFlag, toNumber } from "../../../app/api/door";
import { rightFicha } from "../../../titles/rightRecords";
import type { Month, Release, ReleaseDay, ReleaseFilters, ReleaseGroup, Releases } from "./records";

/** In the order of their first releases. */
export function groupReleases(releases: Release[]): ReleaseGroup[] {
  const groups = new Map<string, ReleaseGroup>();
  for (const { type, country, lang, typeText, countryText, langText, ficha } of releases) {
    // The codes decide, not the texts: type 1, country 2 and language 3 give "1,2,3". The texts
    // shown are those of the group's first release.
    const key = [type, country, lang].join();
    if (!groups.has(key)) groups.set(key, { typeText, countryText, langText, fichas: [] });
    groups.get(key)!.fichas.push(ficha);
  }
  // A `Map` keeps the order of insertion, which gives the promised order.
  return [...groups.values()];
}

/**
 * `getMonth` counts from 0, so January becomes 1. Both values are in local time.
 */
export const monthOf = (date: Date): Month => ({ month: date.getMonth() + 1, year: date.getFullYear() });

/** All three kinds of title are no restriction. */
export function rightKinds(value: unknown): string[] {
  const kinds = listOf(String)(value);
  // Two kinds are kept as they are; three become an empty list.
  return kinds.length < 3 ? kinds : [];
}

export const rightReleases = recordOf<Releases>({
  days: listOf(
    recordOf<ReleaseDay>({
      day: toNumber,
      date: optional(recordOf<NonNullable<ReleaseDay["date"]>>({ reached: toFlag })),
      releases: listOf(recordOf<Release>({ ficha: rightFicha })),
    }),
  ),
  userSettings: recordOf<ReleaseFilters>({
    // Becomes 1 or 0, whatever form the flag came in.
    onlyMine: (value) => Number(toFlag(value)),
    fichaType: rightKinds,
    typeMarked: listOf(String),
  }),
});
