import { type Action, action } from "../../app/actions/action";
import { html } from "../../app/templates/markup";
import { inArray } from "../../app/values/values";
import type { FilterOption } from "../../ui/controls/defaultRules";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import type { Genre } from "../records";
import { type FilterChanges, isSame, listOf } from "./filterRecord";

/** The rows of a menu in which several values can be chosen, or excluded where `without` names a field for that. */
export function severalRows(options: FilterOption[], record: FilterChanges, name: string, without = ""): MenuItem[] {
  const chosen = listOf(record[name]);
  const excluded = without ? listOf(record[without]) : [];
  return options.map(({ key, value, empty }) => {
    if (empty) return { ...allRow, text: html`${value}`, active: !chosen.length && !excluded.length };
    const activeWithout = inArray(excluded, key);
    const active = activeWithout || inArray(chosen, key);
    return { text: html`${value}`, value: key, active, activeWithout, without: Boolean(without), notClose: true };
  });
}

/** Stands for no restriction, which comes to the same as everything. */
const allRow: MenuItem = { value: "", isAll: true, isNull: true, notClose: true };

/** The rows of a menu in which one value is chosen. The row of no restriction has a text of its own in the menu. */
export function singleRows(options: FilterOption[], record: FilterChanges, name: string, allText?: string): MenuItem[] {
  return options.map(({ key = false, value, empty }) => ({
    text: html`${(empty && allText) || value}`,
    textSelect: value,
    value: key as string | number | false,
    active: empty ? !record[name] : isSame(record[name], key),
    function: action("filters.setValue", name, key),
  }));
}

/** A row under the menu that shows more or fewer genres in place. */
export const footerRow = (text: string, value: string, change: Action): MenuItem => ({
  text: html`${text}`,
  value,
  function: change,
  fixed: true,
  notFunctions: true,
  notClose: true,
});

/** Topics are many; they are folded away unless one of them is chosen. */
export const hasTopic = (genres: Genre[], chosen: unknown): boolean =>
  listOf(chosen).some((id) => genres.find((genre) => isSame(genre.id, id))?.isTopic);
