/*
 * Hides the splash screen without waiting; a failure is only logged.
 */
import { SplashScreen } from "@capacitor/splash-screen";
import type { Platform } from "../platform";
import { tell } from "./tell";

export const splash: Platform["splash"] = { hide: () => tell(SplashScreen.hide()) };
