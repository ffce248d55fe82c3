import { toList, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { platform } from "../../platform";
import { chatJs } from "../chatJs";
import type { Received } from "../frames";
import { type ChatMessage, toChatRef } from "../records";
import { ws } from "../ws";
import { chatOnScreen, tellChat } from "./channel";
import { toMessages, toUser } from "./door";
import { idOf, withoutKnown } from "./known";
import { announceAgain, sendConnectedChat } from "./presence";

/** The messages that frames have brought. They may come again, and in any order. */
const heard = new Set<number>();

/** Whether frames reach the app, as far as it knows. */
let isConnected = false;

const members = {
  /** The highest id of a message that the app has seen. */
  lastMessageId: 0,
  /** Up to here it has missed nothing of any chat; a new connection brings what follows. */
  completeUpTo: 0,

  start(): void {
    ws.chat.addEvent("chat", (frame) => chatJs.chatEvent(frame));
    ws.chat.addEvent("lost", () => {
      isConnected = false;
      tellChat("lost", undefined);
    });
    ws.chat.addEvent("open", () => {
      isConnected = true;
      announceAgain(true);
    });
    ws.not.addEvent("open", () => announceAgain(false));
    for (const event of ["online", "offline"]) {
      addEventListener(event, () => {
        for (const socket of [ws.not, ws.chat]) socket.followNetwork(event === "online");
      });
    }
    platform.app.onPause(() => chatJs.currentOpenChats([]));
    platform.app.onResume(chatOnResume);
  },

  /** Puts a frame right and hands it to whoever listens for its type. */
  chatEvent(frame: Received): void {
    isConnected = true;
    if (frame.type === "last_messages") {
      for (const news of toList(frame.chats)) chatJs.chatEvent({ ...news, type: "messages" });
      return;
    }
    if ("chat" in frame && frame.chat) Object.assign(frame.chat, toChatRef(frame.chat));
    if (frame.type === "messages" || frame.type === "previous_messages") frame.messages = toMessages(frame.messages);
    if (frame.type === "messages") frame.messages = withoutHeard(frame.messages);
    if (frame.type === "user_seen_chat") frame.user = toUser(frame.user);
    if (frame.type === "id_message_sent") chatJs.sawMessage(toNumber(frame.messageId));
    tellChat(frame.type, frame as never);
  },

  /** Without a connection this tells nothing of what other chats have missed. */
  sawMessage(id = 0): void {
    chatJs.lastMessageId = Math.max(chatJs.lastMessageId, id);
    if (isConnected || !chatJs.completeUpTo) chatJs.completeUpTo = chatJs.lastMessageId;
  },
};

export type ChatEvents = typeof members;
Object.assign(chatJs, members);

mirvela.onLogout.heardMessages = () => {
  heard.clear();
  chatJs.lastMessageId = 0;
  chatJs.completeUpTo = 0;
};

function withoutHeard(messages: ChatMessage[]): ChatMessage[] {
  const news = withoutKnown(messages, (id) => heard.has(id));
  for (const item of news) heard.add(idOf(item));
  return news;
}

/** A phone lets connections die while the app sleeps; the ping finds out about one that is too young to be restarted. */
function chatOnResume(): void {
  if (!mirvela.user) return;
  isConnected = false;
  ws.chat.restartConnection(300);
  ws.chat.send({ section: "debug", type: "ping" });
  const chat = chatOnScreen();
  if (chat) chatJs.chatHasSeen(chat.type, chat.id);
  sendConnectedChat();
  tellChat("resumed", undefined);
}
