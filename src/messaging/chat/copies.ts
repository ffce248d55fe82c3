/** A chat may be open on several pages of the history. Each copy knows how far its own answers reach, in both directions. */
import { toFlag, toNumber } from "../../app/api/door";
import { animateScroll, stopScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { pageElement } from "../../app/pages/onPage";
import type { PageIndex } from "../../app/types";
import { withoutKnown } from "../live/known";
import { type ChatMessage, type ChatRef, isSameChat } from "../records";
import { isSaid, isShownLive } from "./itemRules";
import { request } from "./requests";
import { appendItems, prependItems } from "./transcript";

interface ChatState {
  chat: ChatRef;
  admin: boolean;
  /** Absent until the answer has come or the user has chosen. */
  notifications?: boolean;
  hasMoreMessages: boolean;
  loadingMoreMessages: boolean;
  firstMessageId: number;
  /** The newest of the chat's answer, which had all before it. */
  lastMessageId: number;
  /** What has arrived before the chat's answer; absent once that is shown. */
  early?: ChatMessage[];
  /** What has arrived and is not drawn yet, and the frame that will draw it. */
  undrawn: ChatMessage[];
  drawFrame?: number;
  /** Its end is in sight. */
  isAtEnd?: boolean;
  /** Items have come while another page covered it. */
  hasNews?: boolean;
}

export interface Copy {
  index: PageIndex;
  state: ChatState;
  page: HTMLElement;
  content: HTMLElement;
  list: HTMLElement;
}

const copies = new Map<PageIndex, Copy>();

/** Takes the current page, just drawn, as a copy for as long as its content stays. */
export function addCopy(chat: ChatRef): Copy {
  const state: ChatState = {
    chat,
    admin: false,
    hasMoreMessages: false,
    loadingMoreMessages: false,
    firstMessageId: 0,
    lastMessageId: 0,
    early: [],
    undrawn: [],
  };
  const { index } = mirvela.currentPageData;
  const page = pageElement(index)!;
  const copy = {
    index,
    state,
    page,
    content: page.querySelector<HTMLElement>(".content")!,
    list: page.querySelector<HTMLElement>(".chatItems")!,
  };
  copies.set(index, copy);
  mirvela.cleanUpWithPage(index, () => copies.delete(index));
  return copy;
}

export const copiesOf = (chat: ChatRef): Copy[] => [...copies.values()].filter(({ state }) => isSameChat(chat, state.chat));
export const currentCopy = (): Copy | undefined => copies.get(mirvela.currentPageData.index);

/** False once its page has gone, or was drawn anew. */
export const isAlive = (copy: Copy): boolean => copies.get(copy.index) === copy;

export function chatScrollBottom({ state, content }: Copy): void {
  stopScroll(content);
  state.isAtEnd = true;
  content.scrollTop = content.scrollHeight;
}

/** A burst of messages is drawn over several frames, so that the screen goes on answering. */
const ITEMS_PER_FRAME = 10;

export function drawItems({ state, list }: Copy, count = state.undrawn.length): void {
  const items = state.undrawn.splice(0, count);
  if (items.length) appendItems(list, state.chat, items);
}

/** Draws what has arrived and scrolls to it; a covered page scrolls when the user is back. */
export function glideToEnd(copy: Copy): void {
  const { state, content } = copy;
  state.drawFrame ??= requestAnimationFrame(() => {
    state.drawFrame = undefined;
    drawItems(copy, ITEMS_PER_FRAME);
    state.hasNews = copy !== currentCopy();
    if (state.undrawn.length) glideToEnd(copy);
    else if (!state.hasNews) animateScroll(content, { top: content.scrollHeight - content.clientHeight }, 300);
  });
}

export function newMessages(copy: Copy, arrived: ChatMessage[]): void {
  const { state } = copy;
  if (state.early) {
    state.early.push(...arrived);
    return;
  }
  const items = withoutKnown(arrived, (id) => id <= state.lastMessageId).filter(isShownLive);
  if (!items.length) return;
  state.undrawn.push(...items);
  if (copy !== currentCopy() || !items.some((item) => isSaid(item) && !item.id)) {
    glideToEnd(copy);
    return;
  }
  // What the user has just written is in sight at once.
  drawItems(copy);
  chatScrollBottom(copy);
}

export function scrolled(copy: Copy): void {
  const { scrollTop, clientHeight, scrollHeight } = copy.content;
  copy.state.isAtEnd = scrollTop + clientHeight > scrollHeight - 2;
  loadMoreMessages(copy);
}

/** Asks for older items when the view comes near the first one, and puts them above it without moving what is on screen. */
export function loadMoreMessages(copy: Copy): void {
  const { state, content, list } = copy;
  if (!state.hasMoreMessages || state.loadingMoreMessages || content.scrollTop >= 400) return;
  state.loadingMoreMessages = true;
  request({ type: "see_previous_messages", chat: { ...state.chat, firstMessageId: state.firstMessageId } }, (answer) => {
    state.loadingMoreMessages = false;
    if (!answer || !isAlive(copy)) return;
    state.hasMoreMessages = toFlag(answer.chat.hasMoreMessages);
    state.firstMessageId = toNumber(answer.chat.messageMinId);
    const offset = mirvela.fixScroll(content.scrollTop);
    const height = content.scrollHeight;
    stopScroll(content);
    prependItems(
      list,
      state.chat,
      answer.messages.filter(({ type }) => type !== "see_message"),
    );
    const moved = content.scrollHeight - height + offset;
    content.scrollTop = moved;
    mirvela.touchmoveToScrollUpdate(content, offset, moved);
  });
}
