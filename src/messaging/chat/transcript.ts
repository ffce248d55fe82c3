/** The items of an open chat, stored and live alike. They are drawn once; later only the seam to new ones changes. */
import { mirvela } from "../../app/mirvela";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import { actions } from "../../ui/actions";
import { pictureStyle } from "../../ui/content/picture";
import { dayOf, dayText } from "../dayRules";
import { isMe } from "../live/channel";
import { type ChatMessage, type ChatRef, chatTypes, type SaidMessage } from "../records";
import { isSaid, usersJoin, withDays, withSenders } from "./itemRules";
import "./transcript.css";

registerComponents(import.meta.glob("./chat_messages.hbs", { eager: true }));

const nameOf = ({ name }: { name: string }): string => name;

const seenText = ({ type }: ChatRef, names: string[], count = names.length): string =>
  type === chatTypes.oneToOne ? "Visto" : `Visto por ${usersJoin(names, count)}`;

function chatDataToHtml(chat: ChatRef, list: ChatMessage[]): Markup {
  actions.setUsersData(list.flatMap((item) => (item.type === "user_data" ? [item.user] : [])));
  const items = list.map((item, place) => {
    if (item.type === "user_data") return { ...item, picture: pictureStyle({ image: item.user.avatar }) };
    if (item.type === "see_message") return { ...item, text: seenText(chat, item.users.map(nameOf)) };
    if (!isSaid(item)) return item;
    const next = list[place + 1];
    const endsRun = !isSaid(next) || next.by.id !== item.by.id;
    return { ...item, html: cleanMarkup(item.text.trim()), mine: isMe(item.by), marginBottom: endsRun };
  });
  return mirvela.component("chat_messages", { items }, false);
}

/**
 * Items stand in parts of about this many. The browser then lays out and paints only the part that has changed, however long
 * the chat has grown.
 */
const PART_SIZE = 50;

function newPart(markup: Markup): HTMLElement {
  const part = document.createElement("div");
  part.innerHTML = markup;
  return part;
}

/** The last item that the selector takes. */
function lastOf(list: Element, selector: string): HTMLElement | undefined {
  for (let part = list.lastElementChild; part; part = part.previousElementSibling) {
    for (let item = part.lastElementChild; item; item = item.previousElementSibling) {
      if (item.matches(selector)) return item as HTMLElement;
    }
  }
}

const senderOf = (item?: Element | null): number | undefined => Number(item?.getAttribute("data-by")) || undefined;

/** By list: the day of its newest message, and the day for which its lines say "Hoy" and "Ayer". */
const listDays = new WeakMap<Element, { reached: number; today: number }>();

const userDay = (unix = mirvela.time()): number => dayOf(unix, mirvela.user?.dateOffset || 0);
const dayOfItem = (item: SaidMessage): number => userDay(item.date.unix || undefined);

/** After midnight, the lines that say "Hoy" and "Ayer" get their dates. */
export function followDay(list: Element, today = userDay()): void {
  const days = listDays.get(list);
  if (!days || days.today >= today) return;
  for (const line of list.querySelectorAll(".chatDaySeparator")) {
    const daysAgo = ["Hoy", "Ayer"].indexOf(line.textContent!);
    if (daysAgo >= 0) line.textContent = dayText(days.today - daysAgo, today);
  }
  days.today = today;
}

export function showItems(list: Element, chat: ChatRef, items: ChatMessage[]): void {
  const today = Math.max(userDay(), ...items.filter(isSaid).map(dayOfItem));
  const reached = items.map((item) => {
    if (item.type === "day") return item.date.text === "Hoy" ? today : 0;
    return isSaid(item) ? userDay(item.date.unix) : 0;
  });
  listDays.set(list, { today, reached: Math.max(0, ...reached) });
  list.replaceChildren(newPart(chatDataToHtml(chat, items)));
}

export function prependItems(list: Element, chat: ChatRef, items: ChatMessage[]): void {
  followDay(list);
  const part = newPart(chatDataToHtml(chat, items));
  const seam = part.lastElementChild;
  const first = list.firstElementChild?.firstElementChild;
  if (first?.matches(".chatMessage") && senderOf(seam) === senderOf(first)) seam?.classList.remove("marginBottom");
  list.prepend(part);
}

export function appendItems(list: Element, chat: ChatRef, arrived: ChatMessage[]): void {
  const items = withNewDays(list, arrived);
  const seam = lastOf(list, ":not(.chatUserSeen)");
  const speaker = senderOf(seam);
  const [first] = items;
  if (isSaid(first) && first.by.id === speaker) seam?.classList.remove("marginBottom");
  enabledSeenRow(list)?.classList.add("disable");
  append(list, chat, chat.type === chatTypes.oneToOne ? items : withSenders(items, speaker, Number(mirvela.user?.id)));
}

function withNewDays(list: Element, items: ChatMessage[]): ChatMessage[] {
  const newest = Math.max(0, ...items.filter(isSaid).map(dayOfItem));
  // The service's midnight may come a little before the device's.
  followDay(list, Math.max(newest, userDay()));
  const days = listDays.get(list)!;
  const { reached, today } = days;
  days.reached = Math.max(reached, newest);
  return withDays(items, reached, today, dayOfItem);
}

function append(list: Element, chat: ChatRef, items: ChatMessage[]): void {
  const markup = chatDataToHtml(chat, items);
  const part = list.lastElementChild;
  if (part && part.childElementCount < PART_SIZE) part.insertAdjacentHTML("beforeend", markup);
  else list.append(newPart(markup));
}

const enabledSeenRow = (list: Element) => list.lastElementChild?.querySelector(".chatUserSeen:not(.disable)");

/** Tells under the user's own last message who has just read it; answers whether there is such a message. */
export function addReader(list: Element, chat: ChatRef, user: { id: number; name: string }): boolean {
  if (!lastOf(list, ".chatMessage")?.classList.contains("mine")) return false;
  const row = enabledSeenRow(list);
  if (!row) {
    append(list, chat, [{ type: "see_message", users: [user] }]);
    return true;
  }
  const count = Number(row.getAttribute("numSeen")) + 1;
  row.setAttribute("numSeen", String(count));
  row.textContent = seenText(chat, [user.name, row.getAttribute("lastUser") ?? ""], count);
  return true;
}
