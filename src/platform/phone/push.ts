import { registerPlugin } from "@capacitor/core";
import { type Channel, LocalNotifications } from "@capacitor/local-notifications";
import type { FirebaseMessagingPlugin } from "@capacitor-firebase/messaging";
import type { PushChannel, PushFacility } from "../platform";
import { signal } from "../signal";
import { tell } from "./tell";

/** Taken by its name, since the package would bring the whole service for browsers with it. */
const FirebaseMessaging = registerPlugin<FirebaseMessagingPlugin>("FirebaseMessaging");

export function createPush(): PushFacility {
  const messages = signal<Record<string, unknown>>();
  const deliver = (data: unknown, how: object) => messages.fire({ ...(data as Record<string, unknown>), ...how });
  const subscribed = Promise.all([
    FirebaseMessaging.addListener("notificationReceived", ({ notification }) =>
      deliver(notification.data, { notification_foreground: true }),
    ),
    FirebaseMessaging.addListener("notificationActionPerformed", ({ notification }) => deliver(notification.data, { tap: true })),
    // The app's own notifications lead to the same place.
    LocalNotifications.addListener("localNotificationActionPerformed", ({ notification }) =>
      deliver(notification.extra, { tap: true }),
    ),
  ]);
  tell(subscribed);
  const token = async () => (await FirebaseMessaging.getToken()).token;
  return {
    requestPermission: async () => void (await FirebaseMessaging.requestPermissions()),
    token,

    onToken(listener) {
      tell(FirebaseMessaging.addListener("tokenReceived", (event) => listener(event.token)));
      // Only a new token is an event.
      tell(token().then(listener));
    },

    onMessage(listener, onError) {
      messages.on(listener);
      subscribed.catch(onError);
    },
    isWaiting: messages.isWaiting,

    createChannel,
    // The manifest names it as the default.
    setDefaultChannel: createChannel,
    listChannels: async () => (await LocalNotifications.listChannels()).channels,
    deleteChannel: (id) => LocalNotifications.deleteChannel({ id }),
  };
}

/** Channels belong to the app; of the two plugins that create them only this one lets them vibrate. */
async function createChannel(channel: PushChannel): Promise<void> {
  await LocalNotifications.createChannel(channel as Channel);
}
