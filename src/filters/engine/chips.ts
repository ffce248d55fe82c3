/*
 * Adds the operations of the chip rows to `filters`: type and rating gather several values in a
 * list, while quality and version hold one value or false.
 */
import { mirvela } from "../../app/mirvela";
import { setChip } from "../../ui/controls/controls";
import { filters } from "../filters";

/** The chip rows of a panel; each operation gets the tapped chip, which holds its value. */
const members = {
  availableType(chip: HTMLElement): void {
    chooseAmong("availableType", chip);
  },

  contentRating(chip: HTMLElement): void {
    chooseAmong("contentRating", chip);
  },

  availableQuality(chip: HTMLElement): void {
    chooseOne("availableQuality", chip);
  },

  availableVersion(chip: HTMLElement): void {
    chooseOne("availableVersion", chip);
  },
};

function chooseAmong(field: string, chip: HTMLElement): void {
  mirvela.vibration("light");
  filters.setValueToArray(field, chip.dataset.value!, setChip(chip));
}

function chooseOne(field: string, chip: HTMLElement): void {
  mirvela.vibration("light");
  // Tapping the active chip turns it off with the rest, so a row can end without a choice.
  for (const other of chip.parentElement!.querySelectorAll(`[data-input="${field}"]`)) {
    setChip(other, other === chip && !chip.classList.contains("active"));
  }
  // Reads the class that the loop has just settled.
  filters.setValue(field, chip.classList.contains("active") && chip.dataset.value);
}

export type FilterChips = typeof members;
Object.assign(filters, members);
