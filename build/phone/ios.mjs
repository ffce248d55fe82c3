import { cpSync, writeFileSync } from "node:fs";
import { before, editFile } from "./editFile.mjs";
import { redrawPictures } from "./pictures.mjs";

const app = "ios/App/App";

/** The first whose web view understands the app's styles. */
const oldestSystem = "16.2";

/** The ad service's own identifier for trying out; without any, the app would close as soon as it starts. */
const sampleAds = "ca-app-pub-3940256099942544~1458002511";

const picturesFor = "Para elegir tu avatar y las imágenes de tus comentarios.";

/**
 * Makes the project that Capacitor has just generated the app's own.
 * @param {import("../phone.mjs").Project} project
 */
export async function prepareIos({ appId, webHost, env }) {
  cpSync("build/phone/ios", app, { recursive: true });
  writeFileSync(`${app}/App.entitlements`, entitlements(webHost));
  editFile(`${app}.xcodeproj/project.pbxproj`, [
    [/(?<=IPHONEOS_DEPLOYMENT_TARGET = )[\d.]+/g, oldestSystem],
    [/INFOPLIST_FILE = /g, "CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t$&"],
    ...resource("PrivacyInfo.xcprivacy", 1),
    // The build stops until it is there, instead of making an app that closes as it starts.
    ...resource("GoogleService-Info.plist", 2),
  ]);
  editFile("ios/App/Podfile", [
    [/(?<=platform :ios, ')[\d.]+/, oldestSystem],
    // Alone, the plugin comes without the service that it is for.
    [
      "# Add your Pods here",
      "pod 'CapacitorFirebaseAnalytics/Analytics', :path => '../../node_modules/@capacitor-firebase/analytics'",
    ],
  ]);
  editFile(`${app}/Info.plist`, [
    // The system's pickers and sheets speak the app's language.
    ["<string>en</string>", "<string>es</string>"],
    text("GADApplicationIdentifier", env.AD_APP_ID_IOS || sampleAds),
    property(
      "SKAdNetworkItems",
      "<array><dict><key>SKAdNetworkIdentifier</key><string>cstr6suwn9.skadnetwork</string></dict></array>",
    ),
    text("NSUserTrackingUsageDescription", "Para mostrarte anuncios que te interesen."),
    // The camera's plugin refuses to open the library, all that the app asks of it, unless it finds the three.
    text("NSPhotoLibraryUsageDescription", picturesFor),
    text("NSCameraUsageDescription", picturesFor),
    text("NSPhotoLibraryAddUsageDescription", "Para guardar las imágenes de comentarios y estadísticas que compartes."),
    property("UIBackgroundModes", "<array><string>remote-notification</string></array>"),
    property(
      "CFBundleURLTypes",
      `<array><dict><key>CFBundleURLSchemes</key><array><string>${appId}</string></array></dict></array>`,
    ),
  ]);
  editFile(`${app}/AppDelegate.swift`, [["}", `${pushMethods}}\n${mainScreen}`]]);
  editFile(`${app}/Base.lproj/Main.storyboard`, [
    [
      'customClass="CAPBridgeViewController" customModule="Capacitor"',
      'customClass="MainViewController" customModule="App" customModuleProvider="target"',
    ],
  ]);
  await redrawPictures(`${app}/Assets.xcassets`, {
    AppIcon: { share: 0.62, ground: "square" },
    // A square that is cropped to the screen's shape.
    splash: { share: 0.115, ground: "square" },
  });
}

/** The capabilities, which Xcode requests for the app from the developer's account. */
const entitlements = (/** @type {string} */ webHost) => `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
	<key>aps-environment</key>
	<string>development</string>
	<key>com.apple.developer.associated-domains</key>
	<array>
		<string>applinks:${webHost}</string>
	</array>
</dict>
</plist>
`;

/** The system tells only the app's delegate of its push token and messages; the plugin listens for these. */
const pushMethods = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken token: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: token)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

    func application(_ application: UIApplication, didReceiveRemoteNotification message: [AnyHashable: Any], fetchCompletionHandler done: @escaping (UIBackgroundFetchResult) -> Void) {
        NotificationCenter.default.post(name: Notification.Name("didReceiveRemoteNotification"), object: done, userInfo: message)
    }
`;

const mainScreen = `
/// Whenever it returns from under a full-screen ad or browser, the status bar's plugin goes back to its first style.
class MainViewController: CAPBridgeViewController {
    override func viewDidAppear(_ animated: Bool) {
        let style = preferredStatusBarStyle
        super.viewDidAppear(animated)
        setStatusBarStyle(style)
    }
}
`;

/**
 * Puts a file of the app's folder into the app that Xcode builds; the project lists it in four places.
 * @param {string} name
 * @param {number} number
 * @returns {[string, string][]}
 */
function resource(name, number) {
  const file = `4D495256454C41000000000${number} /* ${name} */`;
  const copy = `4D495256454C41000000001${number} /* ${name} in Resources */`;
  return [
    before("/* End PBXBuildFile section */", `\t\t${copy} = {isa = PBXBuildFile; fileRef = ${file}; };\n`),
    before(
      "/* End PBXFileReference section */",
      `\t\t${file} = {isa = PBXFileReference; lastKnownFileType = text.plist.xml; path = "${name}"; sourceTree = "<group>"; };\n`,
    ),
    before("504EC3131FED79650016851F /* Info.plist */,", `${file},\n\t\t\t\t`),
    before("504EC30F1FED79650016851F /* Assets.xcassets in Resources */,", `${copy},\n\t\t\t\t`),
  ];
}

/**
 * @param {string} name
 * @param {string} value
 */
const property = (name, value) => before("</dict>", `\t<key>${name}</key>\n\t${value}\n`);

/**
 * @param {string} name
 * @param {string} value
 */
const text = (name, value) => property(name, `<string>${value}</string>`);
