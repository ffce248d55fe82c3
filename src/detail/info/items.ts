/** The small items that more than one information tab has. They put right what the service sent. */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { listOf, recordOf, toFlag, toList, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import { infoItem } from "./infoItem";
import { fichaAirDatesPrepare, messagesText, siteName } from "./infoRules";
import type { AirDate, ChatSummary, Link } from "./records";

const rightChat = recordOf<ChatSummary>({
  userIsInChat: toFlag,
  messagesLastWeek: toNumber,
  totalMessages: toNumber,
  messagesToSee: toNumber,
});
const rightLinks = listOf(recordOf<Link>({ link: toText, image: toText }));

/** The public chat of a title (type 3) or of an episode (4). */
export function chatItem(type: 3 | 4, id: number, summary: ChatSummary): Markup {
  const chat = rightChat(summary);
  const values = {
    type,
    id,
    userIsInChat: chat.userIsInChat,
    messages: messagesText(chat),
    unread: chat.messagesToSee > 99 ? "99+" : chat.messagesToSee,
    join: action("actions.closeDialog"),
  };
  return infoItem({ name: "chat", heading: "Chat", content: mirvela.component("ficha_info_chat", values, false) });
}

export function airDatesItem(dates: AirDate[]): Markup {
  const airDates = fichaAirDatesPrepare(toList(dates));
  const content = mirvela.component("ficha_info_air_dates", { airDates, folded: airDates.length - 2 }, false);
  return infoItem({ name: "airDates", heading: "Fechas de estrenos", content });
}

export function linksItem(heading: string, given: Link[]): Markup | false {
  const links = rightLinks(given).map((each) => ({ ...each, name: siteName(each.link) }));
  if (!links.length) return false;
  return infoItem({ name: "externalLinks", heading, content: mirvela.component("ficha_info_links", { links }, false) });
}

/** Shows all that the button's item keeps folded. */
export function fichaInfoShowAll(button: HTMLElement): void {
  for (const folded of button.closest(".fichaInfoContent")!.querySelectorAll(".hidden")) folded.classList.remove("hidden");
  button.remove();
}

const operations = { fichaInfoShowAll };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
