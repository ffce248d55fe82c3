import { mirvela } from "../../app/mirvela";
import { setChip } from "../../ui/controls/controls";
import { filters } from "../filters";
import { changeFilters, editedFilters } from "./editedFilters";
import { basisOf, isApplied, type Shortcut, tapShortcut } from "./shortcutRules";

/** The filters that the service suggests for the titles it has just listed, as chips of the panel. */
const members = {
  shortcutsFilters(chip: HTMLElement): void {
    mirvela.vibration("light");
    const shortcut = shortcutOf(chip);
    const record = editedFilters();
    if (isApplied(shortcut, record) === undefined) {
      toggleAlone(chip);
    } else {
      delete chip.dataset.basis;
      changeFilters(tapShortcut(shortcut, record, !chip.classList.contains("active")));
    }
  },

  /** A chip is lit as the service sent it, until the user changes what it stands for. */
  shortcutsToApplyFilters(): void {
    const record = editedFilters();
    for (const chip of shortcutChips()) {
      const shortcut = shortcutOf(chip);
      const basis = basisOf(shortcut, record);
      if (basis !== chip.dataset.basis) setChip(chip, Boolean(isApplied(shortcut, record)));
      chip.dataset.basis = basis;
    }
  },

  shortcutsToEmpty(): void {
    for (const chip of shortcutChips()) {
      setChip(chip, false);
      delete chip.dataset.basis;
    }
  },
};

const shortcutChips = () => document.querySelectorAll<HTMLElement>(".rightMenu .shortcutsFilters > [data-filter]");

const shortcutOf = ({ dataset }: HTMLElement): Shortcut => ({ filter: Number(dataset.filter), value: dataset.value ?? "" });

/** A chip whose code stands for no field shows only that it was tapped last. */
function toggleAlone(chip: HTMLElement): void {
  for (const other of shortcutChips()) {
    const isTapped = other === chip && !chip.classList.contains("active");
    if (other.dataset.filter === chip.dataset.filter) setChip(other, isTapped);
  }
}

export type FilterShortcuts = typeof members;
Object.assign(filters, members);
