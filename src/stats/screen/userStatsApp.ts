/*
 * Runs one statistics page: it remembers the period asked for, the data that came and the tab of
 * each section. loadApi asks, cleans the answer and hands over to generate, which writes the frame
 * of the page and queues the sections; the first two are drawn at once and the others one by one.
 * A change of tab or width queues sections again from the stored data, without a request. Each
 * drawing reads tab and width when its turn comes, so a section that waited shows the latest
 * choice.
 */
import { action } from "../../app/actions/action";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { parse } from "../../app/media/parse";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { escape, html, type Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { actions } from "../../ui/actions";
import { pictureStyle } from "../../ui/content/picture";
import { graph } from "../graph";
import type { Only, RatedTitle, StatsFilters, YearStats } from "../records";
import { colorScales } from "../sections/colors";
import { fichasLeftRight } from "../sections/headerTitles";
import { switchTime } from "../sections/rankedList";
import { type Section, sectionsOf } from "../sections/sections";
import { generateResume, kindChoices, periodTexts } from "../sections/texts";
import { calcAvailableWidth } from "../sections/widths";
import { openShareSheet, type ShareOptions } from "../stories/shareSheet";
import { fillCaches } from "./fillCaches";
import { learnHeight } from "./learnHeight";
import { rightStats } from "./rightStats";
import { SectionQueue } from "./sectionQueue";

const PRIVATE = 42;

const allTime = action("userStats.apply", { all: true });

/** One statistics page. It stays in the page's data, so a page that is built anew shows the period that was chosen. */
export class UserStatsApp {
  readonly index: PageIndex;
  readonly currentShareOptions: ShareOptions = { only: false, color: "blue", index: 0 };
  /** What was asked for last, unless that failed. */
  currentFilters: StatsFilters;
  /**
   * The filters are those that these stats answer, which can differ from currentFilters while
   * another period loads.
   */
  data?: { stats: YearStats; filters: StatsFilters };
  /** The sections on screen, with the tab that each shows. */
  #sections = new Map<Section, Only>();
  #widths = measure(mirvela.window.width);
  readonly #queue = new SectionQueue<Section>((section) => this.#draw(section));
  /**
   * Sections that aren't charts keep their markup when the width changes; only their remembered
   * height has to be learnt again.
   */
  readonly #reflowed = new SectionQueue<Section>((section) => learnHeight(this.#blockOf(section)));

  readonly switchTime = switchTime;

  constructor({ userId, all = false, year }: StatsFilters, index: PageIndex) {
    this.index = index;
    this.currentFilters = { all, year, userId };
  }

  /**
   * Data from before is drawn again without a request and without the entrance.
   */
  start(): void {
    if (this.data) this.generate(false);
    else this.loadApi(this.currentFilters);
  }

  /** Shows another period. */
  apply(filters: Omit<StatsFilters, "userId">): void {
    // Choosing all time keeps the year: { all: true } over { all: false, year: 2022 } gives { all:
    // true, year: 2022 }. That is why selectYear looks at all first.
    const merged = { ...this.currentFilters, ...filters };
    if (!mirvela.isDifferent(merged, this.currentFilters)) return;
    mirvela.scrollToTop();
    this.loadApi(merged);
  }

  loadApi(filters: StatsFilters): void {
    const { index, data } = this;
    // Set before the answer, so that apply compares with the latest choice and failed can tell
    // whether it was overtaken.
    this.currentFilters = filters;
    ask({
      name: "user_stats",
      version: "v1",
      params: filters,
      vars: { index, allowAnonymous: true, subject: `user_stats--${index}` },
      bar: Boolean(data),
      fillsPage: !data,
      errors: { [PRIVATE]: () => this.#showPrivate() },
      done: ({ result }) => {
        // Has to come first, since fillCaches and generate walk through the lists without asking
        // whether they exist.
        const stats = rightStats(required(result));
        fillCaches(stats);
        this.data = { stats, filters };
        this.generate();
      },
      failed: () => {
        // If 2022 fails after 2021 was chosen, 2021 stays. Otherwise the filters of the data on
        // screen return, so that choosing the failed period again counts as a change and asks once
        // more.
        if (this.currentFilters === filters) this.currentFilters = this.data?.filters ?? filters;
      },
    });
  }

  generate(animate = true): void {
    const area = this.#find(".userStatsPage");
    // Without its area the page can't be drawn, but the data stays for the next start.
    if (!area || !this.data) return;
    const { stats } = this.data;
    const { fichasLeft, fichasRight } = fichasLeftRight(stats.bestRating);
    const sections = sectionsOf(stats);
    const values = {
      ...periodTexts(stats),
      ...{ stats, animate, sections, kindChoices, allTime, years: this.years() },
      avatar: pictureStyle({ image: stats.avatar }),
      sides: { right: fichasRight.map(headerPoster), left: fichasLeft.map(headerPoster) },
    };
    area.innerHTML = mirvela.component("user_stats", values, false);
    // What still waits belongs to the previous drawing; the new sections are queued below.
    this.#queue.clear();
    this.#sections = new Map(sections.map((section) => [section, false]));
    // Looks for elements that the markup above has just brought, so it can't come earlier.
    this.#showCounters(false);
    this.#show(sections, false);
  }

  endEntrance(): void {
    this.#find(".userStats")?.classList.add("userStatsNoAnimations");
  }

  selectAllTo(only: Only = false): void {
    // Counters that are written anew would make their entrance again.
    this.endEntrance();
    this.#showCounters(only);
    // Sections without tabs keep what they show.
    this.#show(
      [...this.#sections.keys()].filter(({ noTabs }) => !noTabs),
      only,
    );
  }

  /** Switches one section. */
  select(name: string, only: Only = false): void {
    this.#show(
      [...this.#sections.keys()].filter((section) => section.name === name),
      only,
    );
  }

  resize(width: number): void {
    const widths = measure(width);
    // A change of height alone leaves the map zoomed as it is.
    if (widths.screenWidth === this.#widths.screenWidth) return;
    // Must be set before the queue is filled, because add draws its first sections right away.
    this.#widths = widths;
    const sections = [...this.#sections.keys()];
    this.#queue.add(sections.filter(({ isChart }) => isChart));
    this.#reflowed.add(sections.filter(({ isChart }) => !isChart));
  }

  years() {
    // The years 2024 and 2023 become "2024..." and "2023": only the first in the list gets the
    // dots.
    return (this.data?.stats.years ?? []).map((year, i) => ({
      text: escape(i ? year : `${year}...`),
      value: year,
      function: action("userStats.apply", { all: false, year }),
    }));
  }

  selectYear(): void {
    if (!this.data) return;
    const { all, year } = this.currentFilters;
    // With no year chosen and all off, the first row is the active one. Number lets a year that
    // came as text match too.
    const years = this.years().map((row, i) => ({ ...row, active: !all && (year ? Number(year) === row.value : i === 0) }));
    actions.dropdownMenu(
      ".mainPage .headerButtonSelectYear",
      [{ text: html`All Stats`, active: all, function: allTime }, ...years],
      false,
      true,
    );
  }

  share(): void {
    if (this.data) openShareSheet(this.data.stats, this.currentShareOptions, this.index);
  }

  #find(selector: string): HTMLElement | undefined {
    return onPage(this.index, selector);
  }

  /**
   * Looked up anew for each drawing, as generate replaces the elements while sections may be
   * waiting.
   */
  #blockOf({ name }: Section): HTMLElement | undefined {
    return this.#find(`.userStats--${name}--content`);
  }

  #showPrivate(): void {
    // Without data, sections that still wait are skipped, and neither the year menu nor the share
    // sheet opens.
    this.data = undefined;
    this.#sections.clear();
    const area = this.#find(".userStatsPage");
    if (area) area.innerHTML = mirvela.component("empty_content", { message: "Este perfil es privado." }, false);
  }

  #showCounters(only: Only): void {
    const resume = generateResume(this.data!.stats.resume[only || "all"], only);
    this.#find(".userStats--resume")!.innerHTML = mirvela.component("user_stats_resume", { resume }, false);
    selectTab(this.#find(".userStats--contentTabs"), only);
  }

  #show(sections: Section[], only: Only): void {
    for (const section of sections) {
      this.#sections.set(section, only);
      selectTab(this.#find(`.userStats--${section.name} .userStats--contentHeader--tabs`), only);
    }
    // All the tabs have changed by now, though most of the drawings may follow later.
    this.#queue.add(sections);
  }

  #draw(section: Section): void {
    const block = this.#blockOf(section);
    // The page may have gone, or turned out to be private, while the section waited.
    if (!block || !this.data) return;
    const scales = colorScales(mirvela.inDarkTheme());
    const drawn = section.draw({ ...this.#widths, stats: this.data.stats, only: this.#sections.get(section)!, scales });
    // A section that has to wait for something itself returns a promise, and its block is filled
    // when that settles.
    if (typeof drawn === "string") fill(block, drawn);
    else void drawn.then((markup) => fill(block, markup));
  }
}

function fill(block: HTMLElement, markup: Markup): void {
  block.innerHTML = markup;
  // The new elements have no listeners yet, so these calls come after the markup; the height is
  // learnt last, from the finished content.
  graph.columnEvents(block);
  graph.dayEvents(block);
  graph.mapEvents(block);
  learnHeight(block);
}

function measure(width: number) {
  // A window 800 wide with 44 taken on either side leaves 712 to share out.
  const { left = 0, right = 0 } = mirvela.safeArea;
  return calcAvailableWidth(width - left - right);
}

function selectTab(tabs: HTMLElement | undefined, only: Only): void {
  for (const tab of tabs?.children ?? []) {
    // The tabs carry the class all, series or movies; false stands for all.
    const isChosen = tab.classList.contains(only || "all");
    tab.classList.toggle("active", isChosen);
    tab.setAttribute("aria-pressed", String(isChosen));
  }
}

/**
 * Parsing gets a copy, so that fields it sets for this size don't land on the title kept in the
 * stats.
 */
const headerPoster = ({ ficha }: RatedTitle) => ({ ficha: parse.ficha({ ...ficha }, { size: 72 }) });
