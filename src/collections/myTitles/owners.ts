/** The user's own titles and another member's are shown by the same code. Here stands what differs. */
import { type AnyQuestion, send } from "../../app/api/ask";
import { required, toFlag } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageContent } from "../../app/pages/onPage";
import type { PageIndex } from "../../app/types";
import type { UserRef } from "../../community/records";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { type FilteredPage, keepShortcuts, setShortcuts, titleCatalogues } from "../../filters/lists/filteredPage";
import type { Order } from "../../filters/lists/orderSheet";
import type { TitleListOptions } from "../../titles/cards/cardModel";
import { fichasJs } from "../../titles/fichasJs";
import { markedCards, pendingCards, pendingRows } from "../../titles/marks/ownTitles";
import { collectionOrders } from "../collectionOrders";
import type { CollectionAnswer, CollectionTab, VisitedSection } from "../records";
import { keepCollection, myFichasCurrentData } from "./collection";

/** The member whose titles a page shows; nobody for the user's own. */
export const visitedBy = (index: PageIndex): UserRef | undefined =>
  (mirvela.getPageData(index)?.parameters || {}).user as UserRef | undefined;

export const filteredPage = (panel: FilteredPage["panel"], member?: UserRef): FilteredPage => ({
  panel,
  panelValues: { profileMyFichas: Boolean(member) },
  defaults: member && { order: "last_added", userId: member.id },
  ignored: ["order"],
  catalogues: titleCatalogues,
  panelWaits: true,
});

/** The user's scores say nothing about another member's titles. */
export const ordersFor = (member?: UserRef): Order[] =>
  collectionOrders.filter(({ key }) => !member || !String(key).includes("user_rating"));

export function cardsFor(member: UserRef | undefined, tab: CollectionTab, rows: boolean): TitleListOptions {
  if (member) return {};
  if (tab !== "episode") return markedCards;
  return rows ? pendingRows : pendingCards;
}

interface SectionsQuestion extends Pick<AnyQuestion, "errors" | "failed" | "bar"> {
  /** Only the newest request of a page about the same sections is answered. */
  names: string[];
  filters: FilterChanges;
  /** The sections are in the page's collection by now; these are the names of those that their owner keeps to himself. */
  done(hidden: string[]): void;
}

/** Asks for sections of the titles that the current page shows. */
export function askSections({ names, filters, done, failed, ...waiting }: SectionsQuestion): void {
  const { index } = mirvela.currentPageData;
  const member = visitedBy(index);
  send({
    ...waiting,
    ...(member ? { name: "user_my_fichas", version: "v1" } : { name: "my_fichas", version: "v2" }),
    params: { ...filters, onlySections: names },
    vars: { subject: `sections ${index} ${names}`, brings: member ? [] : ["episodes of"] },
    fillsPage: true,
    done({ result }) {
      const { answer, hidden } = member ? unwrap(required(result) as Visited) : { answer: required(result), hidden: [] };
      // A page that has been emptied meanwhile asks anew when the user returns to it.
      if (!pageContent(index)) return;
      keepCollection(index, answer as CollectionAnswer, names, filters);
      setShortcuts(index, myFichasCurrentData[index]!.shortcutsFilters);
      done(hidden);
    },
    failed(failure) {
      if (failure?.statusText === "abort") return;
      keepShortcuts(index);
      failed?.(failure);
    },
  });
}

type Visited = CollectionAnswer<VisitedSection>;

/** Another member's sections in the form of the user's own. */
function unwrap(visited: Visited): { answer: CollectionAnswer; hidden: string[] } {
  const hidden: string[] = [];
  const sections: Record<string, Record<string, unknown>> = {};
  for (const [tab, ofTab] of Object.entries(required(visited.sections))) {
    sections[tab] = {};
    for (const [mark, section] of Object.entries(ofTab ?? {})) {
      sections[tab][mark] = section?.fichas;
      if (toFlag(section?.isPrivate)) hidden.push(`${tab}:${mark}`);
    }
  }
  return { answer: { ...visited, sections }, hidden };
}

/** Shows once in the app's life, by `key`, that a big row can be swiped. */
export function demonstrateSwipe(key: string): void {
  setTimeout(() => {
    if (mirvela.getData(key)) return;
    const row = document.querySelector<HTMLElement>(".mainPage .fichasListBig");
    if (row) fichasJs.fichaSwipeActionDemo(row);
    mirvela.setData(key, 1);
  }, 500);
}
