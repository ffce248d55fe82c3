/*
 * Opens the menus behind the filter panel's select boxes. Each method takes a selector for its
 * box, turns the current options and the edited record into rows, and passes them to
 * actions.selectMenu. In single-choice menus a row's own function writes the value; menus of
 * several report through takeChoice, which reads the choice back from the panel's hidden inputs.
 * The methods are merged into the shared filters object on import, because actions refer to them
 * by names such as "filters.takeChoice".
 */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { actions } from "../../ui/actions";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import { filters } from "../filters";
import { editedFilters } from "./editedFilters";
import { exclusions } from "./filterRecord";
import { footerRow, hasTopic, severalRows, singleRows } from "./pickerRows";

/** The menus of a panel's select boxes; `box` selects the box, and with `excludes` values can be left out too. */
const members = {
  fichaType(box: string): void {
    pickSeveral(box, rowsOf("fichaType"));
  },

  serieStatus(box: string): void {
    pickSeveral(box, rowsOf("serieStatus"));
  },

  fichaAvailable(box: string, excludes = false): void {
    const sites = mirvela.getSource("vod_sites") ?? [];
    const rows = rowsOf("available", excludes).map((row) => {
      // This row stands for the user's own sites rather than one catalogue entry, so it has no
      // image to look up and is disabled while an account is required.
      if (row.value === "my_sites") return { ...row, isAlone: true, disabled: mirvela.requiresAccount() };
      return { ...row, image: sites.find(({ id }) => id === row.value)?.image, iconSize: 24 };
    });
    pickSeveral(box, rows);
  },

  /** Topics stand among the genres only when one of them is chosen, unless `foldTopics` is off, which hides them all. */
  fichaGenres(box: string, foldTopics = true, replace = false, excludes = false): void {
    // With foldTopics off this is false even when a topic is chosen; that is how "Ver menos" can
    // fold them again.
    const showsTopics = foldTopics && hasTopic(mirvela.getSource("genres") ?? [], editedFilters().genres);
    pickGenres(box, showsTopics, replace, excludes);
  },

  fichaMoreGenres(box: string, excludes = false): void {
    pickGenres(box, true, true, excludes);
  },

  fichaCountry(box: string, excludes = false): void {
    const countries = mirvela.getSource("countries") ?? [];
    const flag = { iconSize: 24, iconHeight: 16 };
    const rows = rowsOf("country", excludes).map((row) => {
      return { ...row, image: countries.find(({ id }) => id === row.value)?.flag, ...flag };
    });
    pickSeveral(box, rows);
  },

  aboutToExpire(box: string): void {
    actions.selectMenu(box, singleRows(filters.sources().aboutToExpire!, editedFilters(), "aboutToExpire"));
  },

  fichaYear(box: string, upper = false): void {
    const name = upper ? "toYear" : "fromYear";
    actions.selectMenu(box, singleRows(filters.sources()[name]!, editedFilters(), name, "Todos"));
  },

  /** An open menu tells each tap, so that the page's filters are at any time those that its panel shows. */
  takeChoice(name: string): void {
    const box = document.querySelector(`.rightMenu .select.multiple[name="${name}"]`);
    // A box that allows exclusion names the second field in its `without` attribute; both fields
    // are then read in the same call, so chosen and excluded values stay in step.
    const without = box?.getAttribute("without");
    filters.valuesMultiplesInputs(name, ...(without ? [without] : []));
  },
};

/**
 * Options and record are read anew on each call, so rows reflect the latest choice. With
 * `excludes` off, or for a field without an entry in `exclusions`, the rows offer no exclusion.
 */
const rowsOf = (name: string, excludes = false): MenuItem[] =>
  severalRows(filters.sources()[name]!, editedFilters(), name, excludes ? exclusions[name] : "");

export function pickSeveral(box: string, rows: MenuItem[], replace = false, folded: MenuItem[] = []): void {
  actions.selectMenu(box, rows, false, replace, { multiple: true, onChange: "filters.takeChoice", folded });
}

function pickGenres(box: string, showsTopics: boolean, replace: boolean, excludes: boolean): void {
  const genres = mirvela.getSource("genres") ?? [];
  const topics = new Set(genres.filter(({ isTopic }) => isTopic).map(({ id }) => id));
  const rows = rowsOf("genres", excludes);
  const isFolded = ({ value }: MenuItem) => !showsTopics && topics.has(value as number);
  // The footer reopens the same box with `replace` on: "Ver menos" calls fichaGenres without
  // topics, "Ver más" calls fichaMoreGenres with them.
  const footer = showsTopics
    ? footerRow("Ver menos", "view_less", action("filters.fichaGenres", box, false, true, excludes))
    : footerRow("Ver más", "view_more", action("filters.fichaMoreGenres", box, excludes));
  pickSeveral(box, [...rows.filter((row) => !isFolded(row)), footer], replace, rows.filter(isFolded));
}

export type FilterPickers = typeof members;
Object.assign(filters, members);
