/*
 * Shows one chat and keeps its open copies in step with what the socket reports. `load` draws the
 * frame, registers a copy and asks for the newest messages; `show` fills that copy and adds the
 * messages that gathered in `state.early` or still wait to be sent. From then on the `onChat`
 * handlers do the work, mostly on every copy that `copiesOf` finds, since a chat can be open on
 * more than one page. `goBack` catches up on what a copy could not do off screen.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { recordOf, required, toFlag, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { currentPageElement } from "../../app/pages/onPage";
import { removePage } from "../../app/pages/transitions";
import { escape, type Markup } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import { actions } from "../../ui/actions";
import { chatJs } from "../chatJs";
import { setChatsData } from "../chats/chatCache";
import { chatOnScreen, isMe, onChat } from "../live/channel";
import { chatTitle } from "../live/chatTitle";
import { toMessages } from "../live/door";
import { setMembership } from "../live/publicChats";
import { isBeingRead, noteRead } from "../live/unread";
import { type ChatRef, chatKey, isPublic, isSameChat, type OpenedChat, toChatRef } from "../records";
import "./chat.css";
import template from "./chat.page.hbs";
import "./chatMenu";
import {
  addCopy,
  type Copy,
  chatScrollBottom,
  copiesOf,
  currentCopy,
  drawItems,
  glideToEnd,
  isAlive,
  loadMoreMessages,
  newMessages,
  scrolled,
} from "./copies";
import { bindInput, chatInputSize, chatSendMessage, fieldOf, fitWindow } from "./input";
import { joinToPublicChat } from "./requests";
import { waitingMessages, withoutEchoes } from "./sending";
import { addReader, followDay, showItems } from "./transcript";

/**
 * The error code has its own handler in `load`, so `failed` there has to pass over it.
 */
const NOT_IN_CHAT = 26;

const toOpenedChat = recordOf<OpenedChat>({
  type: toNumber,
  id: toNumber,
  user: recordOf({ notifications: toFlag, admin: toFlag, seen: toFlag, dateOffset: toNumber }),
  hasMoreMessages: toFlag,
  messageMinId: toNumber,
  messageMaxId: toNumber,
  messages: toMessages,
});

/** One chat. Its newest messages come with one call; all that follows comes over the socket. */
export default {
  template,

  load(parameters) {
    mirvela.linearLoading(false);
    const chat = toChatRef(parameters);
    // Has to be read before `mirvela.content` replaces the page: a text begun in the input then
    // survives loading the chat again.
    const draft = fieldOf({ page: currentPageElement()! })?.value;
    const content = mirvela.content("chat", mirvela.template("chat", { key: chatKey(chat), draft }, false))!;
    content.classList.remove("chatBackground");
    // Registered before the request goes out, so that `copiesOf` finds the copy for events that
    // come ahead of the answer.
    const copy = addCopy(chat);
    content.onscroll = () => scrolled(copy);
    bindInput(copy);
    ask({
      name: "chat",
      version: "v1",
      params: { type: chat.type, chatId: chat.id },
      done: ({ result }) => show(copy, toOpenedChat(required(result))),
      errors: {
        // Only a page opened with `join` joins, and only while its copy is the current one.
        // Otherwise the copy is offered a reload, and nobody joins a chat from a page in the
        // background.
        [NOT_IN_CHAT]() {
          if (parameters.join && copy === currentCopy()) joinToPublicChat(chat);
          else if (parameters.join) offerReload(copy.index);
        },
      },
      failed(failure) {
        // A failure without a response, such as a lost connection, has no code; `undefined`
        // differs from 26, so a reload is offered.
        if (isAlive(copy) && failure?.responseJSON?.error?.code !== NOT_IN_CHAT) offerReload(copy.index);
      },
    });
  },

  goBack({ windowSizeChanged }) {
    const copy = currentCopy();
    if (!copy) return;
    followDay(copy.list);
    if (windowSizeChanged) fitWindow(copy);
    // `show` sets `hasNews` when the answer comes while another page is on screen. Without news
    // the list stays where the user left it.
    if (copy.state.hasNews) chatScrollBottom(copy);
    copy.state.hasNews = false;
    chatJs.chatHasSeen(copy.state.chat.type, copy.state.chat.id);
  },
} satisfies PageScript<"chat">;

