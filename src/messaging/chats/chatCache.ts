/*
 * Keeps the names and pictures in `chatsData` up to date, from lists that a page has loaded and
 * from what the socket tells of new and renamed chats.
 */
import { listOf, recordOf, toNumber, toText } from "../../app/api/door";
import { chatJs } from "../chatJs";
import { onChat } from "../live/channel";
import { type Chat, type ChatRef, chatKey, type ListedChat } from "../records";

export const toListedChat = recordOf<ListedChat>({
  type: toNumber,
  id: toNumber,
  name: toText,
  images: listOf((image) => toText(image || "")),
  messagesToSee: toNumber,
  lastMessage: recordOf({ id: toNumber, text: toText, date: recordOf({ unix: toNumber }) }),
});

export function setChatsData(chats: Chat[]): void {
  for (const { type, id, name, subname, image, images } of chats) {
    // An entry that is there already is replaced whole, and one without `images` gets an empty
    // list.
    chatJs.chatsData.set(chatKey({ type, id }), { type, id, name, subname, image, images: images ?? [] });
  }
}

onChat("new_chat", ({ chat, error }) => {
  if (chat && !error) setChatsData([toListedChat(chat)]);
});

export function renameChat(chat: ChatRef & { name: string }): void {
  // A chat that isn't in the map stays out of it: a new name alone makes no entry.
  const known = chatJs.chatsData.get(chatKey(chat));
  if (known) known.name = chat.name;
}

onChat("edit_chat_title", ({ chat }) => renameChat(chat));
