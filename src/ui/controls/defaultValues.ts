/*
 * Brings the filter controls in line with a set of stored values. Each helper finds one kind of
 * control, reads its field names from the markup and looks them up in `values`; the rules in
 * `defaultRules` work out labels and places, and the helpers write them. A field that `values`
 * lacks leaves its select, switch or chips untouched.
 */
import { empty } from "../../app/values/values";
import { filters } from "../../filters/filters";
import { actions } from "../actions";
import { writeInputs } from "../menus/selectMenu";
import { inPageOrPanel, setChip } from "./controls";
import { type FilterOptionTable, multipleChoice, shownRange, singleLabel } from "./defaultRules";
import { drawRange, kindOf } from "./ranges";
import { setSwitch } from "./switches";

type Values = Record<string, unknown>;

const members = {
  /** Shows values in the controls of the page and its side panel, without running any of their actions. */
  defaultValues(values: Values, options: FilterOptionTable): void {
    showSelects(values, options);
    showMultipleSelects(values, options);
    showSwitches(values);
    showRanges(values, options);
    showChips(values);
    filters.showAllResetFiltersButtons();
  },
};

/**
 * Names come in document order, which ties a range's values to its fields.
 */
const fieldsOf = (control: HTMLElement): string[] => [...control.querySelectorAll("input")].map(({ name }) => name);

function showSelects(values: Values, options: FilterOptionTable): void {
  for (const select of inPageOrPanel(".select:not(.multiple)")) {
    const [name = ""] = fieldsOf(select);
    // `in` tests for presence, so a field holding `null` or `false` is still shown, with its empty
    // label.
    if (!(name in values) || !options[name]) continue;
    const label = singleLabel(options[name], values[name]);
    const text = select.querySelector(".text");
    if (text && label !== undefined) text.textContent = label;
  }
}

function showMultipleSelects(values: Values, options: FilterOptionTable): void {
  for (const select of inPageOrPanel(".select.multiple")) {
    const name = select.getAttribute("name") ?? "";
    const without = select.getAttribute("without") ?? "";
    if (!(name in values) || !options[name]) continue;
    const choice = multipleChoice(options[name], values[name], values[without]);
    writeInputs(select.firstElementChild as HTMLElement, choice, name, without);
    const text = select.querySelector(".text");
    // The text is markup: excluded labels stand in `<s>`, which `textContent` would show as plain
    // characters.
    if (text && choice.text !== undefined) text.innerHTML = choice.text;
  }
}

function showSwitches(values: Values): void {
  for (const element of inPageOrPanel(".switch")) {
    const [name = ""] = fieldsOf(element);
    if (name in values) setSwitch(element, !empty(values[name]));
  }
}

function showRanges(values: Values, options: FilterOptionTable): void {
  for (const range of inPageOrPanel(".range")) {
    const fields = fieldsOf(range);
    // One known field is enough; a missing one reads as undefined, which `shownRange` filters out.
    if (!fields.some((name) => name in values && options[name])) continue;
    // The first field's options measure the whole range. With none, a chosen value yields no
    // result and the range keeps its state.
    const ofField = options[fields[0]!] ?? [];
    const chosen = fields.map((name) => values[name]);
    const shown = shownRange(kindOf(range), ofField, chosen);
    if (shown) drawRange(range, shown.places, shown.label);
  }
}

function showChips(values: Values): void {
  for (const row of inPageOrPanel(".chips[data-input]")) {
    for (const name of row.dataset.input!.split(",")) {
      if (!(name in values)) continue;
      // Puts a single value and a list in the same form: 7 becomes ["7"], and [3, 12] becomes
      // ["3", "12"], to match the string in `data-value`.
      const chosen = [values[name]].flat().map(String);
      for (const chip of row.querySelectorAll<HTMLElement>(".chip")) {
        // A chip's own `data-input` ties it to one field of the row; without it, the chip answers
        // to each name in turn. Passing a boolean sets the state, where leaving it out would
        // toggle.
        if ((chip.dataset.input ?? name) === name) setChip(chip, chosen.includes(chip.dataset.value ?? ""));
      }
    }
  }
}

export type DefaultValues = typeof members;
Object.assign(actions, members);
