import { registerPlugin } from "@capacitor/core";

/** The app's own plugin for Android, in `build/phone/android`. Both calls fail when no app takes them. */
export const OtherApps = registerPlugin<{
  open(request: { address: string; packageName?: string }): Promise<void>;
  /** The pictures are files of the app's cache. */
  addToStory(story: { appId: string; sticker: string; background: string }): Promise<void>;
}>("OtherApps");
