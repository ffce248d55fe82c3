/*
 * Reports the keyboard's height and remembers whether it is shown. The two listeners added on
 * creation keep that state, and they come before any from onShow, whose report relies on it.
 */
import { Keyboard } from "@capacitor/keyboard";
import { SafeArea } from "capacitor-plugin-safe-area";
import type { Platform, PlatformName } from "../platform";
import { tell } from "./tell";

export function createKeyboard(name: PlatformName): Platform["keyboard"] {
  let visible = false;
  const note = (shown: boolean) => () => {
    visible = shown;
  };
  tell(Keyboard.addListener("keyboardWillShow", note(true)));
  tell(Keyboard.addListener("keyboardWillHide", note(false)));
  return {
    onShow(listener) {
      const report = async ({ keyboardHeight }: { keyboardHeight: number }) => {
        // Android counts the system's bar below the keyboard in.
        const bar = name === "android" ? (await SafeArea.getSafeAreaInsets()).insets.bottom : 0;
        // On Android the insets arrive later, and the keyboard may have gone by then. A height of
        // 300 with a bar of 48 is reported as 252.
        if (visible) listener({ keyboardHeight: keyboardHeight - bar });
      };
      tell(Keyboard.addListener("keyboardWillShow", report));
    },
    onHide: (listener) => tell(Keyboard.addListener("keyboardWillHide", listener)),
    isVisible: () => visible,
    hide: () => tell(Keyboard.hide()),
    hideAccessoryBar: () => tell(Keyboard.setAccessoryBarVisible({ isVisible: false })),
  };
}
