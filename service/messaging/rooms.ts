import { type ChatRef, chatKey, chatTypes, isPublic, type PublicChatSummary } from "../../src/messaging/records.ts";
import { DAY } from "../server/clock.ts";
import { part } from "../server/part.ts";
import type { State } from "../server/state.ts";
import type { Viewer } from "../titles/fichas.ts";
import type { User } from "../users/users.ts";
import { type Line, Room } from "./room.ts";
import { fillPublicRoom, startRooms } from "./sampleChats.ts";

export class Rooms {
  private readonly byKey = new Map<string, Room>();
  private lastLineId = 0;

  constructor(private readonly state: State) {}

  /** The chat of a title or an episode exists as soon as somebody asks for it. */
  find(chat: ChatRef): Room | undefined {
    const known = this.byKey.get(chatKey(chat));
    if (known || !isPublic(chat)) return known;
    const { catalogue } = this.state;
    const subject = chat.type === chatTypes.title ? catalogue.title(chat.id) : catalogue.episode(chat.id);
    if (!subject || chat.type > chatTypes.episode) return undefined;
    const room = this.keep(new Room(chat.type, chat.id));
    fillPublicRoom(room, this.state);
    return room;
  }

  create(type: number, members: User[], name = "", since = this.state.clock.now()): Room {
    const id = [...this.byKey.values()].filter((room) => room.type === type).length + 1;
    const room = this.keep(new Room(type, id, name));
    for (const member of members) room.join(member, since);
    return room;
  }

  between(one: User, other: User): Room | undefined {
    return [...this.byKey.values()].find(
      (room) => room.type === chatTypes.oneToOne && room.pair.has(one) && room.pair.has(other),
    );
  }

  /** The one with the latest news first. */
  of(user: User): Room[] {
    const latest = (room: Room): number => room.lines.at(-1)?.id ?? room.members.get(user)!.since;
    return [...this.byKey.values()].filter((room) => room.members.has(user)).sort((one, other) => latest(other) - latest(one));
  }

  /** Ids grow through all chats and stay near the time, so that a past that is made up later has lower ones. */
  write(room: Room, text: string, by?: User): Line {
    const unix = this.state.clock.now();
    this.lastLineId = Math.max(this.lastLineId + 1, unix);
    return room.add({ id: this.lastLineId, unix, text, by });
  }

  private keep(room: Room): Room {
    this.byKey.set(chatKey(room), room);
    return room;
  }
}

export const roomsOf = part((state) => startRooms(new Rooms(state), state));

/** The `chat` of a title's answer (type 3) or an episode's (type 4). */
export function publicChat(type: 3 | 4, id: number, { state, user }: Viewer): PublicChatSummary {
  const room = roomsOf(state).find({ type, id });
  const said = room?.lines.filter((line) => line.by) ?? [];
  const weekAgo = state.clock.now() - 7 * DAY;
  return {
    userIsInChat: Boolean(user && room?.members.has(user)),
    messagesLastWeek: said.filter((line) => line.unix > weekAgo).length,
    totalMessages: said.length,
    messagesToSee: user && room ? room.unread(user) : 0,
  };
}