function show(copy: Copy, answer: OpenedChat): void {
  // The user may have left the page while the request was under way.
  if (!isAlive(copy)) return;
  const { state, content, list } = copy;
  const { chat, early = [] } = state;
  const { user, hasMoreMessages, messageMinId, messageMaxId } = answer;
  // A value already in `state` wins over the answer: if `activated_notifications` came during the
  // request, `true` stays even when the answer still says `false`.
  const { notifications = user.notifications } = state;
  // `chat` is spread last, so its own fields win over those of the answer.
  setChatsData([{ ...answer, ...chat }]);
  writeTitle(chat, chatTitle(chat));
  mirvela.setUserDateOffset(user.dateOffset);
  chatJs.sawMessage(messageMaxId);
  Object.assign(state, { admin: user.admin, notifications, hasMoreMessages, early: undefined });
  Object.assign(state, { firstMessageId: messageMinId, lastMessageId: messageMaxId, hasNews: copy !== currentCopy() });

  content.querySelector(".loadingContent")?.remove();
  content.classList.add("chatBackground");
  showItems(list, chat, answer.messages);
  // Comes after the answer's messages, so that those which arrived or were written later follow
  // them. `early` was taken out of `state` above, before it was cleared there.
  newMessages(copy, [...early, ...waitingMessages(chat)]);
  chatInputSize(copy, false);
  chatScrollBottom(copy);
  // On a tall screen the first page may leave nothing to scroll.
  loadMoreMessages(copy);
  if (isBeingRead(chat)) noteRead(chat, messageMaxId);
  if (copy === currentCopy()) setMembership(chat, true);
  if (!user.seen) chatJs.addNewChatToSee(chat.type, chat.id);
  chatJs.chatHasSeen(chat.type, chat.id);
}

function writeTitle(chat: ChatRef, title: Markup): void {
  // Writes the title on all copies of the chat, not only on the one that was answered. It goes in
  // as markup, so plain text has to be escaped by the caller.
  for (const { page } of copiesOf(chat)) page.querySelector(".headerTitle > div")!.innerHTML = title;
}

onChat("messages", ({ chat, messages }) => {
  // Echoes are taken out once, ahead of the loop, so that all copies get the same items.
  const items = withoutEchoes(chat, messages);
  for (const copy of copiesOf(chat)) newMessages(copy, items);
});

onChat("user_seen_chat", ({ chat, user }) => {
  // In public chats readers are not shown, and the user's own reading is no news to him.
  if (isMe(user) || isPublic(chat)) return;
  for (const copy of copiesOf(chat)) {
    drawItems(copy);
    if (addReader(copy.list, chat, user)) glideToEnd(copy);
  }
});

onChat("resumed", () => {
  const copy = currentCopy();
  // Only the current copy needs this now; the others get the same call in `goBack`.
  if (copy) followDay(copy.list);
});

onChat("activated_notifications", ({ chat }) => {
  for (const { state } of copiesOf(chat)) state.notifications = true;
});

// The name is plain text: without `escape`, one such as "a<b" would be read as the start of a tag.
onChat("edit_chat_title", ({ chat }) => writeTitle(chat, escape(chat.name)));

/** Going back must not lead into a chat that the user has left. */
function dropPagesBehind(chat: ChatRef): void {
  // A copy of the list, so that removing from `mirvela.history` does not disturb the loop. The
  // current page is added only to serve as the neighbour of the last page behind it; `slice` keeps
  // it from being dropped itself.
  const pages = [...mirvela.history, mirvela.currentPageData];
  for (const [place, record] of pages.slice(0, -1).entries()) {
    if (record.page !== "chat" || !isSameChat(chat, toChatRef(record.parameters || undefined))) continue;
    // Whoever is being picked for it would else join the chat behind it.
    if (pages[place + 1]!.page === "search_user") continue;
    // Without a page behind it, the way back from any other page would end the app.
    if (mirvela.history.length === 1 && !isSameChat(chat, chatOnScreen())) return;
    // Looked up anew, since earlier removals shift the positions: when pages 0 and 2 go, the
    // second one is at 1 by then.
    mirvela.history.splice(mirvela.history.indexOf(record), 1);
    removePage(record.index);
  }
}

onChat("removed_chat", ({ chat }) => {
  // Comes before going back, which could otherwise lead to another page of the same chat.
  dropPagesBehind(chat);
  if (!isSameChat(chat, chatOnScreen())) return;
  // Going back would close these in the chat's place, and without a page behind it the app.
  actions.closeDialog();
  mirvela.leftMenu(false);
  // Asked after the pages were dropped, as that may have emptied the history. In that case the
  // list of chats opens in place of this page.
  if (mirvela.history.length) mirvela.goBack();
  else mirvela.openInstead(action("mirvela.loadPage", "chats"));
});

const operations = { chatSendMessage };
// Lets action strings call `chatSendMessage` by its bare name, without an engine in front.
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
