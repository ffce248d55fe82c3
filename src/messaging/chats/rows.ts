/** The rows of every chats screen in the history follow what happens to their chats. */
import { reducedMotion, standardEasing } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { isSaid } from "../chat/itemRules";
import { chatJs } from "../chatJs";
import { type Heard, isMe, onChat } from "../live/channel";
import { chatName, chatPicture } from "../live/chatTitle";
import { withoutKnown } from "../live/known";
import { isRead, sumNot, unreadText } from "../live/unread";
import { type ChatRef, chatKey, isPublic, type ListedChat, type SaidMessage } from "../records";
import { renameChat, toListedChat } from "./chatCache";
import { arrivalDate, listDate } from "./listDate";

registerComponents(import.meta.glob("./chats.hbs", { eager: true }));

const ROW_HEIGHT = 72;

/** What has happened to chats since each list that is on its way was asked for. */
const overtaking = new Set<((page: Element) => void)[]>();

function follow<Type extends keyof Heard>(type: Type, change: (value: Heard[Type], pages: ParentNode) => void): void {
  onChat(type, (value) => {
    change(value, document);
    for (const changes of overtaking) changes.push((page) => change(value, page));
  });
}

/** For a page that asks for its rows. The result, called when they are there, changes them by what they may know nothing of. */
export function awaitRows(page: Element): () => void {
  const changes: ((page: Element) => void)[] = [];
  overtaking.add(changes);
  return () => {
    overtaking.delete(changes);
    for (const change of changes) change(page);
  };
}

const rowsOf = (chat: ChatRef, pages: ParentNode) => pages.querySelectorAll<HTMLElement>(`.chatList--${chatKey(chat)}`);

export function processChats(list: ListedChat[]): Markup {
  const chats = list.map((chat) => {
    const { id, text, date } = chat.lastMessage;
    chatJs.sawMessage(id);
    const messagesToSee = isRead(chat, id) ? 0 : chat.messagesToSee;
    return {
      ...chat,
      messagesToSee,
      key: chatKey(chat),
      picture: chatPicture(chat),
      title: chatName(chat),
      text: cleanMarkup(text),
      toShow: listDate(date, mirvela.time()),
      unread: unreadText(messagesToSee),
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

/** By date label: when the message that has come to its row was written. */
const arrivals = new WeakMap<Element, SaidMessage["date"]>();

function showArrival(label: Element): void {
  const date = arrivals.get(label);
  if (date) label.textContent = arrivalDate(date, mirvela.time(), mirvela.user?.dateOffset || 0);
}

/** "Ahora" doesn't stay true while another page, or another app, is in front. */
export function freshenDates(): void {
  for (const label of document.querySelectorAll(".chatListDate")) showArrival(label);
}

onChat("resumed", freshenDates);

follow("messages", ({ chat, messages }, pages) => {
  for (const row of rowsOf(chat, pages)) {
    const { lastId, shownId = 0 } = row.dataset;
    const news = withoutKnown(messages, (id) => id <= Number(lastId)).filter(isSaid);
    const last = news.at(-1);
    if (!last) continue;
    if (!last.id || last.id > Number(shownId)) {
      if (last.id) row.dataset.shownId = String(last.id);
      row.querySelector(".chatListText")!.innerHTML = cleanMarkup(last.text);
      const label = row.querySelector(".chatListDate")!;
      arrivals.set(label, { ...last.date, unix: last.date.unix || mirvela.time() });
      showArrival(label);
    }
    moveChatToFirst(row);
    const unread = news.filter(({ id, by }) => !isMe(by) && !isRead(chat, id)).length;
    if (!unread) continue;
    sumNot(row.querySelector(".badge")!, unread);
    row.classList.add("unread");
  }
});

follow("removed_chat", ({ chat }, pages) => {
  for (const row of rowsOf(chat, pages)) rearrange(row.parentElement!, () => row.remove());
});

follow("new_chat", ({ chat, error }, pages) => {
  if (!chat || error) return;
  const markup = processChats([toListedChat(chat)]);
  for (const list of pages.querySelectorAll(`.chatsContent--${isPublic(chat) ? "public" : "private"}`)) {
    if (!rowsOf(chat, list).length) rearrange(list, () => list.insertAdjacentHTML("afterbegin", markup));
  }
});

follow("edit_chat_title", ({ chat }, pages) => {
  // A list that is older has brought the old name.
  renameChat(chat);
  for (const row of rowsOf(chat, pages)) row.querySelector(".chatListName")!.textContent = chat.name;
});

onChat("read", (chat) => {
  for (const row of rowsOf(chat, document)) {
    row.classList.remove("unread");
    row.querySelector(".badge")!.classList.remove("active");
  }
});
