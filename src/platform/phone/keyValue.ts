/*
 * Keeps strings in the plugin's Preferences; a key that was never set reads as null.
 */
import { Preferences } from "@capacitor/preferences";
import type { KeyValueStore } from "../platform";

export const keyValue: KeyValueStore = {
  keys: async () => (await Preferences.keys()).keys,
  get: async (key) => (await Preferences.get({ key })).value,
  set: (key, value) => Preferences.set({ key, value }),
};
