import { registerPlugin } from "@capacitor/core";
import type { FirebaseAnalyticsPlugin } from "@capacitor-firebase/analytics";
import type { Platform } from "../platform";
import { tell } from "./tell";

/** Taken by its name, since the package would bring the whole service for browsers with it. */
const FirebaseAnalytics = registerPlugin<FirebaseAnalyticsPlugin>("FirebaseAnalytics");

export const analytics: Platform["analytics"] = {
  setCollection: (enabled) => tell(FirebaseAnalytics.setEnabled({ enabled })),
  setScreen: (screenName) => tell(FirebaseAnalytics.setCurrentScreen({ screenName })),
};
