import { recordOf, required, toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { PageIndex } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { rightOrders } from "../../filters/lists/orderSheet";
import type { ShortcutChip } from "../../filters/records";
import { fichasJs } from "../../titles/fichasJs";
import { myFichasCurrent } from "../../titles/marks/ownTitles";
import { rightTitles } from "../../titles/rightRecords";
import type { CollectionAnswer, CollectionTab, Entry, UserSettings } from "../records";

/** What a page's sections were asked with and came with; an expanded section starts from it. */
export interface CollectionData {
  currentFilters: FilterChanges;
  shortcutsFilters: ShortcutChip[];
  userSettings: UserSettings;
}

export const myFichasCurrentData: Record<PageIndex, CollectionData> = {};

/** A keen user's thousands of titles go into the caches a few at a time, so that no touch waits for them. */
const CACHED_AT_ONCE = 150;

const rightSettings = recordOf<UserSettings>({ orders: rightOrders });

/**
 * Keeps the named sections ("movie:pending") of an answer as those of a page, and puts their titles, folders and episodes into
 * the caches. Cards of these sections are drawn with the page's index as `filtered`.
 */
export function keepCollection(index: PageIndex, answer: CollectionAnswer, names: string[], asked: FilterChanges = {}): void {
  const sections: Record<string, Partial<Record<string, Entry[]>>> = required(answer.sections);
  const kept = myFichasCurrent[index] ?? {};
  myFichasCurrent[index] = kept;
  for (const [tab = "", mark = ""] of names.map((name) => name.split(":"))) {
    const entries = rightTitles(sections[tab]?.[mark]);
    kept[tab] = { ...kept[tab], [mark]: entries };
    cache(index, entries, () => sectionOf(index, tab, mark) === entries);
  }
  const shortcutsFilters = toList(answer.shortcutsFilters);
  myFichasCurrentData[index] = { currentFilters: asked, shortcutsFilters, userSettings: rightSettings(answer.userSettings) };
  mirvela.cleanUpWithPage(index, () => forget(index));
}

/** Lets a page start with a section of another one. Answers what that came with, or false where there is none. */
export function lendSection(from: PageIndex, to: PageIndex, tab: CollectionTab, mark: string): CollectionData | false {
  const entries = sectionOf(from, tab, mark);
  const data = myFichasCurrentData[from];
  if (!entries || !data) return false;
  myFichasCurrent[to] = { [tab]: { [mark]: entries } };
  myFichasCurrentData[to] = data;
  mirvela.cleanUpWithPage(to, () => forget(to));
  return data;
}

function cache(index: PageIndex, entries: Entry[], isWanted: () => boolean): void {
  const some = entries.slice(0, CACHED_AT_ONCE);
  const episodes = some.flatMap((entry) =>
    entry.isFolder || !entry.episode?.id ? [] : Object.assign(entry.episode, { fichaId: entry.id }),
  );
  fichasJs.setFichasData(some, index);
  fichasJs.setEpisodesData(episodes);
  if (entries.length > some.length) setTimeout(() => isWanted() && cache(index, entries.slice(some.length), isWanted));
}

function forget(index: PageIndex): void {
  delete myFichasCurrent[index];
  delete myFichasCurrentData[index];
}

mirvela.onLogout.collections = () => {
  for (const index of Object.keys(myFichasCurrent)) forget(Number(index));
};

/** False while that page has not loaded the section. */
export const sectionOf = (index: PageIndex, tab: CollectionTab | string, mark: string): Entry[] | false =>
  myFichasCurrent[index]?.[tab]?.[mark] ?? false;

/** A folder counts as the titles in it. */
export const countTitles = (entries: Entry[]): number =>
  entries.reduce((count, entry) => count + (entry.isFolder ? entry.fichas.length : 1), 0);
