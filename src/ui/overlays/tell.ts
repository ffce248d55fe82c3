import { action } from "../../app/actions/action";
import { html, type Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import { type SnackbarButton, type SnackbarOptions, withdraw } from "./snackbar";

/** The button of nearly every message, beside its text or below it. */
export const discard = (bottom = false): SnackbarButton => ({
  text: html`Descartar`,
  function: action("actions.closeSnackbar"),
  bottom,
});

/** Shows a message that can be discarded. Its key tells it from other messages; `more` may put the button below a long text. */
export function tell(
  key: string,
  text: Markup,
  duration: number,
  { bottom, ...more }: { bottom?: boolean } & Partial<SnackbarOptions> = {},
): void {
  actions.snackbar({ key, text, duration, button: discard(bottom), ...more });
}

/** For a key that stands for several texts: an earlier one would else keep this from being shown. */
export const tellInstead: typeof tell = (key, ...message) => {
  withdraw(key);
  tell(key, ...message);
};
