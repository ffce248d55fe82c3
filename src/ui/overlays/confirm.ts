import { type Action, action, steps } from "../../app/actions/action";
import { html, type Raw } from "../../app/templates/markup";
import { actions } from "../actions";
import { cancel } from "./formDialog";

export interface Confirmation {
  /** Texts; markup goes in through `raw`. */
  header: string | Raw;
  text: string | Raw;
  /** The button that goes ahead. */
  verb: string;
  confirmed: Action;
  /** For a text or a header of more lines. */
  height?: number;
  width?: number;
}

/** Asks before something is done. Either button closes the dialog. */
export function askToConfirm({ header, text, verb, confirmed, height = 180, width = 280 }: Confirmation): void {
  const goAhead = { text: verb, function: steps(action("actions.closeDialog"), confirmed) };
  actions.dialog({
    header: html`<span class="longHeader">${header}</span>`,
    text: html`${text}`,
    width,
    height,
    buttons: [cancel, goAhead],
  });
}
