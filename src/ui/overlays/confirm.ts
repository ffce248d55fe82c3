import { type Action, action, steps } from "../../app/actions/action";
import { escape } from "../../app/templates/markup";
import { actions } from "../actions";
import { cancel } from "./formDialog";

export interface Confirmation {
  header: string;
  text: string;
  /** The button that goes ahead. */
  verb: string;
  confirmed: Action;
  /** For a text or a header of more lines. */
  height?: number;
}

/** Asks before something is done. Either button closes the dialog. */
export function askToConfirm({ header, text, verb, confirmed, height = 180 }: Confirmation): void {
  const goAhead = { text: verb, function: steps(action("actions.closeDialog"), confirmed) };
  actions.dialog({ header: escape(header), text: escape(text), width: 280, height, buttons: [cancel, goAhead] });
}
