import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";

/** @param {string} command */
export const hasCommand = (command) => spawnSync(command, ["--version"]).status === 0;

/** Other than the rest, Gradle can't do with an older one. */
const hasJava21 = () => Number(/\d+/.exec(spawnSync("java", ["--version"], { encoding: "utf8" }).stdout)?.[0]) >= 21;

/** A phone's page may ask no other. */
const isSecure = (/** @type {string | undefined} */ address) => address?.startsWith("https://");

/**
 * What the settings and the machine still lack to build the native projects and run them against the real service.
 * @param {Record<string, string | undefined>} env
 */
export function missingNeeds(env) {
  const needs = {
    "VITE_API_ADDRESS in .env: where the phone finds the service, beginning with https": isSecure(env.VITE_API_ADDRESS),
    "VITE_WEB_ADDRESS in .env: its web site, for links and sockets, beginning with https": isSecure(env.VITE_WEB_ADDRESS),
    "VITE_API_KEY and VITE_API_KEY_IOS in .env: the service's keys for the app": env.VITE_API_KEY && env.VITE_API_KEY_IOS,
    "VITE_GIF_API, VITE_GIF_MEDIA and VITE_GIF_KEY in .env, for GIFs": env.VITE_GIF_API && env.VITE_GIF_MEDIA && env.VITE_GIF_KEY,
    "Java 21 (comes with Android Studio), for Android": hasJava21(),
    "the Android SDK (Android Studio), named in ANDROID_HOME": env.ANDROID_HOME && existsSync(env.ANDROID_HOME),
    "android/app/google-services.json, for push messages": existsSync("android/app/google-services.json"),
    "Xcode, on a Mac, for iOS": hasCommand("xcodebuild"),
    "CocoaPods, for iOS; then run this again": hasCommand("pod"),
    "ios/App/App/GoogleService-Info.plist, for push messages: Xcode doesn't build without it": existsSync(
      "ios/App/App/GoogleService-Info.plist",
    ),
  };
  return Object.entries(needs).flatMap(([text, isThere]) => (isThere ? [] : text));
}
