/*
 * Passes home-screen shortcuts to the `Shortcuts` plugin and brings taps on them back as intents.
 * Only the action text crosses over with a tap, so `onIntent` builds the intent around it again.
 */
import { registerPlugin } from "@capacitor/core";
import type { Platform } from "../platform";
import { signal } from "../signal";
import { tell } from "./tell";

/** The app's own plugin for Android, in `build/phone/android`. */
const Shortcuts = registerPlugin<{
  publish(list: { shortcuts: Record<string, unknown>[] }): Promise<void>;
  addListener(event: "tap", listener: (shortcut: { action: string }) => void): Promise<unknown>;
}>("Shortcuts");

export function createShortcuts(packageId: string): Platform["shortcuts"] {
  const taps = signal<string>();
  // Listening starts at creation, so a tap that comes before `onIntent` waits in the signal for
  // the first listener.
  tell(Shortcuts.addListener("tap", ({ action }) => taps.fire(action)));
  return {
    isSupported: async () => true,
    publish(shortcuts) {
      const published = shortcuts.map(({ id, shortLabel, intent, iconBitmap, iconAdaptiveBitmap }) => ({
        id,
        label: shortLabel,
        action: intent.extras.action,
        icon: iconBitmap,
        isAdaptive: Boolean(iconAdaptiveBitmap),
      }));
      return Shortcuts.publish({ shortcuts: published });
    },
    // With package "a.b", a tap on "search" arrives as action "a.b.run" with extras {
    // "a.b.action": "search" }.
    onIntent: (listener) =>
      taps.on((action) => listener({ action: `${packageId}.run`, extras: { [`${packageId}.action`]: action } })),
  };
}
