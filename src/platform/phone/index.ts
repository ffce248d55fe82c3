/*
 * Gathers the phone's facilities into one Platform. Device and app data are read first, then the
 * object is built, and the answer waits until the plugin has been asked for the launch address.
 */
import { App } from "@capacitor/app";
import { createBrowser } from "../browser";
import type { Platform, PlatformName } from "../platform";
import { createAds } from "./ads";
import { analytics } from "./analytics";
import { createApp } from "./app";
import { clipboard } from "./clipboard";
import { darkMode } from "./darkMode";
import { database } from "./database";
import { readDevice } from "./device";
import { haptics } from "./haptics";
import { createKeyboard } from "./keyboard";
import { keyValue } from "./keyValue";
import { createLinks } from "./links";
import { navigationBar } from "./navigationBar";
import { notify } from "./notify";
import { createOpening } from "./opening";
import { photos } from "./photos";
import { createPush } from "./push";
import { review } from "./review";
import { createShare } from "./share";
import { createShortcuts } from "./shortcuts";
import { splash } from "./splash";
import { statusBar } from "./statusBar";

/** The facilities of a real phone, through Capacitor's plugins. */
export async function createPhone(name: PlatformName): Promise<Platform> {
  // Both must be there before the object is built, since the shortcuts need the app's packageId;
  // neither depends on the other, so they run side by side.
  const [device, app] = await Promise.all([readDevice(), createApp(name)]);
  const isAndroid = name === "android";
  // Building the object also subscribes to links and messages, so those listeners are in place
  // before the wait below. On iOS the last spread gets false, which adds no keys at all.
  const phone: Platform = {
    device,
    app,
    keyValue,
    database,
    files: createBrowser().files,
    statusBar,
    splash,
    keyboard: createKeyboard(name),
    haptics,
    push: createPush(),
    analytics,
    ...createOpening(name),
    links: createLinks(),
    review,
    ads: createAds(name),
    share: createShare(name),
    photos,
    clipboard,
    notify,
    ...(isAndroid && { navigationBar, darkMode, shortcuts: createShortcuts(app.packageId) }),
  };
  // The phone answers in order, so what launched the app has arrived when this answer comes.
  await App.getLaunchUrl();
  return phone;
}
