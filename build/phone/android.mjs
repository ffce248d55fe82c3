import { cpSync, writeFileSync } from "node:fs";
import { before, editFile } from "./editFile.mjs";
import { drawLogo, orange, redrawPictures } from "./pictures.mjs";

const main = "android/app/src/main";

/** The ad service's own identifier for trying out; without any, the app would close as soon as it starts. */
const sampleAds = "ca-app-pub-3940256099942544~3347511713";

/**
 * Makes the project that Capacitor has just generated the app's own.
 * @param {import("../phone.mjs").Project} project
 */
export async function prepareAndroid({ appId, webHost, env }) {
  cpSync("build/phone/android", main, { recursive: true });
  editFile(`${main}/AndroidManifest.xml`, [
    // Both stores hold the session. From Android 12 on, only the rules keep it from moving to another phone.
    ['android:allowBackup="true"', 'android:allowBackup="false"\n        android:dataExtractionRules="@xml/no_backup"'],
    before("</activity>", linkFilters(webHost)),
    metaData("com.google.firebase.messaging.default_notification_channel_id", "value", "fcm_default_channel"),
    metaData("com.google.firebase.messaging.default_notification_icon", "resource", "@drawable/ic_notification"),
    metaData("com.google.android.gms.ads.APPLICATION_ID", "value", env.AD_APP_ID || sampleAds),
  ]);
  editFile(`${main}/java/${appId.replaceAll(".", "/")}/MainActivity.java`, [["{}", activityBody]]);
  // Older systems have no web view that understands the app's styles.
  editFile("android/variables.gradle", [[/(?<=minSdkVersion = )\d+/, "24"]]);
  // Several libraries bring one, and the build takes only the first of each name.
  editFile("android/app/build.gradle", [
    before(
      "    buildTypes {",
      "    packaging {\n        resources {\n            excludes += 'build-data.properties'\n        }\n    }\n",
    ),
  ]);
  await drawPictures();
}

async function drawPictures() {
  editFile(`${main}/res/values/ic_launcher_background.xml`, [["#FFFFFF", orange]]);
  editFile(`${main}/res/values/styles.xml`, [
    before("</style>", '    <item name="windowSplashScreenBackground">@color/ic_launcher_background</item>\n    '),
  ]);
  await redrawPictures(`${main}/res`, {
    // A launcher shows only the middle two thirds of it.
    ic_launcher_foreground: { share: 0.42 },
    ic_launcher_round: { share: 0.62, ground: "round" },
    ic_launcher: { share: 0.62, ground: "square" },
    splash: { share: 0.25, ground: "square" },
  });
  // The status bar shows only an icon's outline, which for the launcher's is a blank shape.
  writeFileSync(`${main}/res/drawable/ic_notification.png`, await drawLogo(96, 96, { share: 1 }));
}

const activityBody = `{

    @Override
    public void onCreate(android.os.Bundle state) {
        registerPlugin(mirvela.OtherAppsPlugin.class);
        registerPlugin(mirvela.ShortcutsPlugin.class);
        super.onCreate(state);
    }
}`;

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
 * @param {"value" | "resource"} kind
 * @param {string} value
 */
const metaData = (name, kind, value) =>
  before("</application>", `    <meta-data android:name="${name}" android:${kind}="${value}" />\n    `);
