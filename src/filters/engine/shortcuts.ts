import { mirvela } from "../../app/mirvela";
import { filters } from "../filters";
import { changeFilters, editedFilters } from "./editedFilters";
import { isApplied, type Shortcut, tapShortcut } from "./shortcutRules";

/** The filters that the service suggests for the titles it has just listed, as chips of the panel. */
const members = {
  shortcutsFilters(chip: HTMLElement): void {
    mirvela.vibration("light");
    const shortcut = shortcutOf(chip);
    const record = editedFilters();
    if (isApplied(shortcut, record) === undefined) toggleAlone(chip);
    else changeFilters(tapShortcut(shortcut, record));
  },

  /** Lights the chips that stand for what the page is about to be filtered by. */
  shortcutsToApplyFilters(): void {
    const record = editedFilters();
    for (const chip of shortcutChips()) {
      const applied = isApplied(shortcutOf(chip), record);
      if (applied !== undefined) chip.classList.toggle("active", applied);
    }
  },

  shortcutsToEmpty(): void {
    for (const chip of shortcutChips()) chip.classList.remove("active");
  },
};

const shortcutChips = () => document.querySelectorAll<HTMLElement>(".rightMenu .shortcutsFilters > [data-filter]");

const shortcutOf = ({ dataset }: HTMLElement): Shortcut => ({ filter: Number(dataset.filter), value: dataset.value ?? "" });

/** A chip whose code stands for no field shows only that it was tapped last. */
function toggleAlone(chip: HTMLElement): void {
  for (const other of shortcutChips()) {
    const isTapped = other === chip && !chip.classList.contains("active");
    if (other.dataset.filter === chip.dataset.filter) other.classList.toggle("active", isTapped);
  }
}

export type FilterShortcuts = typeof members;
Object.assign(filters, members);
