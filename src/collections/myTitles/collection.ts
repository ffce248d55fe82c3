import { recordOf, required, toList, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { PageIndex } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { rightOrders } from "../../filters/lists/orderSheet";
import type { ShortcutChip } from "../../filters/records";
import { fichasJs } from "../../titles/fichasJs";
import { hasOwnChange } from "../../titles/marks/ownChanges";
import { myFichasCurrent } from "../../titles/marks/ownTitles";
import type { Ficha, Folder } from "../../titles/records";
import { rightTitles } from "../../titles/rightRecords";
import { keepFolder } from "../../titles/titleCaches";
import type { CollectionAnswer, CollectionTab, Entry, UserSettings } from "../records";

/** What a page's sections were asked with and came with; an expanded section starts from it. */
export interface CollectionData {
  currentFilters: FilterChanges;
  shortcutsFilters: ShortcutChip[];
  userSettings: UserSettings;
}

export const myFichasCurrentData: Record<PageIndex, CollectionData> = {};

/**
 * A keen user's thousands of titles go through the door and into the caches a few at a time, so that no touch waits for them:
 * at once those that a strip starts with.
 */
const CACHED_AT_ONCE = 30;
const CACHED_LATER = 100;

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
    const entries = toList(sections[tab]?.[mark]);
    const folders = entries.filter((entry): entry is Folder => Boolean(entry.isFolder));
    for (const folder of folders)
      keepFolder(Object.assign(folder, { id: toNumber(folder.id), fichas: toList(folder.fichas) }), index);
    kept[tab] = { ...kept[tab], [mark]: entries };
    const titles = [...entries.filter((entry) => !entry.isFolder), ...folders.flatMap(({ fichas }) => fichas)] as Ficha[];
    const isWanted = () => Object.values(myFichasCurrent).some((each) => each[tab]?.[mark] === entries);
    // What the user has changed while the answer was on its way holds against it only for now.
    const isDue = (title: Ficha, place: number) => place < CACHED_AT_ONCE || hasOwnChange(title);
    cache(titles.filter(isDue));
    cacheLater(
      titles.filter((title, place) => !isDue(title, place)),
      isWanted,
    );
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

function cache(titles: Ficha[]): void {
  const some = rightTitles(titles);
  fichasJs.setFichasData(some);
  fichasJs.setEpisodesData(some.flatMap(({ id, episode }) => (episode?.id ? Object.assign(episode, { fichaId: id }) : [])));
}

function cacheLater(titles: Ficha[], isWanted: () => boolean): void {
  if (!titles.length) return;
  setTimeout(() => {
    if (!isWanted()) return;
    cache(titles.slice(0, CACHED_LATER));
    cacheLater(titles.slice(CACHED_LATER), isWanted);
  });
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
