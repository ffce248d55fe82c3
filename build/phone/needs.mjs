import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";

/** @param {string} command */
const hasCommand = (command) => spawnSync(command, ["--version"]).status === 0;

/**
 * What the settings and the machine still lack to build the native projects and run them against the real service.
 * @param {Record<string, string | undefined>} env
 */
export function missingNeeds(env) {
  const needs = {
    "VITE_API_ADDRESS in .env: where the phone finds the service": env.VITE_API_ADDRESS,
    "VITE_WEB_ADDRESS in .env: its web site, for links and sockets": env.VITE_WEB_ADDRESS,
    "VITE_API_KEY and VITE_API_KEY_IOS in .env: the service's keys for the app": env.VITE_API_KEY && env.VITE_API_KEY_IOS,
    "VITE_GIF_API, VITE_GIF_MEDIA and VITE_GIF_KEY in .env, for GIFs": env.VITE_GIF_API && env.VITE_GIF_MEDIA && env.VITE_GIF_KEY,
    "Java, for Android": hasCommand("java"),
    "the Android SDK (Android Studio), named in ANDROID_HOME": env.ANDROID_HOME && existsSync(env.ANDROID_HOME),
    "android/app/google-services.json, for push messages": existsSync("android/app/google-services.json"),
    "Xcode, on a Mac, for iOS": hasCommand("xcodebuild"),
    "CocoaPods, for iOS; then run this again": hasCommand("pod"),
    "ios/App/App/GoogleService-Info.plist: without it the iOS app closes as it starts": existsSync(
      "ios/App/App/GoogleService-Info.plist",
    ),
  };
  return Object.entries(needs).flatMap(([text, isThere]) => (isThere ? [] : text));
}
