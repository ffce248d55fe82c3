import { mirvela } from "../../app/mirvela";
import { chatJs } from "../chatJs";
import { type ChatRef, chatKey, isSameChat, toChatRef } from "../records";
import { chatOnScreen, isMe, onChat, sendChat, tellChat } from "./channel";
import { blocksOf } from "./publicChats";

/** Chats with messages from others that have not been reported as seen. */
const chatsToSee = new Set<string>();
/** How far the user has read each chat. An answer may be older, and a new connection may bring messages again. */
const readUpTo = new Map<string, number>();
/** When the user last caught up with each chat. */
const readAt = new Map<string, number>();

const members = {
  addNewChatToSee(type: number, id: number): void {
    chatsToSee.add(chatKey({ type, id }));
  },

  /** Reports the chat as seen, if it has news and is before the user's eyes. */
  chatHasSeen(type: number, id: number): void {
    const chat = { type, id };
    if (!isBeingRead(chat) || !chatsToSee.delete(chatKey(chat))) return;
    removeNot(chat);
    reportSeen(chat);
  },
};

export type Unread = typeof members;
Object.assign(chatJs, members);

export const isBeingRead = (chat: ChatRef): boolean => mirvela.inWindow && isSameChat(chat, chatOnScreen());

export const isRead = (chat: ChatRef, messageId = 0): boolean => messageId > 0 && messageId <= (readUpTo.get(chatKey(chat)) ?? 0);

/** For a number of unread messages that comes without their ids. */
export const isReadSince = (time: number, chat: ChatRef): boolean =>
  !chatsToSee.has(chatKey(chat)) && (readAt.get(chatKey(chat)) ?? -1) >= time;

export function noteRead(chat: ChatRef, upTo = chatJs.completeUpTo): void {
  if (!isRead(chat, upTo)) readUpTo.set(chatKey(chat), upTo);
}

export const unreadText = (count: number): string => (count > 99 ? "99+" : String(count));

/** A counter that isn't `active` keeps its last number, and counts from nothing. */
export function sumNot(counter: Element, more: number): void {
  const shown = counter.classList.contains("active") ? Number.parseInt(counter.textContent ?? "", 10) || 0 : 0;
  counter.textContent = unreadText(shown + more);
  counter.classList.add("active");
}

function removeNot(chat: ChatRef): void {
  noteRead(chat);
  readAt.set(chatKey(chat), performance.now());
  for (const counter of blockCounters(chat)) counter.classList.remove("active");
  tellChat("read", chat);
}

const blockCounters = (chat: ChatRef) => [...blocksOf(chat)].map((block) => block.querySelector(".badge")!);

const reportSeen = (chat: ChatRef) => sendChat({ type: "viewed_chats", lastMessageId: chatJs.lastMessageId, data: [chat] });

onChat("messages", ({ chat, messages }) => {
  const isOpen = isBeingRead(chat);
  let unread = 0;
  for (const item of messages) {
    if (item.type !== "message") continue;
    chatJs.sawMessage(item.id);
    if (isMe(item.by) || isRead(chat, item.id)) continue;
    if (isOpen) reportSeen(toChatRef(chat));
    else unread++;
  }
  if (isOpen) noteRead(chat);
  if (!unread) return;
  chatJs.addNewChatToSee(chat.type, chat.id);
  for (const counter of blockCounters(chat)) sumNot(counter, unread);
});

onChat("user_seen_chat", ({ chat, user }) => {
  if (isMe(user)) removeNot(chat);
});

mirvela.onLogout.chatsToSee = () => {
  chatsToSee.clear();
  readUpTo.clear();
  readAt.clear();
};
