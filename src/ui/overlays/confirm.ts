import { type Action, steps } from "../../app/actions/action";
import { html, type Raw } from "../../app/templates/markup";
import { actions } from "../actions";
import { longHeader } from "./dialog";
import type { DialogHeight } from "./dialogHeight";
import { cancel } from "./formDialog";

/** A height is only needed for a text or a header of more lines. */
export interface Confirmation extends DialogHeight {
  header: string;
  /** Markup goes in through `raw`. */
  text: string | Raw;
  /** The button that goes ahead. */
  verb: string;
  confirmed: Action;
  width?: number;
}

/** Asks before something is done. Either button closes the dialog. */
export function askToConfirm({ header, text, verb, confirmed, height = 180, ...size }: Confirmation): void {
  const goAhead = { text: verb, function: steps(cancel.function, confirmed) };
  actions.dialog({ header: longHeader(header), text: html`${text}`, buttons: [cancel, goAhead], height, ...size });
}
