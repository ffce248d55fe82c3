import { mirvela } from "../../app/mirvela";
import { indexOrCurrent } from "../../app/pages/pageIndex";
import type { OptionalIndex, PageIndex } from "../../app/types";
import { copy } from "../../app/values/values";
import { actions } from "../../ui/actions";
import type { FilterOptionTable } from "../../ui/controls/defaultRules";
import { filters } from "../filters";
import type { FilterRecord } from "../records";
import { editedFilters } from "./editedFilters";
import { type FilterChanges, isSame, isUsual, listOf, startRecord } from "./filterRecord";

const members = {
  /** What each page is filtered by when its user has chosen nothing. */
  pageEmptyFilters: {} as Record<PageIndex, FilterRecord>,
  /** The fields that don't count as filters on a page, because it has controls for them outside its panel. */
  pageResetIgnoreFilters: {} as Record<PageIndex, Record<string, unknown>>,
  /** The options of the current page's fields; a page with other fields puts its own function here. */
  sourcesFunction(): FilterOptionTable {
    return filters.sources();
  },

  startFilters(overrides: FilterChanges = {}): FilterRecord {
    return startRecord(overrides);
  },

  emptyFilters(overrides: FilterChanges = {}, pageIndex: OptionalIndex = false): FilterRecord {
    const record = startRecord(overrides);
    filters.pageEmptyFilters[indexOrCurrent(pageIndex)] = record;
    return copy(record);
  },

  getEmptyFilter(): FilterRecord {
    const known = filters.pageEmptyFilters[mirvela.currentPageData.index];
    return known ? copy(known) : filters.emptyFilters();
  },

  resetIgnoreFilters(ignored: Record<string, unknown> = {}, pageIndex: OptionalIndex = false): void {
    filters.pageResetIgnoreFilters[indexOrCurrent(pageIndex)] = ignored;
  },

  /** What `isDifferent` leaves out when it tells whether a list has to be asked for again. */
  ignoreFilters(fields: string[] = []): Record<string, false> {
    return Object.fromEntries(["start", "more", "first", ...fields].map((field) => [field, false]));
  },

  setValue(name: string, value: unknown, callback: ((change: FilterChanges) => void) | false = false): void {
    actions.hideDropdownMenu();
    write(name, value);
    if (callback) callback({ [name]: value });
  },

  setValueToArray(name: string, value: string | number, add = true): void {
    const others = listOf(editedFilters()[name]).filter((each) => !isSame(each, value));
    write(name, add ? [...others, value] : others);
  },

  /** Takes over what multiple select boxes of the panel hold in their hidden inputs. */
  valuesMultiplesInputs(...names: string[]): void {
    for (const name of names) {
      const inputs = document.querySelectorAll<HTMLInputElement>(`.rightMenu input[name="${name}"]`);
      write(
        name,
        Array.from(inputs, (input) => input.value),
      );
    }
  },

  isDefaultValue(name: string): boolean {
    return isUsual(editedFilters()[name], filters.getEmptyFilter()[name]);
  },
};

/** A control of the panel has changed a field; what else shows it follows. */
function write(name: string, value: unknown): void {
  mirvela.changePageData(mirvela.currentPageData.index, ["toApplyFilters", name], value);
  filters.shortcutsToApplyFilters();
  filters.showResetFilterButton(name);
}

export type FilterValues = typeof members;
Object.assign(filters, members);
