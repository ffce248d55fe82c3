/*
 * Builds the row of quick filters above a list of titles. Kinds, rating and quality have fixed
 * chips; genres, sites, countries and decades are proposed by `frequent`, which counts values in
 * the titles already found. Each chip carries a field code, a value as text and whether the
 * current filter has it.
 */
import type { ShortcutChip } from "../../src/filters/records.ts";
import { countryWithId } from "../catalogue/countries.ts";
import { genres } from "../catalogue/genres.ts";
import { discShop, siteWithId } from "../catalogue/sites.ts";
import type { Title } from "../catalogue/title.ts";
import type { TitleFilter } from "./titleFilter.ts";

/** The fields that a chip can stand for, by code. */
const codes = { kind: 1, genre: 2, site: 3, country: 4, years: 8, rating: 10, quality: 12 } as const;

const kindChips: [number, string][] = [
  [1, "Series"],
  [2, "Películas"],
  [3, "Documentales"],
];

/** Filters that would narrow this list down well, those already applied first. */
export function shortcutChips(titles: Title[], filter: TitleFilter): ShortcutChip[] {
  const chip = (code: number, value: string | number, name: string, active: boolean): ShortcutChip => ({
    filter: code,
    value: String(value),
    name,
    active,
  });
  // The years count as a decade only when they span one exactly: 1990 to 1999 gives [1990], while
  // 1990 to 2000 gives nothing and no decade chip is active.
  const decade = filter.fromYear % 10 === 0 && filter.toYear === filter.fromYear + 9 ? [filter.fromYear] : [];
  // Choosing all three kinds narrows nothing, so then none of the kind chips is active.
  const chips = [
    ...kindChips.map(([kind, name]) => chip(codes.kind, kind, name, filter.kinds.length < 3 && filter.kinds.includes(kind))),
    ...frequent(titles, ({ genres }) => genres, filter.genres, 6).map((id) =>
      chip(codes.genre, id, genres.find((genre) => genre.id === id)?.name ?? "", filter.genres.includes(id)),
    ),
    ...frequent(titles, sitesOf, filter.sites, 3).map((id) =>
      chip(codes.site, id, siteWithId(id)?.name ?? "", filter.sites.includes(id)),
    ),
    ...frequent(titles, ({ country }) => [country], filter.countries, 2).map((id) =>
      chip(codes.country, id, countryWithId(id).name, filter.countries.includes(id)),
    ),
    ...frequent(titles, ({ year }) => [Math.floor(year / 10) * 10], decade, 3).map((year) =>
      chip(codes.years, `${year}-${year + 9}`, `Años ${year}`, decade.includes(year)),
    ),
    chip(codes.rating, 7, "Más de 7", filter.rating === 7),
    chip(codes.quality, "4k", "4K", filter.quality === "4k"),
  ];
  // Two passes instead of a sort: within the active and the inactive chips the order above is
  // kept.
  return [...chips.filter(({ active }) => active), ...chips.filter(({ active }) => !active)];
}

/**
 * The disc shop is never proposed from the counts, though it still appears when the filter names
 * it.
 */
const sitesOf = ({ offers }: Title): number[] => offers.map(({ site }) => site).filter((id) => id !== discShop.id);

/** The chosen values and then the most frequent ones, without those that all titles share. */
function frequent(titles: Title[], valuesOf: (title: Title) => number[], chosen: number[], count: number): number[] {
  const counts = new Map<number, number>();
  for (const title of titles) for (const value of valuesOf(title)) counts.set(value, (counts.get(value) ?? 0) + 1);
  // A value that every title has would leave the list as it is, so it is dropped. Chosen values
  // are dropped here too, since they are put in front below.
  const others = [...counts]
    .filter(([value, count]) => count < titles.length && !chosen.includes(value))
    .sort(([, one], [, other]) => other - one)
    .map(([value]) => value);
  // No chosen value is ever cut off. With a count of 3 and one chosen, two frequent ones follow;
  // with a count of 2 and three chosen, those three stay and nothing is added.
  return [...chosen, ...others].slice(0, Math.max(count, chosen.length));
}
