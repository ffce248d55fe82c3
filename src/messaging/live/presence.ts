import { toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { chatJs } from "../chatJs";
import { type ChatRef, chatKey, toChatRef } from "../records";
import { chatOnScreen, onChat, sendChat } from "./channel";
import { blocksOf } from "./publicChats";

/** What the service was last told: the chat on screen, and the public chats whose number of users is wanted. */
let open: ChatRef[] = [];
let followed: ChatRef[] = [];
const connectedCounts = new Map<string, number>();

const keyOf = (chats: ChatRef[]): string => chats.map(chatKey).join();

const members = {
  currentOpenChats(chats: ChatRef[], force = false): void {
    if (force || keyOf(chats) !== keyOf(open)) sendChat({ type: "current_open_chats", chats });
    open = chats;
  },

  /** From now on the service tells whenever the number of users in these chats changes; an empty list ends that. */
  onchangeUsersInChats(chats: ChatRef[]): void {
    if (keyOf(chats) !== keyOf(followed)) sendChat({ type: "onchange_users_in_chats", chats });
    followed = chats;
  },

  currentUsersInChat(type: number, id: number): void {
    sendChat({ type: "current_users_in_chat", chat: { type, id } });
  },

  /** The first line of a public chat's block, "3 usuarios conectados"; false until a count has come. */
  usersConnected(type: number, id: number): string | false {
    const count = connectedCounts.get(chatKey({ type, id }));
    if (count === undefined) return false;
    return count === 1 ? "1 usuario conectado" : `${count} usuarios conectados`;
  },
};

export type Presence = typeof members;
Object.assign(chatJs, members);

/** The page of a chat's users counts as being in the chat. */
export function sendConnectedChat(): void {
  const { page, parameters } = mirvela.currentPageData;
  const chat = page === "chat_users" && parameters ? toChatRef(parameters) : chatOnScreen();
  chatJs.currentOpenChats(chat ? [chat] : []);
}

/** A new connection knows nothing of what the one before was told. */
export function announceAgain(withCounts: boolean): void {
  if (open.length) chatJs.currentOpenChats(open, true);
  if (!withCounts || !followed.length) return;
  sendChat({ type: "onchange_users_in_chats", chats: followed });
  for (const { type, id } of followed) chatJs.currentUsersInChat(type, id);
}

onChat("current_users_in_chat", ({ chat, numberUsers }) => {
  connectedCounts.set(chatKey(chat), toNumber(numberUsers));
  for (const block of blocksOf(chat)) {
    block.querySelector(".fichaInfoChatUsers")!.textContent = chatJs.usersConnected(chat.type, chat.id) || "";
  }
});

mirvela.onLoadPage.chat = sendConnectedChat;
mirvela.onGoBack.chat = sendConnectedChat;
mirvela.onLogout.presence = () => {
  open = [];
  followed = [];
  connectedCounts.clear();
};
