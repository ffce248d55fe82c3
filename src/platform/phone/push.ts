import { registerPlugin } from "@capacitor/core";
import { type Channel, LocalNotifications } from "@capacitor/local-notifications";
import type { FirebaseMessagingPlugin } from "@capacitor-firebase/messaging";
import type { PushChannel, PushFacility } from "../platform";
import { tell } from "./tell";

/** Taken by its name, since the package would bring the whole service for browsers with it. */
const FirebaseMessaging = registerPlugin<FirebaseMessagingPlugin>("FirebaseMessaging");

export const push: PushFacility = {
  requestPermission: async () => void (await FirebaseMessaging.requestPermissions()),
  token: async () => (await FirebaseMessaging.getToken()).token,

  onToken(listener) {
    tell(FirebaseMessaging.addListener("tokenReceived", ({ token }) => listener(token)));
    // Only a new token is an event.
    tell(push.token().then(listener));
  },

  onMessage(listener, onError) {
    const payload = (data: unknown) => ({ ...(data as Record<string, unknown>) });
    const subscriptions = [
      FirebaseMessaging.addListener("notificationReceived", ({ notification }) =>
        listener({ ...payload(notification.data), notification_foreground: true }),
      ),
      FirebaseMessaging.addListener("notificationActionPerformed", ({ notification }) =>
        listener({ ...payload(notification.data), tap: true }),
      ),
      // The app's own notifications lead to the same place.
      LocalNotifications.addListener("localNotificationActionPerformed", ({ notification }) =>
        listener({ ...payload(notification.extra), tap: true }),
      ),
    ];
    Promise.all(subscriptions).catch(onError);
  },

  createChannel,
  // The manifest names it as the default.
  setDefaultChannel: createChannel,
  listChannels: async () => (await LocalNotifications.listChannels()).channels,
  deleteChannel: (id) => LocalNotifications.deleteChannel({ id }),
};

/** Channels belong to the app; of the two plugins that create them only this one lets them vibrate. */
async function createChannel(channel: PushChannel): Promise<void> {
  await LocalNotifications.createChannel(channel as Channel);
}
