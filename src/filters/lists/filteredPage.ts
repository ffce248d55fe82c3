import type { SourceName } from "../../app/api/sources";
import { mirvela } from "../../app/mirvela";
import type { ComponentName } from "../../app/templates/templates";
import type { PageIndex } from "../../app/types";
import { isDifferent } from "../../app/values/isDifferent";
import { rightPanel } from "../../shell/sideMenus/rightMenu";
import type { FilterOptionTable } from "../../ui/controls/defaultRules";
import { showFilters } from "../engine/editedFilters";
import { type FilterChanges, isUsual, withLists } from "../engine/filterRecord";
import { basisOf } from "../engine/shortcutRules";
import { filters } from "../filters";
import "../engine/engine";
import "../panels/panel.css";
import type { FilterRecord, ShortcutChip } from "../records";

declare module "../../app/pages/screens" {
  interface SharedData {
    /** What the panel edits. */
    toApplyFilters?: FilterRecord;
    /** What the list was last asked with. */
    currentFilters?: FilterRecord;
    shortcutsFilters?: ShortcutChip[];
  }
}

/** A list screen with a filter panel. */
export interface FilteredPage {
  /** Component of the panel, and what it is drawn with. */
  panel: ComponentName;
  panelValues?: object;
  /** Fields that the page adds, and what it is filtered by from the start. */
  defaults?: FilterChanges;
  /** Fields with controls outside the panel: they light no badge, and a reset of all filters leaves them alone. */
  ignored?: string[];
  /** The service keeps its filters for the user: see `savedFilters.ts`. */
  saved?: true;
  catalogues: SourceName[];
  /** The options of its fields, where it has others than lists of titles have. */
  options?(): FilterOptionTable;
  /** The page has no controls of its own, so the closed panel is filled only once the page is on screen. */
  panelWaits?: boolean;
}

/** What the full panel of titles needs. */
export const titleCatalogues: SourceName[] = ["vod_sites", "genres", "countries", "year_range"];

/** Gives the opened page its filters and its panel; `chosen` is what it was opened with. */
export function openFilters(page: FilteredPage, chosen: FilterChanges | false = false): void {
  const { index, data } = mirvela.currentPageData;
  // Defaults that an answer has brought outlast the page's content too.
  if (!data.currentFilters || !filters.pageEmptyFilters[index]) filters.emptyFilters(page.defaults, index);
  filters.resetIgnoreFilters(Object.fromEntries((page.ignored ?? []).map((field) => [field, true])), index);
  // A page that is filled anew, such as after a lost connection, keeps what its user has chosen.
  data.currentFilters ??= page.saved
    ? ({} as FilterRecord)
    : filters.startFilters({ ...page.defaults, ...withLists(chosen || {}) });
  data.toApplyFilters ??= mirvela.copy(data.currentFilters);
  const show = () => index === mirvela.currentPageData.index && showPanel(page);
  if (page.panelWaits) requestAnimationFrame(() => setTimeout(show));
  else show();
}

/** Whose panel was drawn last, and the element by which one knows that it is still there. */
let drawn: { index: PageIndex; panel: Element | null } | undefined;

/** All pages share one side menu: whoever comes back to a page finds there what he left. */
export function showPanel(page: FilteredPage): void {
  const { index } = mirvela.currentPageData;
  const { content } = rightPanel;
  const isThere = drawn?.index === index && drawn.panel === content.firstElementChild;
  filters.sourcesFunction = page.options ?? filters.sources;
  if (!isThere) {
    content.innerHTML = mirvela.component(page.panel, page.panelValues ?? null);
    drawn = { index, panel: content.firstElementChild };
    filters.disableRequiresAccount();
    void rightPanel.layOutAhead();
  }
  showFilters();
  showShortcuts();
}

/** Shows in the current page's panel what has come late: a catalogue, perhaps asked for by another page, or saved filters. */
export function refreshPanel(): void {
  if (!mirvela.currentPageData.data.toApplyFilters) return;
  showFilters();
  // A menu that was opened before lacks it.
  document.querySelector<HTMLElement>(".rightMenu .select.active")?.click();
}

/**
 * Takes values over into what the current page's list is asked with; answers whether it has to be asked for again. Catalogues
 * that the panel still lacks are asked for each time.
 */
export function applyFilters({ catalogues }: FilteredPage, values: FilterChanges): boolean {
  mirvela.getApiSources(catalogues, refreshPanel);
  const { data } = mirvela.currentPageData;
  const before = data.currentFilters ?? filters.startFilters();
  data.currentFilters = mirvela.extend(before, values);
  return isDifferent(withLists(before), withLists(data.currentFilters), filters.ignoreFilters());
}

/** The current page's filters as the service gets them. */
export const sentFilters = (): FilterChanges => ({ ...mirvela.currentPageData.data.currentFilters });

/**
 * Takes over what the service has filtered a page's first answer by on its own, such as the user's order. What the user has
 * chosen meanwhile stays. A reset leads back to these values, and they light no badge.
 */
export function adoptFilters(index: PageIndex, values: FilterChanges): void {
  const { currentFilters, toApplyFilters } = mirvela.getPageData(index)?.data ?? {};
  const defaults = filters.pageEmptyFilters[index] ?? filters.startFilters();
  for (const record of [currentFilters, toApplyFilters]) {
    for (const [field, value] of Object.entries(values)) {
      if (record && (record[field] === false || isUsual(record[field], defaults[field]))) record[field] = mirvela.copy(value);
    }
  }
  filters.emptyFilters({ ...defaults, ...values }, index);
  if (index === mirvela.currentPageData.index) showFilters(Object.keys(values));
}

/** Without an answer the panel no longer promises suggestions. */
export const keepShortcuts = (index: PageIndex): void =>
  setShortcuts(index, mirvela.getPageData(index)?.data.shortcutsFilters ?? []);

/** Keeps the chips that came with a page's list. */
export function setShortcuts(index: PageIndex, chips: ShortcutChip[]): void {
  const asked = mirvela.getPageData(index)?.data.currentFilters ?? {};
  const kept = chips.map((chip) => ({ basis: basisOf(chip, asked), ...chip }));
  mirvela.changePageData(index, ["shortcutsFilters"], kept);
  if (index === mirvela.currentPageData.index) showShortcuts();
}

function showShortcuts(): void {
  const { shortcutsFilters } = mirvela.currentPageData.data;
  const strip = document.querySelector(".rightMenu .shortcutsFilters");
  if (!strip || !shortcutsFilters) return;
  strip.innerHTML = mirvela.component("shortcuts_filters", { shortcutsFilters }, false);
  filters.shortcutsToApplyFilters();
}
