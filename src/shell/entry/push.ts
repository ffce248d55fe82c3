import { action } from "../../app/actions/action";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { isAndroid, isIos, platform } from "../../platform";
import { fichasJs } from "../../titles/fichasJs";
import { setUpChannels } from "./pushChannels";

/** The data that comes with a push message. */
export interface PushNotification {
  notificationId?: string | number;
  link?: string;
  pageId?: string | number;
  /** The user has tapped the system's notification. */
  tap?: unknown;
  /** There is something to apply without showing anything. */
  silentNotification?: unknown;
  tabId?: string | number;
}

const members = {
  startedNotifications: false,
  /** Shows every push event in a system alert. */
  pushNotificationDebugActive: false,

  /** Tells the service where to reach this user; once for each token and user, unless forced. */
  saveTokenFCM(token: string, force = false): void {
    const { user } = mirvela;
    if (!user || !token) return;
    const isKnown = token === mirvela.getData("tokenFCM") && String(user.id) === String(mirvela.getData("userFCM"));
    if (isKnown && !force) return;
    mirvela.setData("tokenFCM", token);
    mirvela.setData("userFCM", user.id);
    ask({
      name: "fcm_token",
      version: "v1",
      vars: { type: "set" },
      params: {
        payloadVersion: 2,
        token,
        platform: isIos ? 2 : 0,
        uuid: mirvela.deviceUUID(),
        supportedChannelsVersion: isAndroid ? 2 : 0,
      },
    });
  },

  userTokenFCM(force = false): void {
    mirvela.saveTokenFCM(mirvela.getData("tokenFCM"), force);
  },

  /** Nobody is signed in here any more; the token itself stays for the next one. */
  deleteSessionTokenFCM(): void {
    mirvela.firebaseSetUser(1);
    mirvela.setData("userFCM", "");
    const token = mirvela.getData("tokenFCM");
    if (token) ask({ name: "delete_fcm_token", version: "v1", vars: { type: "set" }, params: { token } });
  },

  startNotifications(): void {
    if (mirvela.startedNotifications) return;
    mirvela.startedNotifications = true;
    const { push } = platform;
    if (!push) return;
    if (isAndroid && mirvela.androidVersionIsEqualOrHigher(8)) void setUpChannels(push);
    push.requestPermission().catch(console.error);
    push.onToken(mirvela.pushNotificationsEventR);
  },

  /** From the start, since the tap on a message may have launched the app. */
  pushNotificationsEvents(): void {
    platform.push?.onMessage(mirvela.pushNotificationsEventN, mirvela.pushNotificationsError);
  },

  pushNotificationsEventR(token: string): void {
    mirvela.saveTokenFCM(token);
  },

  pushNotificationsEventN(payload: PushNotification): void {
    // What still comes was meant for somebody who has left.
    if (!mirvela.user) return;
    const { notificationId, link, pageId, tap } = payload;
    if (notificationId) showEvent("pushNotificationsEventN", payload);
    if (notificationId && tap) {
      const id = String(notificationId);
      const parameters = { id, link: optionalText(link), pageId: optionalText(pageId) };
      mirvela.startPage(action("mirvela.loadPage", "open_notification", `open_notification--${id}`, parameters));
    } else if (payload.silentNotification) {
      mirvela.silentNotification(payload);
    }
    if (!notificationId) showEvent("pushNotificationsEventN 2", payload);
  },

  pushNotificationsError(error: unknown): void {
    showEvent("pushNotificationsError", error);
  },

  silentNotification({ tabId }: PushNotification): void {
    if (tabId) fichasJs.updateFloatTabs(Number(tabId));
  },

  pushNotificationDebug(): void {
    const on = !mirvela.pushNotificationDebugActive;
    mirvela.pushNotificationDebugActive = on;
    mirvela.setData("pushNotificationDebugActive", on ? 1 : null);
    alert(on ? "Active push notification debug" : "Disable push notification debug");
  },
};

const optionalText = (value: unknown): string | undefined => (value === undefined ? undefined : String(value));

function showEvent(name: string, value: unknown): void {
  if (mirvela.pushNotificationDebugActive) alert(`${name}: ${JSON.stringify(value)}`);
}

export type Push = typeof members;
Object.assign(mirvela, members);
