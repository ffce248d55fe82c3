import { editedFilters } from "./editedFilters";
import { listOf } from "./filterRecord";
import { pickSeveral } from "./pickers";
import { typeMarkedRows } from "./typeMarked";

/** Opens the menu of the filter panel's select box named `typeMarked`; every tap goes into the edited filters. */
export function pickTypeMarked(withEpisodes = true): void {
  pickSeveral('.rightMenu .select[name="typeMarked"]', typeMarkedRows(listOf(editedFilters().typeMarked), withEpisodes));
}
