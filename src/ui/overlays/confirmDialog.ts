import { type Action, steps } from "../../app/actions/action";
import { escape } from "../../app/templates/markup";
import { actions } from "../actions";
import { type DialogOptions, longHeader } from "./dialog";
import { cancel } from "./formDialog";

/** Asks before something is done that can't be taken back; `verb` is the button that does it. */
export function confirmDialog(
  header: string,
  question: string,
  verb: string,
  confirmed: Action,
  size: DialogOptions = { height: 180 },
): void {
  const buttons = [cancel, { text: verb, function: steps(cancel.function, confirmed) }];
  actions.dialog({ header: longHeader(header), text: escape(question), buttons, ...size });
}
