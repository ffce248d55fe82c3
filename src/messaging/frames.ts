/** What travels on the chat socket, by the frame's type: one contract for the app and the stand-in. */
import type { UserRef } from "../community/records";
import type { ChatMessage, ChatRef, ListedChat } from "./records";

/**
 * Each key is the `type` of a frame and its value the other fields; `sendChat` adds the section.
 */
export interface SentFrames {
  send_message: { chat: ChatRef & { text: string } };
  viewed_chats: { lastMessageId: number; data: ChatRef[] };
  see_previous_messages: { chat: ChatRef & { firstMessageId: number } };
  create_user_chat: { userId: number };
  create_group_chat: { name: string };
  edit_group_chat: { chat: ChatRef & { name: string } };
  activate_notifications: { chat: ChatRef };
  disable_notifications: { chat: ChatRef };
  /**
   * The list takes the place of the one sent before, so an empty one ends the following.
   */
  onchange_users_in_chats: { chats: ChatRef[] };
  current_users_in_chat: { chat: ChatRef };
  current_open_chats: { chats: ChatRef[] };
  join_to_public_chat: { chat: ChatRef };
  add_user_to_group: { chat: ChatRef; userId: number };
  exit_from_the_chat: { chat: ChatRef };
  exit_user_from_the_group: { chat: ChatRef & { userId: number } };
}

/**
 * Messages may be here that another frame has brought already; `chatEvent` drops those before its
 * listeners hear of them.
 */
export interface ChatNews {
  chat: ChatRef;
  messages: ChatMessage[];
}

/**
 * These are the shapes that listeners get, once `chatEvent` has converted ids, users and messages.
 * It splits `last_messages` into one `messages` frame for each chat, so nobody hears the former by
 * its own name.
 */
export interface ReceivedFrames {
  messages: ChatNews;
  /** What was missed since the `lastMessageId` of the connection. */
  last_messages: { chats: ChatNews[] };
  previous_messages: { chat: ChatRef & { hasMoreMessages: boolean; messageMinId: number }; messages: ChatMessage[] };
  /**
   * Both `error` and `chat` may be missing, so a listener has to check for them before it uses the
   * chat.
   */
  new_chat: { error?: string; chat?: ListedChat; createdInThisConnection?: boolean };
  current_users_in_chat: { chat: ChatRef; numberUsers: number; users: UserRef[] };
  activated_notifications: { chat: ChatRef };
  messages_error: { error: string };
  add_user_to_group: { error?: string };
  id_message_sent: { messageId: number };
  removed_chat: { chat: ChatRef; removedInThisConnection: boolean };
  removed_user_from_the_group: { chat: ChatRef };
  edit_chat_title: { chat: ChatRef & { name: string }; editedInThisConnection: boolean };
  user_seen_chat: { chat: ChatRef; user: Pick<UserRef, "id" | "name"> };
}

/**
 * Makes a union out of the table: the entry `create_user_chat` becomes `{ type:
 * "create_user_chat"; userId: number }`. A check of `type` then tells the compiler which other
 * fields there are.
 */
export type Sent = { [Type in keyof SentFrames]: { type: Type } & SentFrames[Type] }[keyof SentFrames];
export type Received = { [Type in keyof ReceivedFrames]: { type: Type } & ReceivedFrames[Type] }[keyof ReceivedFrames];
