import { mirvela } from "../app/mirvela";
import { actions } from "../ui/actions";
import { filters } from "./filters";

const members = {
  start(): void {},
  /** What a row of a select box in a filter panel does. */
  setValue(name: string, value: unknown, callback: ((change: Record<string, unknown>) => void) | false = false): void {
    actions.hideDropdownMenu();
    mirvela.changePageData(mirvela.currentPageData.index, ["toApplyFilters", name], value);
    if (callback) callback({ [name]: value });
  },
  /** Takes over the hidden inputs of multiple select boxes when these close. */
  valuesMultiplesInputs(...names: string[]): void {
    for (const name of names) {
      const inputs = document.querySelectorAll<HTMLInputElement>(`.rightMenu input[name="${name}"]`);
      filters.setValue(
        name,
        Array.from(inputs, (input) => input.value),
      );
    }
  },
  showAllResetFiltersButtons(): void {},
  shortcutsToApplyFilters(_name: string, _value: unknown, _code = 2): void {},
};

export type FilterValues = typeof members;
Object.assign(filters, members);
