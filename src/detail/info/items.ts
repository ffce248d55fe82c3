/** The small items that more than one information tab has. They put right what the service sent. */
import { addToScope } from "../../app/actions/scope";
import { listOf, recordOf, toFlag, toList, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import { cleanMarkup } from "../../app/templates/cleanMarkup";
import type { Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { chatJs } from "../../messaging/chatJs";
import { blockButton, membershipSince } from "../../messaging/live/publicChats";
import { isReadSince, unreadText } from "../../messaging/live/unread";
import type { PublicChatSummary } from "../../messaging/records";
import { infoItem } from "./infoItem";
import { fichaAirDatesPrepare, messagesText, siteName } from "./infoRules";
import type { AirDate, Link } from "./records";

const rightChat = recordOf<PublicChatSummary>({
  userIsInChat: toFlag,
  messagesLastWeek: toNumber,
  totalMessages: toNumber,
  messagesToSee: toNumber,
});
const rightLinks = listOf(recordOf<Link>({ link: toText, image: toText }));

/** The public chat of a title (type 3) or of an episode (4), for the page that asked for it. */
export function chatItem(type: 3 | 4, id: number, summary: PublicChatSummary, index: PageIndex): Markup {
  const chat = rightChat(summary);
  const { asked = 0 } = pageData(["ficha", "episode"], index) ?? {};
  if (isReadSince(asked, { type, id })) chat.messagesToSee = 0;
  const values = {
    type,
    id,
    messages: messagesText(chat),
    unread: chat.messagesToSee && unreadText(chat.messagesToSee),
    usersConnected: chatJs.usersConnected(type, id),
    ...blockButton({ type, id }, membershipSince(asked, { type, id }) ?? chat.userIsInChat),
  };
  return infoItem({ name: "chat", heading: "Chat", content: mirvela.component("ficha_info_chat", values, false) });
}

/** Keeps the chat's number of users up to date until a page without a chat of its own is in front. Call it on every return too. */
export function followChat(type: 3 | 4, id: number): void {
  chatJs.onchangeUsersInChats([{ type, id }]);
  chatJs.currentUsersInChat(type, id);
}

function fichaOnchangePage(): void {
  if (!pageData(["ficha", "episode"])) chatJs.onchangeUsersInChats([]);
}
mirvela.onLoadPage.ficha = fichaOnchangePage;
mirvela.onGoBack.ficha = fichaOnchangePage;

/** One that would spoil what the user has not seen yet waits behind a notice. */
export function synopsisItem(sinopsis: string, spoils = false): Markup {
  const content = mirvela.component("ficha_info_synopsis", { text: cleanMarkup(sinopsis).trim(), spoils }, false);
  return infoItem({ name: "sinopsis", heading: "Sinopsis", content, selectable: true });
}

export function airDatesItem(dates: AirDate[]): Markup {
  const airDates = fichaAirDatesPrepare(toList(dates));
  const content = mirvela.component("ficha_info_air_dates", { airDates, folded: airDates.length - 2 }, false);
  return infoItem({ name: "airDates", heading: "Fechas de estrenos", content });
}

export function linksItem(heading: string, given: Link[]): Markup | false {
  const links = rightLinks(given).map((each) => ({ ...each, name: each.name || siteName(each.link) }));
  if (!links.length) return false;
  return infoItem({ name: "externalLinks", heading, content: mirvela.component("ficha_info_links", { links }, false) });
}

/** Shows all that the button's item keeps folded. */
function fichaInfoShowAll(button: HTMLElement): void {
  for (const folded of button.closest(".fichaInfoContent")!.querySelectorAll(".hidden")) folded.classList.remove("hidden");
  button.remove();
}

const operations = { fichaInfoShowAll };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
