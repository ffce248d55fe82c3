import { numberFormat } from "../../../app/values/numbers";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import type { Country } from "../../../filters/records";
import type { TitleRecord } from "../../../titles/cards/cardModel";
import { ratingText } from "../../../titles/rating/ratingText";
import type { Ficha } from "../../../titles/records";
import type { IconName } from "../../../ui/styles/icons";

/** What names a ranking: its filters, and the title of its page. */
export type TopPreset = FilterChanges & { title?: string };

/** The genre or country to which all rankings of a page are narrowed. */
export interface Narrowing {
  key: "genres" | "country";
  value: string;
  title: string;
}

export interface TopsGroup {
  title: string;
  icon: IconName;
  /** The kind of title is asked for before one of its rankings opens. */
  asksType?: boolean;
  list: { title: string; vars: TopPreset }[];
}

export const BEST = "best_rating_reliable";

/** The first name is that of all kinds of title, and of the page; the others follow the codes of the kinds. */
const byKind = (order: string, names: string[]) =>
  names.map((title, kind) => ({ title, vars: { fichaType: kind || [], order, title: names[0] } }));

function byYears(thisYear: number): TopsGroup["list"] {
  const spans = [
    ...Array.from({ length: 8 }, (_, i) => [thisYear - i, thisYear - i]),
    [2000, thisYear],
    ...[1990, 1980, 1970, 1960, 1950].map((decade) => [decade, decade + 9]),
    [1900, 1949],
  ];
  return spans.map(([fromYear, toYear]) => {
    const title = fromYear === toYear ? `Top ${fromYear}` : `Top ${fromYear} - ${toYear}`;
    return { title, vars: { order: BEST, fromYear, toYear, title } };
  });
}

export function topsList(thisYear: number, narrowing: Narrowing | false = false): TopsGroup[] {
  const named = (title = "") => (narrowing ? `${title}: ${narrowing.title}` : title);
  const narrowed = narrowing && { [narrowing.key]: [narrowing.value] };
  const groups: TopsGroup[] = [
    {
      title: "Lo mejor valorado",
      icon: "leaderboard",
      list: byKind(BEST, ["Top Mirvela", "Top Series", "Top Películas", "Top Documentales"]),
    },
    {
      title: "Lo mas popular",
      icon: "trending_up",
      list: byKind("more_popular", [
        "Top popularidad",
        "Series más populares",
        "Películas más populares",
        "Documentales más populares",
      ]),
    },
    { title: "Top por años", icon: "date_range", asksType: true, list: byYears(thisYear) },
  ];
  return groups.map((group) => ({
    ...group,
    title: named(group.title),
    list: group.list.map(({ title, vars }) => ({ title, vars: { ...vars, ...narrowed, title: named(vars.title) } })),
  }));
}

const leadingIds = [2, 1, 7, 52, 9, 3, 17, 13, 12, 14];

/** The countries that most people look for, and then the others. */
export const splitCountries = (countries: Country[]): [Country[], Country[]] => [
  leadingIds.flatMap((leading) => countries.find(({ id }) => id === leading) ?? []),
  countries.filter(({ id }) => !leadingIds.includes(id)),
];

/** The rows of a ranking from its place `start` on, counted from 0. */
export const processTopFichas = (titles: Ficha[], start = 0): TitleRecord[] =>
  titles.map((title, i) => ({
    ...title,
    position: start + i + 1,
    listRight: {
      min: true,
      text1: ratingText(title.rating, 2),
      text2: numberFormat(title.votes ?? 0),
      text3: title.votes === 1 ? "voto" : "votos",
    },
  }));
