/** The sections of home that are strips of cards: what the user has still to see, and what everybody is watching. */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import type { Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { countTitles } from "../../collections/myTitles/collection";
import { fichasJs } from "../../titles/fichasJs";
import { growStrip, type Strip, stripHtml } from "../../titles/grid/strip";
import { markedCards, myFichasCurrent, pendingCards } from "../../titles/marks/ownTitles";
import { rightTitles } from "../../titles/rightRecords";
import type { PopularTab, PopularTitles } from "./records";

/**
 * Builds the strips of pending and popular titles as markup, and holds the operations that fill or
 * lengthen them later. Both ways go through the same strip builders, which read the titles afresh
 * from `myFichasCurrent` or from the page's data, so a strip that grows uses what is held at that
 * moment. The popular lists must therefore be in the page's data before any of their strips is
 * built.
 */
const pending = {
  episode: {
    cards: pendingCards,
    empty: "No tienes ningún capitulo pendiente de ver",
    expand: action("myFichasExpand", "episode", "pending", "home"),
  },
  movie: {
    cards: markedCards,
    empty: "No tienes ninguna pelicula marcada como pendiente",
    expand: action("myFichasExpand", "movie", "pending"),
  },
};
type PendingSection = keyof typeof pending;

/**
 * `filtered` carries the page index along with the card settings of the section. Titles that have
 * not come count as an empty list here, so this alone can't tell them from none.
 */
const pendingStrip = (index: PageIndex, section: PendingSection): Strip => ({
  titles: myFichasCurrent[index]?.[section]?.pending || [],
  cards: { ...pending[section].cards, filtered: index },
  more: action("homeShowAllFichas", section),
});

/** Where the user's titles have not come, nothing says that he has none. */
export function pendingSection(index: PageIndex, section: PendingSection, name: string): Markup | false {
  // Only a missing list ends here. An empty one is truthy and goes on to the template, with a
  // count and the `empty` text.
  if (!myFichasCurrent[index]?.[section]?.pending) return false;
  const strip = pendingStrip(index, section);
  const count = countTitles(strip.titles);
  return mirvela.component("home_pending", { ...pending[section], section, name, count, strip: stripHtml(strip) }, false);
}

const popularTabs: [PopularTab, string][] = [
  ["all", "Todo"],
  ["series", "Series"],
  ["movie", "Películas"],
  ["documentary", "Documentales"],
];

const popularScroller = (tab: PopularTab): string => `.tab--home--${tab} > .titleStripScroll`;

const popularStrip = (tab: PopularTab, index?: PageIndex): Strip => ({
  titles: pageData("home", index)?.popularFichas?.[tab] ?? [],
  more: action("homeShowAllPopularFichas", tab),
});

export function popularSection(index: PageIndex, answer: PopularTitles): Markup {
  const lists = popularTabs.map(([tab]) => [tab, rightTitles(answer[tab])] as const);
  // This has to come before the tabs are built, since `popularStrip` reads the lists from here and
  // not from `answer`. The page's data must exist already.
  pageData("home", index)!.popularFichas = Object.fromEntries(lists);
  fichasJs.setFichasData(lists.flatMap(([, titles]) => titles));
  // Only the first tab, "all", gets its cards now. The others start with an empty strip, which
  // `homeShowPopularFichas` takes as the sign that they are still to be filled.
  const tabs = popularTabs.map(([tab, name], i) => ({
    name,
    tab: `home--${tab}`,
    active: !i,
    strip: i ? "" : stripHtml(popularStrip(tab, index)),
    function: action("homeShowPopularFichas", tab),
    functionEnd: action("fichasJs.fichasIsVisible"),
  }));
  return mirvela.component("home_popular", { tabs }, false);
}

export const stripOperations = {
  homeShowAllFichas(section: PendingSection): void {
    growStrip(`.homeContent--${section}--pending`, pendingStrip(mirvela.currentPageData.index, section));
  },

  /** A tab is filled when it is first chosen. */
  homeShowPopularFichas(tab: PopularTab): void {
    // A child element means that the tab was filled before, so choosing it again keeps its cards,
    // also those added by `growStrip`. A tab without titles may be built again each time, which
    // does no more than repeat the empty strip.
    const scroller = document.querySelector(`.mainPage ${popularScroller(tab)}`);
    if (scroller && !scroller.firstElementChild) scroller.innerHTML = stripHtml(popularStrip(tab));
    fichasJs.fichasIsVisible();
  },

  homeShowAllPopularFichas: (tab: PopularTab): void => growStrip(popularScroller(tab), popularStrip(tab)),
};
