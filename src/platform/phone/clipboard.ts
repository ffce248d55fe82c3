/*
 * Writes text to the phone's clipboard as a plain string.
 */
import { Clipboard } from "@capacitor/clipboard";
import type { Platform } from "../platform";

export const clipboard: Platform["clipboard"] = { write: (text) => Clipboard.write({ string: text }) };
