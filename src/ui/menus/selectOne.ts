import type { Action } from "../../app/actions/action";
import { html } from "../../app/templates/markup";
import { actions } from "../actions";

export type Option<Value> = readonly [value: Value, text: string];

/** About as many characters as a row holds in a narrow window. */
const ONE_LINE = 32;

export const textOf = <Value>(options: readonly Option<Value>[], chosen: Value): string | undefined =>
  options.find(([value]) => value === chosen)?.[1];

/** Opens the menu of a select box, in a page or in a dialog, that holds one of these options. */
export function selectOne<Value>(
  box: HTMLElement,
  options: readonly Option<Value>[],
  chosen: Value | undefined,
  choose: (value: Value) => Action,
): void {
  const wraps = options.some(([, text]) => text.length > ONE_LINE);
  const rows = options.map(([value, text]) => ({
    text: html`${text}`,
    textSelect: text,
    class: wraps ? "wraps" : undefined,
    active: value === chosen,
    function: choose(value),
  }));
  actions.selectMenu(box, rows, false, false, { aboveDialog: Boolean(box.closest(".dialog")) });
}
