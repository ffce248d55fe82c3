import { mirvela } from "../../app/mirvela";
import { platform } from "../../platform";
import { afterPress } from "../../ui/touch/press";

const members = {
  /** Height of the last keyboard shown, with the margin of the system's navigation bar; 0 until one was shown. */
  keyboardHeight: 0,
  /** The same while a keyboard is on screen, else 0. */
  currentKeyboardHeight: 0,

  setKeyboardHeightShow(event: { keyboardHeight: number }): void {
    mirvela.keyboardHeight = event.keyboardHeight + mirvela.navigationBarMargin.bottom;
    useHeight(mirvela.keyboardHeight);
  },
  setKeyboardHeightHide(): void {
    useHeight(0);
  },
};

function useHeight(height: number): void {
  mirvela.currentKeyboardHeight = height;
  if (!mirvela.generateCssVarsSimulateA) mirvela.generateCssVars();
}

export type Keyboard = typeof members;
Object.assign(mirvela, members);

type Shown = (event: { keyboardHeight: number }) => void;
const followers = new Set<Shown>();

/** Calls back whenever the phone's keyboard comes or goes, for the app's run. Asking again with the same function adds nothing. */
export function followKeyboard(shown: Shown, hidden: () => void): void {
  const { keyboard } = platform;
  if (!keyboard || followers.has(shown)) return;
  followers.add(shown);
  keyboard.onShow(shown);
  keyboard.onHide(() => afterPress(() => void (keyboard.isVisible() || hidden())));
}
