import type { Action } from "../../app/actions/action";
import { html } from "../../app/templates/markup";
import { actions } from "../actions";

export type Option<Value> = readonly [value: Value, text: string];

export const textOf = <Value>(options: readonly Option<Value>[], chosen: Value): string | undefined =>
  options.find(([value]) => value === chosen)?.[1];

/** Opens the menu of a select box, in a page or in a dialog, that holds one of these options. */
export function selectOne<Value>(
  box: HTMLElement,
  options: readonly Option<Value>[],
  chosen: Value | undefined,
  choose: (value: Value) => Action,
): void {
  const rows = options.map(([value, text]) => ({
    text: html`${text}`,
    textSelect: text,
    active: value === chosen,
    function: choose(value),
  }));
  actions.selectMenu(box, rows, false, false, { aboveDialog: Boolean(box.closest(".dialog")) });
}
