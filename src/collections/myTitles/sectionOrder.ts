/*
 * Settles which sections each kind of title has, what they are called and in what order they
 * stand. The default lists are the full set; the user's stored choice only rearranges them,
 * through `completeOrder`. A summary in one line serves both as text for the settings and as a
 * cheap way to see whether the order has changed. Episodes stand outside all this, with one fixed
 * section.
 */
import { toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { combineDefault } from "../../app/values/values";
import type { Mark } from "../../titles/records";
import type { CollectionTab, TitleKind } from "../records";

/**
 * A key is unique only within its kind: "pending" occurs in all three, so a section is always
 * looked up together with its tab.
 */
export interface SectionEntry {
  key: Mark;
  name: string;
}

export type SectionOrder = Record<TitleKind, SectionEntry[]>;

export const kindNames: Record<TitleKind, string> = { series: "Series", movie: "Películas", documentary: "Documentales" };
/**
 * Its order is that of the groups in the settings and of the names in the summary.
 */
export const kinds = Object.keys(kindNames) as TitleKind[];

/**
 * `follows` is the verb that fits the owner: "sigues" gives "Series que sigues" for the user,
 * "sigue" gives "Series que sigue" for another member. Movies have no such section.
 */
const sectionsOf = (follows: string): SectionOrder => ({
  series: [
    { key: "following", name: `Series que ${follows}` },
    { key: "pending", name: "Series pendientes" },
    { key: "favorite", name: "Series favoritas" },
    { key: "viewed", name: "Series finalizadas" },
    { key: "abandoned", name: "Series abandonadas" },
  ],
  movie: [
    { key: "pending", name: "Películas pendientes" },
    { key: "favorite", name: "Películas favoritas" },
    { key: "viewed", name: "Películas vistas" },
    { key: "abandoned", name: "Películas abandonadas" },
  ],
  documentary: [
    { key: "following", name: `Series documentales que ${follows}` },
    { key: "pending", name: "Documentales pendientes" },
    { key: "favorite", name: "Documentales favoritos" },
    { key: "viewed", name: "Documentales vistos" },
    { key: "abandoned", name: "Documentales abandonados" },
  ],
});

export const defaultMyFichasOrder = sectionsOf("sigues");
export const defaultUserMyFichasOrder = sectionsOf("sigue");

/** Every section once, those that `chosen` names first and in its order. */
export function completeOrder(chosen?: Partial<Record<TitleKind, { key?: unknown }[]>> | null): SectionOrder {
  const complete = (kind: TitleKind) => combineDefault(defaultMyFichasOrder[kind], toList(chosen?.[kind]));
  return { series: complete("series"), movie: complete("movie"), documentary: complete("documentary") };
}

/** The user's own order of his sections. */
export const storedSectionOrder = (): SectionOrder => completeOrder(mirvela.getData("myFichasOrder", {}) as SectionOrder);

/** What the settings screen says of it. */
export const sectionOrderSummary = (order = storedSectionOrder()): string =>
  kinds.flatMap((kind) => order[kind].map(({ name }) => name)).join(", ");

const pendingEpisodes: SectionEntry = { key: "pending", name: "Capítulos pendientes" };

/**
 * For episodes `order` isn't looked at, as a `SectionOrder` has no entry for them.
 */
export const sectionsOfTab = (order: SectionOrder, tab: CollectionTab): SectionEntry[] =>
  tab === "episode" ? [pendingEpisodes] : order[tab];

/**
 * A pair that doesn't exist, such as "movie" with "following", gives an empty name.
 */
export const sectionName = (order: SectionOrder, tab: CollectionTab, mark: Mark): string =>
  sectionsOfTab(order, tab).find(({ key }) => key === mark)?.name ?? "";
