import type { Received, SentFrames } from "../../src/messaging/frames.ts";
import { type ChatRef, toChatRef } from "../../src/messaging/records.ts";
import { type Connection, connections, onChatFrame } from "../server/sockets.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";
import type { Room } from "./room.ts";
import { type Rooms, roomsOf } from "./rooms.ts";

/** Who has sent a frame. */
export interface Sender {
  user: User;
  connection: Connection;
  state: State;
  rooms: Rooms;
  reply(frame: Received): void;
  /** That chat, if he is in it. */
  own(chat: ChatRef): Room | undefined;
}

export const push = (connection: Connection, frame: Received): void => connection.send({ section: "chat", ...frame });

/** Answers a frame of the app. A connection without a session is not heard. */
export function on<Type extends keyof SentFrames>(type: Type, handler: (frame: SentFrames[Type], sender: Sender) => void): void {
  onChatFrame(type, (frame, connection, state) => {
    const { user } = connection;
    if (!user) return;
    const rooms = roomsOf(state);
    const own = (chat: ChatRef) => {
      const room = rooms.find(toChatRef(chat));
      return room?.members.has(user) ? room : undefined;
    };
    handler(frame as unknown as SentFrames[Type], { user, connection, state, rooms, own, reply: (it) => push(connection, it) });
  });
}

/** Sends every open app of these members its own frame, or none. */
export function tell(users: User[], frameFor: (connection: Connection, user: User) => Received | false): void {
  for (const connection of connections("chat")) {
    const { user } = connection;
    const frame = user && users.includes(user) && frameFor(connection, user);
    if (frame) push(connection, frame);
  }
}
