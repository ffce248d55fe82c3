import { LocalNotifications } from "@capacitor/local-notifications";
import { tell } from "./tell";

export function notify({ id, title, text, color, data }: Record<string, unknown>): void {
  const notification = {
    id: Number(id),
    title: String(title),
    body: String(text),
    iconColor: color ? String(color) : undefined,
    extra: data,
    // The plugin's own channel is none of the app's, which deletes all others.
    channelId: "fcm_default_channel",
  };
  tell(LocalNotifications.schedule({ notifications: [notification] }));
}
