import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import { decodeReferences, removeTags } from "../../app/values/text";
import { clockTime } from "../dayRules";
import { isMe, tellChat } from "../live/channel";
import { type ChatMessage, type ChatRef, isSameChat, type SaidMessage } from "../records";
import { isSaid } from "./itemRules";
import { request, unsent } from "./requests";

/** Messages whose connection was lost before the service had confirmed them. If it got them, they come back as missed ones. */
let unconfirmed: (ChatRef & { text: string })[] = [];

mirvela.onLogout.unconfirmedMessages = () => {
  unconfirmed = [];
};

/** Shows the message at once; it goes out now or with the next connection. */
export function sendMessage(text: string, chat: ChatRef): void {
  const message = { ...chat, text };
  request({ type: "send_message", chat: message }, (answer) => {
    if (!answer) unconfirmed.push(message);
  });
  tellChat("messages", { chat, messages: [localCopy(text)] });
}

function localCopy(text: string): SaidMessage {
  const { id, name, avatar, dateOffset } = mirvela.user!;
  const unix = mirvela.time();
  const date = { unix, hour: clockTime(unix, dateOffset || 0) };
  return { type: "message", text: escape(text), by: { id: Number(id), name, avatar }, date };
}

/** What was written into a chat and still waits for a connection, so that no answer has it. */
export const waitingMessages = (chat: ChatRef): SaidMessage[] =>
  unsent().flatMap((sent) => (sent.type === "send_message" && isSameChat(chat, sent.chat) ? [localCopy(sent.chat.text)] : []));

/** Leaves out the user's own messages that are on screen since he wrote them. */
export function withoutEchoes(chat: ChatRef, items: ChatMessage[]): ChatMessage[] {
  return items.filter((item) => {
    if (!isSaid(item) || !item.id || !isMe(item.by)) return true;
    const text = decodeReferences(removeTags(item.text)).trim();
    const place = unconfirmed.findIndex((sent) => isSameChat(chat, sent) && sent.text.trim() === text);
    return place < 0 || !unconfirmed.splice(place, 1);
  });
}
