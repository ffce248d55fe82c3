/*
 * Keeps the keyboard's height, where 0 means hidden; each change is drawn on the screen before the
 * listeners hear of it. Calls come from outside or, if the options ask for it, from focus entering
 * and leaving text fields.
 */
import { signal } from "../signal";
import type { PhoneOptions } from "./options";
import type { Screen } from "./screen";

const usualHeight = 280;
const textFields =
  "textarea, [contenteditable], input:not([type=button], [type=checkbox], [type=radio], [type=range], [type=hidden])";

/** The software keyboard. Its reported height leaves out the Android bar below it, as on a phone. */
export function createKeyboard({ name, insets, keyboard: followsFocus }: PhoneOptions, screen: Screen) {
  const shown = signal<{ keyboardHeight: number }>();
  const hidden = signal();
  let height = 0;
  const keyboard = {
    shown,
    hidden,
    isVisible: () => height > 0,
    show(newHeight = usualHeight): void {
      height = newHeight;
      // On Android, 280 with a bottom inset of 48 draws 328, while listeners hear 280.
      screen.keyboard(height + (name === "android" ? insets.bottom : 0));
      shown.fire({ keyboardHeight: height });
    },
    hide(): void {
      // Hiding twice fires `hidden` once.
      if (height === 0) return;
      height = 0;
      screen.keyboard(0);
      hidden.fire();
    },
  };
  if (followsFocus) {
    const isField = (target: EventTarget | null) => target instanceof Element && target.matches(textFields);
    document.addEventListener("focusin", ({ target }) => isField(target) && keyboard.show());
    // `relatedTarget` is what gains the focus, so moving between two fields keeps the keyboard up.
    document.addEventListener("focusout", ({ relatedTarget }) => isField(relatedTarget) || keyboard.hide());
  }
  return keyboard;
}

export type Keyboard = ReturnType<typeof createKeyboard>;
