import { existsSync } from "node:fs";

if (existsSync(".env")) process.loadEnvFile(".env");

/** What Capacitor's command line needs to know; it can't read TypeScript 7. */
export const appId = process.env.VITE_PACKAGE_ID || "com.mirvela.app";
export const appName = "Mirvela";
/** Apart from the browser's build, which has the simulated phone in it. */
export const webDir = "dist-phone";

/** The first that understands the app's styles. An older one gets the page that asks for an update. */
export const android = { minWebViewVersion: 111 };
export const server = { errorPath: "update.html" };

/** @type {import("@capacitor/cli").CapacitorConfig["plugins"]} */
export const plugins = {
  // The app takes the splash screen away itself, once there is something to see.
  SplashScreen: { launchAutoHide: false, backgroundColor: "#f77f00", androidScaleType: "CENTER_CROP" },
  LocalNotifications: { smallIcon: "ic_notification" },
  // It also makes room for the keyboard.
  Keyboard: { resize: "none" },
  CapacitorSQLite: { iosDatabaseLocation: "Library/LocalDatabase" },
};
