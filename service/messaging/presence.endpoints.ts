/*
 * Tracks which chats are on the screen of each connection and tells followers of public chats how
 * many users are there. Opening, switching or closing chats all pass through setOpen(), which
 * stores the new list and sends fresh figures to the connections that follow a chat concerned.
 * Both lists are held weakly by connection, so they vanish with it.
 */
import type { Received } from "../../src/messaging/frames.ts";
import { type ChatRef, isPublic, isSameChat, toChatRef } from "../../src/messaging/records.ts";
import { type Connection, connections, onChatClose } from "../server/sockets.ts";
import { on, push } from "./chatSocket.ts";

/** By connection: the chats on its screen, and the public ones whose number of users it wants to be told. */
const open = new WeakMap<Connection, ChatRef[]>();
const followed = new WeakMap<Connection, ChatRef[]>();

const naming = (lists: typeof open, chat: ChatRef): Connection[] =>
  connections("chat").filter((connection) => lists.get(connection)?.some((other) => isSameChat(chat, other)));

function usersFrame(chat: ChatRef): Received {
  // The set counts a member with several open apps once, and connections without a user add
  // nothing.
  const users = new Set(naming(open, chat).flatMap((connection) => connection.user ?? []));
  return { type: "current_users_in_chat", chat, numberUsers: users.size, users: [...users].map((user) => user.ref) };
}

function setOpen(connection: Connection, chats: ChatRef[]): void {
  // The old chats are included so that those he leaves are announced as well. They must be read
  // before the new list replaces them, and the frames built after it, or the figures would be out
  // of date.
  const changed = [...(open.get(connection) ?? []), ...chats];
  open.set(connection, chats);
  for (const chat of changed) {
    for (const follower of naming(followed, chat)) push(follower, usersFrame(chat));
  }
}

on("current_open_chats", ({ chats }, { connection, own }) => {
  // Public chats may be open without joining; any other needs membership.
  const allowed = chats.map(toChatRef).filter((chat) => isPublic(chat) || own(chat));
  setOpen(connection, allowed);
});

on("onchange_users_in_chats", ({ chats }, { connection }) => {
  followed.set(connection, chats.map(toChatRef).filter(isPublic));
});

on("current_users_in_chat", ({ chat }, { own, reply }) => {
  if (isPublic(chat) || own(chat)) reply(usersFrame(toChatRef(chat)));
});

// An empty list takes the closed connection out of the figures and tells the followers.
onChatClose((connection) => setOpen(connection, []));
