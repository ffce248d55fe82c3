import { App } from "@capacitor/app";
import { AppShortcuts } from "@capawesome/capacitor-app-shortcuts";
import type { Platform } from "../platform";
import { signal } from "../signal";
import { tell } from "./tell";

/** The plugin tells only a shortcut's id when it is tapped, so the id is the action. */
export function createShortcuts(packageId: string): Platform["shortcuts"] {
  const taps = signal<string>();
  tell(AppShortcuts.addListener("click", ({ shortcutId }) => taps.fire(shortcutId)));
  return {
    // The plugin would put the address that launched the app into every shortcut, and open it again with each of them.
    isSupported: async () => !(await App.getLaunchUrl())?.url,
    async publish(shortcuts) {
      const published = shortcuts.map(({ intent, shortLabel, longLabel, iconBitmap }) => ({
        id: intent.extras.action!,
        title: shortLabel,
        description: longLabel,
        androidIcon: `data:image/png;base64,${iconBitmap}`,
      }));
      await AppShortcuts.set({ shortcuts: published });
    },
    onIntent: (listener) =>
      taps.on((action) => listener({ action: `${packageId}.run`, extras: { [`${packageId}.action`]: action } })),
  };
}
