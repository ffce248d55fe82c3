/*
 * Creates chats and changes who is in them, all through socket frames. A handler checks the
 * sender's right, changes the room, and then tells the apps concerned: welcome() shows a chat to
 * members who come in, remove() takes it from one who goes, and notice() writes a system line for
 * those in the room. Frames carry a flag for the connection that caused them, so that the app can
 * tell its own action from one made elsewhere. The order matters, as an app should know a chat
 * before lines of it arrive.
 */
import { chatTypes, isPublic, toChatRef } from "../../src/messaging/records.ts";
import type { User } from "../users/users.ts";
import { toItem, toListedChat } from "./chatRecords.ts";
import { on, type Sender, tell } from "./chatSocket.ts";
import type { Room } from "./room.ts";

/** Why the sender may not bring that member into a chat. */
function obstacle(member: User | undefined, { user, state }: Sender): string | undefined {
  if (!member) return "user_not_exists";
  // The block is tested first, so it is reported as such and not as a missing friendship.
  if (state.relations.blocks.has(member, user)) return "blocked";
  return state.relations.areFriends(user, member) ? undefined : "only_friends";
}

function welcome(room: Room, members: User[], { connection, state }: Sender): void {
  // The chat is built anew for each member, because the name, picture and unread count depend on
  // who looks.
  tell(members, (to, member) => ({
    type: "new_chat",
    chat: toListedChat(room, member, state),
    createdInThisConnection: to === connection,
  }));
}

function notice(room: Room, text: string, { rooms }: Sender): void {
  // Written without a sender, which is what makes toItem() turn the line into a system message.
  const line = rooms.write(room, text);
  tell(room.users, () => ({ type: "messages", chat: room.ref, messages: [toItem(line)] }));
}

function remove(room: Room, member: User, { connection }: Sender): void {
  room.members.delete(member);
  // Addressed to the member by name, since he is no longer in the room's members at this point.
  tell([member], (to) => ({ type: "removed_chat", chat: room.ref, removedInThisConnection: to === connection }));
}

on("create_user_chat", ({ userId }, sender) => {
  const { user, state, rooms } = sender;
  const other = state.users.withId(Number(userId));
  const known = other && rooms.between(user, other);
  // The room of a pair outlives the departure of its members. It counts as existing just while the
  // sender is still in it; if he had left, he joins the same room again below.
  const error = obstacle(other, sender) ?? (known?.members.has(user) ? "chat_exists" : undefined);
  if (error) return sender.reply({ type: "new_chat", error });
  known?.join(user, state.clock.now());
  // In a room that already existed the other member is not told; if he has left, send_message
  // brings him back with the first message. A new room is shown to both.
  if (known) welcome(known, [user], sender);
  else welcome(rooms.create(chatTypes.oneToOne, [user, other!]), [user, other!], sender);
});

on("create_group_chat", ({ name }, sender) => {
  const room = sender.rooms.create(chatTypes.group, [sender.user], String(name).trim());
  // Written directly and not with notice(), as no app has the chat until welcome() sends it.
  sender.rooms.write(room, `${sender.user.name} ha creado el grupo`);
  welcome(room, room.users, sender);
});

on("join_to_public_chat", ({ chat }, sender) => {
  // The type is checked first, so a private chat gets the same answer as one that does not exist.
  const room = isPublic(chat) ? sender.rooms.find(toChatRef(chat)) : undefined;
  if (!room) return sender.reply({ type: "new_chat", error: "chat_not_exists" });
  // Someone who is already in keeps his membership as it is, and still receives the chat.
  if (!room.members.has(sender.user)) room.join(sender.user, sender.state.clock.now());
  welcome(room, [sender.user], sender);
});

on("edit_group_chat", ({ chat }, { user, connection, own }) => {
  const room = own(chat);
  // Also covers a chat he is not in: room is then undefined, and undefined never equals the
  // sender.
  if (room?.admin !== user) return;
  room.name = String(chat.name).trim();
  const renamed = { ...room.ref, name: room.name };
  tell(room.users, (to) => ({ type: "edit_chat_title", chat: renamed, editedInThisConnection: to === connection }));
});

on("add_user_to_group", ({ chat, userId }, sender) => {
  const room = sender.own(chat);
  const member = sender.state.users.withId(Number(userId));
  if (room?.admin !== sender.user) return sender.reply({ type: "add_user_to_group", error: "you_not_admin" });
  const error = member && room.members.has(member) ? "user_exists_in_group" : obstacle(member, sender);
  // The answer goes out in either case; an undefined error means success.
  sender.reply({ type: "add_user_to_group", error });
  if (error || !member) return;
  room.join(member, sender.state.clock.now());
  // The newcomer gets the chat first, then the notice that he has joined, along with the others.
  welcome(room, [member], sender);
  notice(room, `${member.name} se ha unido al grupo`, sender);
});

on("exit_from_the_chat", ({ chat }, sender) => {
  const room = sender.own(chat);
  // The app is told to drop the chat even though he was not in it, which brings a stale screen
  // back in line.
  if (!room) return sender.reply({ type: "removed_chat", chat, removedInThisConnection: true });
  remove(room, sender.user, sender);
  // Leaving a chat of two or a public one makes no line.
  if (room.type === chatTypes.group) notice(room, `${sender.user.name} ha salido del grupo`, sender);
});

on("exit_user_from_the_group", ({ chat }, sender) => {
  const room = sender.own(chat);
  const member = sender.state.users.withId(Number(chat.userId));
  // Requests that do not fit are dropped without an answer, unlike in add_user_to_group.
  if (room?.admin !== sender.user || !member || !room.members.has(member)) return;
  remove(room, member, sender);
  sender.reply({ type: "removed_user_from_the_group", chat: room.ref });
  notice(room, `${sender.user.name} ha expulsado a ${member.name} del grupo`, sender);
});
