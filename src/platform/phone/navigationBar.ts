import { NavigationBar } from "@capgo/capacitor-navigation-bar";
import { SafeArea } from "capacitor-plugin-safe-area";
import type { Platform } from "../platform";
import { tell } from "./tell";

/** Android's bar with the buttons or the gesture line; it stands at a side of a phone that is turned. */
export const navigationBar: Platform["navigationBar"] = {
  async size() {
    const { bottom, left, right } = (await SafeArea.getSafeAreaInsets()).insets;
    const sides = { left, right };
    if (bottom || !(left || right)) return { height: bottom, width: innerWidth, position: "bottom", sides };
    return { height: innerHeight, width: Math.max(left, right), position: left > right ? "left" : "right", sides };
  },
  // Buttons on any content stay legible, since the system then lays a veil under them.
  background: (colour, lightBar, drawBehind) =>
    tell(NavigationBar.setNavigationBarColor({ color: drawBehind ? "transparent" : colour, darkButtons: lightBar })),
};
