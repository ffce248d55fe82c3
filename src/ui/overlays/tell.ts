import { action } from "../../app/actions/action";
import { html, type Markup } from "../../app/templates/markup";
import { actions } from "../actions";
import { announced, type SnackbarButton, type SnackbarOptions, withdraw } from "./snackbar";

/** The button of nearly every message, beside its text or below it. */
export const discard = (bottom = false): SnackbarButton => ({
  text: html`Descartar`,
  function: action("actions.closeSnackbar"),
  bottom,
});

/**
 * Shows a message that can be discarded. Its key tells it from other messages: another text takes the place of the older one,
 * and the same text never shows twice. `more` may put the button below a long text, or bring other buttons.
 */
export function tell(
  key: string,
  text: Markup,
  duration: number,
  { bottom, ...more }: { bottom?: boolean } & Partial<SnackbarOptions> = {},
): void {
  const earlier = announced(key);
  // Buttons may lead elsewhere than those of the same text before.
  if (earlier?.text === text && !more.buttons) return;
  if (earlier === actions.snackbarCurrent) withdraw(key);
  actions.snackbar({ key, text, duration, button: more.buttons ? undefined : discard(bottom), update: true, ...more });
}

/** Tells why a form can't be sent as it stands. The message goes as soon as the user changes something there, or sends it again. */
export const objectTo = (form: string, text: Markup, duration: number, bottom = true): void =>
  tell(form, text, duration, { bottom, objectsTo: "form" });
