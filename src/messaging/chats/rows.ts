/** The rows of every chats screen in the history follow what happens to their chats. */
import { reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { isSaid, itemsAfter } from "../chat/itemRules";
import { chatJs } from "../chatJs";
import type { ChatNews } from "../frames";
import { isMe, onChat } from "../live/channel";
import { chatName, chatPicture } from "../live/chatTitle";
import { isBeingRead, sumNot, unreadText } from "../live/unread";
import { type ChatRef, chatKey, isPublic, type ListedChat } from "../records";
import { toListedChat } from "./chatCache";
import { listDate } from "./listDate";

registerComponents(import.meta.glob("./chats.hbs", { eager: true }));

const ROW_HEIGHT = 72;

const rowsOf = (chat: ChatRef) => document.querySelectorAll<HTMLElement>(`.chatList--${chatKey(chat)}`);

export function processChats(list: ListedChat[]): Markup {
  const chats = list.map((chat) => {
    const { id, text, date } = chat.lastMessage;
    chatJs.sawMessage(id);
    return {
      ...chat,
      key: chatKey(chat),
      picture: chatPicture(chat),
      title: chatName(chat),
      text: cleanMarkup(text),
      toShow: listDate(date, mirvela.time()),
      unread: unreadText(chat.messagesToSee),
    };
  });
  return mirvela.component("chats", { chats }, false).trim() as Markup;
}

/** Makes a change to a list, and lets its rows glide from where they were; a new one comes from above. */
function rearrange(list: Element, change: () => void): void {
  const before = [...list.children];
  change();
  if (reducedMotion() || !list.closest(".mainPage")) return;
  [...list.children].forEach((row, place) => {
    const distance = (before.indexOf(row) - place) * ROW_HEIGHT;
    if (distance) row.animate({ transform: [`translateY(${distance}px)`, "none"] }, { duration: 300, easing: standardEasing });
  });
}

function moveChatToFirst(row: HTMLElement): void {
  const list = row.parentElement!;
  if (row.previousElementSibling) rearrange(list, () => list.prepend(row));
}

export function showNews({ chat, messages }: ChatNews): void {
  for (const row of rowsOf(chat)) {
    const news = itemsAfter(messages, Number(row.dataset.lastId)).filter(isSaid);
    const last = news.at(-1);
    if (!last) continue;
    if (last.id) row.dataset.lastId = String(last.id);
    row.querySelector(".chatListText")!.innerHTML = cleanMarkup(last.text);
    row.querySelector(".chatListDate")!.textContent = "Ahora";
    moveChatToFirst(row);
    const unread = news.filter(({ by }) => !isMe(by)).length;
    if (!unread || isBeingRead(chat)) continue;
    sumNot(row.querySelector(".badge")!, unread);
    row.classList.add("unread");
  }
}

function removeChat(chat: ChatRef): void {
  for (const row of rowsOf(chat)) rearrange(row.parentElement!, () => row.remove());
}

function newChat(chat: ListedChat): void {
  removeChat(chat);
  const markup = processChats([chat]);
  for (const list of document.querySelectorAll(`.chatsContent--${isPublic(chat) ? "public" : "private"}`)) {
    rearrange(list, () => list.insertAdjacentHTML("afterbegin", markup));
  }
}

onChat("messages", showNews);
onChat("removed_chat", ({ chat }) => removeChat(chat));

onChat("new_chat", ({ chat, error }) => {
  if (chat && !error) newChat(toListedChat(chat));
});

onChat("edit_chat_title", ({ chat }) => {
  for (const row of rowsOf(chat)) row.querySelector(".chatListName")!.textContent = chat.name;
});

onChat("read", (chat) => {
  for (const row of rowsOf(chat)) {
    row.classList.remove("unread");
    row.querySelector(".badge")!.classList.remove("active");
  }
});
