/*
 * Reads the dark mode from the plugin and follows its changes; callers get a bare boolean, not the
 * plugin's object.
 */
import { DarkMode } from "@aparajita/capacitor-dark-mode";
import type { Platform } from "../platform";
import { tell } from "./tell";

export const darkMode: Platform["darkMode"] = {
  isAvailable: async () => true,
  isDark: async () => (await DarkMode.isDarkMode()).dark,
  onChange: (listener) => tell(DarkMode.setNativeDarkModeListener({}, ({ dark }) => listener(dark))),
};
