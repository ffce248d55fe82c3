import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";

/** The ad service's own identifiers for trying out; without any, the app would close as soon as it starts. */
const sampleAds = { android: "ca-app-pub-3940256099942544~3347511713", ios: "ca-app-pub-3940256099942544~1458002511" };

const picturesFor = "Para elegir tu avatar y las imágenes de tus comentarios.";

/** @param {string} command */
const hasCommand = (command) => spawnSync(command, ["--version"]).status === 0;

/**
 * What the native projects have to say about the app, and what must be on the machine to build them.
 * @param {Record<string, string | undefined>} env
 */
export function phoneSettings(env) {
  const host = new URL(env.VITE_WEB_ADDRESS || "https://www.mirvela.example").host;
  const packageId = env.VITE_PACKAGE_ID || "com.mirvela.app";
  return {
    projects: {
      android: {
        file: "android/app/src/main/AndroidManifest.xml",
        insertions: [
          ["</activity>", linkFilters(host)],
          ["</application>", metaData("com.google.firebase.messaging.default_notification_channel_id", "fcm_default_channel")],
          ["</application>", metaData("com.google.android.gms.ads.APPLICATION_ID", env.AD_APP_ID || sampleAds.android)],
        ],
      },
      ios: {
        file: "ios/App/App/Info.plist",
        insertions: [
          ["</dict>", property("GADApplicationIdentifier", env.AD_APP_ID_IOS || sampleAds.ios)],
          ["</dict>", property("NSUserTrackingUsageDescription", "Para mostrarte anuncios que te interesen.")],
          // The camera's plugin refuses to open the library, all that the app asks of it, unless it finds the three.
          ["</dict>", property("NSPhotoLibraryUsageDescription", picturesFor)],
          ["</dict>", property("NSPhotoLibraryAddUsageDescription", picturesFor)],
          ["</dict>", property("NSCameraUsageDescription", picturesFor)],
          ["</dict>", scheme(packageId)],
        ],
      },
    },
    needs: [
      ...["VITE_API_ADDRESS", "VITE_CHAT_SOCKET", "VITE_NOTIFICATION_SOCKET"].map((name) =>
        need(`${name} in .env: where the phone finds the service`, () => Boolean(env[name])),
      ),
      need("Java, for Android", () => hasCommand("java")),
      need("the Android SDK (Android Studio), named in ANDROID_HOME", () => existsSync(env.ANDROID_HOME || "/none")),
      need("android/app/google-services.json, for push messages", () => existsSync("android/app/google-services.json")),
      need("Xcode, on a Mac, for iOS", () => hasCommand("xcodebuild")),
      need("CocoaPods, for iOS; then run this again", () => hasCommand("pod")),
      need("ios/App/App/GoogleService-Info.plist: without it the iOS app closes as it starts", () =>
        existsSync("ios/App/App/GoogleService-Info.plist"),
      ),
    ],
  };
}

/**
 * @param {string} text
 * @param {() => boolean} isThere
 */
const need = (text, isThere) => ({ text, isThere });

/**
 * Addresses that open in the app: those of titles, lists and sites have a "-" before their id.
 * @param {string} host
 * @returns {string}
 */
const linkFilters = (host) => `
            <intent-filter android:autoVerify="true">
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="https" />
                <data android:host="${host}" />
                <data android:pathPrefix="/ficha.php" />
                <data android:pathPrefix="/user" />
                <data android:pathPrefix="/comment" />
                <data android:pathPattern="/.*-.*" />
            </intent-filter>
            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="@string/custom_url_scheme" />
            </intent-filter>
        `;

/**
 * @param {string} name
 * @param {string} value
 */
const metaData = (name, value) => `    <meta-data android:name="${name}" android:value="${value}" />\n    `;

/**
 * @param {string} name
 * @param {string} value
 */
const property = (name, value) => `\t<key>${name}</key>\n\t<string>${value}</string>\n`;

/** @param {string} name */
const scheme = (name) =>
  `\t<key>CFBundleURLTypes</key>\n\t<array><dict><key>CFBundleURLSchemes</key><array><string>${name}</string></array></dict></array>\n`;
