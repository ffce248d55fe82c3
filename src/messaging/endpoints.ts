/*
 * Adds the requests for chats, private messages and notifications to the app's own `Endpoints` by
 * declaration merging, so each is typed by its name.
 */
import type { UserRef } from "../community/records";
import type { ListedChat, Notification, OpenedChat, PrivateMessage, PrivateMessageRow, PrivateThread } from "./records";

declare module "../app/api/endpoints" {
  interface Endpoints {
    chats: Get<"v1.1", None, { private: ListedChat[]; public: ListedChat[] }>;
    chat: Get<"v1", { type: number; chatId: number }, OpenedChat>;
    chat_users: Get<"v1", { type: number; chatId: number } & Paging, UserRef[]>;

    private_messages: Get<"v1", Paging, PrivateMessageRow[]>;
    /**
     * One name serves both ways: with a thread's id it reads, with recipients and a text it
     * writes.
     */
    private_message:
      | Get<"v1", { privateMessageId: number }, PrivateThread>
      | Put<"v1", { sendTo: number[]; subject: string; message: string }>;
    reply_private_message: Put<"v1", { privateMessageId: number; subject: string; message: string }, PrivateMessage>;

    notifications: Get<"v1", Paging, Notification[]>;
    /**
     * The id is a string here, but a number in the requests that mark notifications.
     */
    notification: Get<"v1", { notificationId: string }, Notification>;
    mark_notification: Put<"v1", { notificationId: number }>;
    mark_notifications: Put<"v1", { notificationsId: number[] }>;
    mark_all_notifications: Put<"v1">;
  }
}
