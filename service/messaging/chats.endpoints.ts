/*
 * Serves the chats a member is in, over requests and over the socket. Requests list the rooms,
 * open one or page through its users, while socket frames send messages, mark them as seen, fetch
 * older ones and switch notifications. A new connection first receives what it missed since the
 * last message it knows. Both ways check membership before touching a room: ownRoom() refuses the
 * request, and the sender's own() gives undefined.
 */
import { chatTypes, isPublic } from "../../src/messaging/records.ts";
import { type Call, found, get, refuse } from "../server/endpoint.ts";
import { onChatConnection } from "../server/sockets.ts";
import { pageBefore, toItem, toListedChat, toOpenedChat } from "./chatRecords.ts";
import { on, push, tell } from "./chatSocket.ts";
import type { Room } from "./room.ts";
import { roomsOf } from "./rooms.ts";

const NOT_IN_CHAT = 26;

/**
 * A member outside the room is refused with a code of its own, apart from the case of a chat that
 * cannot be found.
 */
function ownRoom(call: Call<"type" | "chatId">): Room {
  const room = found(roomsOf(call.state).find({ type: call.number("type"), id: call.number("chatId") }));
  if (!room.members.has(call.account)) throw refuse(NOT_IN_CHAT);
  return room;
}

get("chats", "v1.1", ({ account, state }) => {
  const chats = roomsOf(state)
    .of(account)
    .map((room) => toListedChat(room, account, state));
  return { result: { private: chats.filter((chat) => !isPublic(chat)), public: chats.filter(isPublic) } };
});

get("chat", "v1", (call) => ({ result: toOpenedChat(ownRoom(call), call.account, call.state) }));

get("chat_users", "v1", (call) => {
  const { items, pagination } = call.page(ownRoom(call).users, 20);
  return { result: items.map((user) => user.ref), pagination };
});

/** Brings what the app has missed: the chats that it was put into, and the messages. */
onChatConnection((connection, state) => {
  const { user } = connection;
  const known = Number(connection.query.get("lastMessageId"));
  // A lastMessageId that is missing, zero or not a number ends it here, so an app that knows no
  // message is sent nothing.
  if (!user || !known) return;
  // Reversing works in place, so this relies on of() handing out an array of its own.
  const rooms = roomsOf(state).of(user).reverse();
  for (const room of rooms.filter((room) => room.members.get(user)!.since > known)) {
    push(connection, { type: "new_chat", chat: toListedChat(room, user, state) });
  }
  const chats = rooms
    .map((room) => {
      const { since } = room.members.get(user)!;
      // Lines from before the member joined are not his to catch up on.
      const missed = room.after(known).filter((line) => line.unix >= since);
      return { chat: room.ref, messages: missed.map(toItem) };
    })
    .filter(({ messages }) => messages.length);
  if (chats.length) push(connection, { type: "last_messages", chats });
});

on("send_message", ({ chat }, { user, connection, state, rooms, own, reply }) => {
  const room = own(chat);
  const text = String(chat.text).trim();
  if (!room || !text) return reply({ type: "messages_error", error: room ? "empty_message" : "not_in_chat" });
  // False in group and public chats, which skips both checks below. In a chat of two, a block by
  // the other member stops the message; a block by the sender himself does not.
  const other = room.type === chatTypes.oneToOne && [...room.pair].find((member) => member !== user);
  if (other && state.relations.blocks.has(other, user)) return reply({ type: "messages_error", error: "blocked" });
  // The other member may have left, or the chat may be new to him. He is put back and told of the
  // chat before the line is written, so his app knows the chat by the time the message arrives.
  if (other && !room.members.has(other)) {
    room.join(other, state.clock.now());
    tell([other], () => ({ type: "new_chat", chat: toListedChat(room, other, state) }));
  }
  const line = rooms.write(room, text, user);
  reply({ type: "id_message_sent", messageId: line.id });
  // The connection that wrote has its answer in id_message_sent. The sender's other open apps
  // still get the line, as do the other members.
  tell(room.users, (to) => to !== connection && { type: "messages", chat: room.ref, messages: [toItem(line)] });
});

on("viewed_chats", ({ lastMessageId, data }, { user, own }) => {
  for (const room of data.map(own)) {
    // Passes over chats he is not in, and those where see() reports nothing to tell.
    if (!room?.see(user, lastMessageId)) continue;
    const seen = { chat: room.ref, user: { id: user.id, name: user.name } };
    // In a public chat the reading concerns just his own open apps, which can clear their
    // counters; elsewhere all members learn of it.
    tell(isPublic(room) ? [user] : room.users, () => ({ type: "user_seen_chat", ...seen }));
  }
});

on("see_previous_messages", ({ chat }, { user, state, own, reply }) => {
  const room = own(chat);
  if (!room) return;
  // What remains in place is hasMoreMessages and messageMinId, which the app needs in order to ask
  // for the page before this one.
  const { messages, ...place } = pageBefore(room, chat.firstMessageId, user, state);
  reply({ type: "previous_messages", chat: { ...room.ref, ...place }, messages });
});

for (const type of ["activate_notifications", "disable_notifications"] as const) {
  on(type, ({ chat }, { user, own }) => {
    const room = own(chat);
    if (!room) return;
    const isOn = type === "activate_notifications";
    room.members.get(user)!.notifications = isOn;
    // The frame goes to each of his open apps, not just the one that asked. Switching off sends
    // none.
    if (isOn) tell([user], () => ({ type: "activated_notifications", chat: room.ref }));
  });
}
