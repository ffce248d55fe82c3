/*
 * Takes filters back to the page's defaults and keeps the panel's reset icons and the page's
 * badges in line with the record. What counts as filtered is judged by comparing the edited
 * filters with filters.getEmptyFilter, so a default that isn't empty doesn't light anything.
 * Resets go through changeFilters, while the marking methods only toggle classes. The file also
 * handles switches that exclude one another or need an account.
 */
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import { filters } from "../filters";
import { changeFilters, editedFilters } from "./editedFilters";
import { isFiltered, isUsual, resetChanges } from "./filterRecord";

/** Switches that contradict each other. */
const incompatible = ["onlyPending", "onlyMarked", "hideViewed", "hideMarked"];
/**
 * The switches that disableRequiresAccount greys out while an account is required.
 */
const accountSwitches = [...incompatible, "onlyFriends", "onlyMine"];

/** The icons that take filters back, and the dots that tell of them on the page's buttons. */
const members = {
  showResetFilterButton(name: string): void {
    markIcons(`.resetFilter--${name}`);
    markBadges();
  },

  showAllResetFiltersButtons(): void {
    markIcons(".resetFilter:not(.resetFilter--all)");
    markBadges();
  },

  resetFilter(name: string): void {
    filters.resetFilters(name);
  },

  resetFilters(...names: string[]): void {
    mirvela.vibration("light");
    const defaults = filters.getEmptyFilter();
    // A field without a default is set to false, so it is still cleared rather than left as it
    // was.
    changeFilters(Object.fromEntries(names.map((name) => [name, defaults[name] ?? false])));
  },

  resetAllFilters(): void {
    mirvela.vibration("light");
    // Chips whose code stands for no field aren't in the record, so changing the record alone
    // wouldn't put them out. This also drops each chip's stored basis, so the next
    // shortcutsToApplyFilters lights it by the record.
    filters.shortcutsToEmpty();
    changeFilters(resetChanges(editedFilters(), filters.getEmptyFilter(), ignoredFields()));
  },

  /** Switches off what can't be on together with the named switch. */
  clickIncompatible(name: string): void {
    if (!incompatible.includes(name)) return;
    for (const other of incompatible) {
      // Only switches that are on are matched, so the click below can turn a switch off but not
      // on.
      const input = document.querySelector(`.rightMenu .switch.active > input[name="${other}"]`);
      if (other !== name && input) actions.switchClick(input.parentElement!);
    }
  },

  disableRequiresAccount(): void {
    const isDisabled = mirvela.requiresAccount();
    const rows = accountSwitches.map((name) => `.rightMenu .switch--${name}`).join();
    for (const row of document.querySelectorAll(rows)) row.classList.toggle("disabledItem", isDisabled);
  },
};

/**
 * A page that has registered no ignored fields ignores none.
 */
const ignoredFields = () => filters.pageResetIgnoreFilters[mirvela.currentPageData.index] ?? {};

/** An icon stands for each field that one of its classes names. */
const fieldsOf = ({ classList }: Element): string[] =>
  Array.from(classList).flatMap((name) => name.split("resetFilter--")[1] ?? []);

function markIcons(selector: string): void {
  const [record, defaults] = [editedFilters(), filters.getEmptyFilter()];
  for (const icon of document.querySelectorAll(`.rightMenu ${selector}`)) {
    // One changed field is enough to light an icon that stands for several, such as both ends of a
    // span. An icon that names no field stays unlit.
    icon.classList.toggle("active", !fieldsOf(icon).every((field) => isUsual(record[field], defaults[field])));
  }
}

function markBadges(): void {
  const filtered = isFiltered(editedFilters(), filters.getEmptyFilter(), ignoredFields());
  document.querySelector(".mainPage .filtersBadge")?.classList.toggle("active", filtered);
  document.querySelector(".rightMenu .resetFilter--all")?.classList.toggle("active", filtered);
  // The order has a badge of its own, compared with its default separately from the other filters.
  document.querySelector(".mainPage .orderBadge")?.classList.toggle("active", !filters.isDefaultValue("order"));
}

export type FilterResets = typeof members;
Object.assign(filters, members);
