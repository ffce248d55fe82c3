import { before, editFile } from "./editFile.mjs";
import { redrawPictures } from "./pictures.mjs";

const app = "ios/App/App";

/** The ad service's own identifier for trying out; without any, the app would close as soon as it starts. */
const sampleAds = "ca-app-pub-3940256099942544~1458002511";

const picturesFor = "Para elegir tu avatar y las imágenes de tus comentarios.";

/**
 * Makes the project that Capacitor has just generated the app's own.
 * @param {string} appId
 * @param {Record<string, string | undefined>} env
 */
export async function prepareIos(appId, env) {
  editFile(`${app}/Info.plist`, [
    // The system's pickers and sheets speak the app's language.
    ["<string>en</string>", "<string>es</string>"],
    text("GADApplicationIdentifier", env.AD_APP_ID_IOS || sampleAds),
    text("NSUserTrackingUsageDescription", "Para mostrarte anuncios que te interesen."),
    // The camera's plugin refuses to open the library, all that the app asks of it, unless it finds the three.
    text("NSPhotoLibraryUsageDescription", picturesFor),
    text("NSCameraUsageDescription", picturesFor),
    text("NSPhotoLibraryAddUsageDescription", "Para guardar las imágenes de comentarios y estadísticas que compartes."),
    property(
      "CFBundleURLTypes",
      `<array><dict><key>CFBundleURLSchemes</key><array><string>${appId}</string></array></dict></array>`,
    ),
  ]);
  editFile(`${app}/AppDelegate.swift`, [before("}", pushMethods)]);
  await redrawPictures(`${app}/Assets.xcassets`, {
    AppIcon: { share: 0.62, ground: "square" },
    // A square that is cropped to the screen's shape.
    splash: { share: 0.115, ground: "square" },
  });
}

/** The system tells only the app's delegate of its push token and messages; the plugin listens for these two. */
const pushMethods = `    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken token: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: token)
    }

    func application(_ application: UIApplication, didReceiveRemoteNotification message: [AnyHashable: Any], fetchCompletionHandler done: @escaping (UIBackgroundFetchResult) -> Void) {
        NotificationCenter.default.post(name: Notification.Name("didReceiveRemoteNotification"), object: done, userInfo: message)
    }
`;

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
