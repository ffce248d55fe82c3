/*
 * Gives chatJs its way to open a chat: openChat(2, 15) loads the page `chat--2-15`, so each chat
 * has its own.
 */
import { mirvela } from "../app/mirvela";
import { chatJs } from "./chatJs";

const members = {
  start(): void {},
  openChat(type: number | string, id: number | string, join = false, reload = false): void {
    mirvela.loadPage("chat", `chat--${type}-${id}`, { type, id, join, reload });
  },
};

export type ChatOpening = typeof members;
Object.assign(chatJs, members);
