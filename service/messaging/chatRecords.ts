/*
 * Turns chat rooms and their lines into the records that the app shows, always from the viewpoint
 * of one member. toChat() gives the name and picture, which toListedChat() extends with the unread
 * count and last message, and toOpenedChat() with the newest page of lines. pageBefore() cuts such
 * a page and puts day and sender headings in it; it serves both the opening of a chat and
 * scrolling back. Ids must rise along the room's lines, since pages and read marks compare them.
 */
import { escape } from "../../src/app/templates/markup.ts";
import {
  type Chat,
  type ChatMessage,
  chatTypes,
  isPublic,
  type ListedChat,
  type OpenedChat,
} from "../../src/messaging/records.ts";
import { episodeLabel, titleOfEpisode } from "../catalogue/seasons.ts";
import { posterImage } from "../pictures/images.ts";
import { DAY, hourText, startOfDay } from "../server/clock.ts";
import type { State } from "../server/state.ts";
import type { User } from "../users/users.ts";
import type { Line, Room } from "./room.ts";

const PAGE = 50;

/** Name and picture, as one member sees them. */
function toChat(room: Room, user: User, { catalogue }: State): Chat {
  const { ref } = room;
  if (room.type === chatTypes.group)
    return { ...ref, name: room.name, images: room.users.slice(0, 4).map(({ avatar }) => avatar) };
  if (!isPublic(room)) {
    // The pair keeps both members even when one has left the room, so the chat still has a name
    // and picture.
    const other = [...room.pair].find((member) => member !== user)!;
    return { ...ref, name: other.name, image: other.avatar };
  }
  const episode = room.type === chatTypes.episode ? catalogue.episode(room.id) : undefined;
  const title = catalogue.title(episode ? titleOfEpisode(room.id) : room.id)!;
  const subname = episode ? episodeLabel(episode) : "";
  return { ...ref, name: title.name, subname, image: posterImage(title.id) };
}

export function toListedChat(room: Room, user: User, state: State): ListedChat {
  // Lines without a sender are system notices and do not serve as preview. If no member has
  // written yet, the id is 0 and the date empty.
  const last = room.lines.findLast((line) => line.by);
  return {
    ...toChat(room, user, state),
    messagesToSee: room.unread(user),
    lastMessage: { id: last?.id ?? 0, text: escape(last?.text), date: last ? state.clock.date(last.unix, true) : {} },
  };
}

export function toOpenedChat(room: Room, user: User, state: State): OpenedChat {
  // Infinity lies above every id, so this is the newest page.
  const page = pageBefore(room, Number.POSITIVE_INFINITY, user, state);
  const last = room.lines.at(-1);
  // Having seen a later line implies having seen the last one, hence the comparison by id. An
  // empty room has no last line and so no readers.
  const readers = [...room.members].filter(([member, { seenUpTo }]) => member !== user && last && seenUpTo >= last.id);
  // Readers are shown just under the viewer's own last message, and not in public chats.
  if (last?.by === user && readers.length && !isPublic(room)) {
    page.messages.push({ type: "see_message", users: readers.map(([{ id, name }]) => ({ id, name })) });
  }
  return {
    ...toChat(room, user, state),
    ...page,
    messageMaxId: last?.id ?? 0,
    user: {
      notifications: room.members.get(user)!.notifications,
      admin: room.admin === user,
      seen: room.unread(user) === 0,
      dateOffset: -new Date().getTimezoneOffset() * 60,
    },
  };
}

/** The lines before an id, with the days and the senders between them. */
export function pageBefore(room: Room, id: number, user: User, state: State) {
  // The page ends before the given id and holds at most 50 lines: with 120 older lines it runs
  // from index 70 to 119. If none is older, findLastIndex gives -1, end is 0 and the page is
  // empty.
  const end = room.lines.findLastIndex((line) => line.id < id) + 1;
  const start = Math.max(0, end - PAGE);
  const messages = room.lines.slice(start, end).flatMap((line, i) => {
    // Looks past the start of the page for its first line, so a page that begins in the middle of
    // a day or of one sender's messages gets no heading there.
    const before = room.lines[start + i - 1];
    const isNewDay = !before || startOfDay(before.unix) !== startOfDay(line.unix);
    const items: ChatMessage[] = isNewDay ? [{ type: "day", date: { text: dayText(line.unix, state) } }] : [];
    // Once isNewDay is false a line before is sure to exist, so before.by can be read.
    if (line.by && line.by !== user && room.type !== chatTypes.oneToOne && (isNewDay || before.by !== line.by)) {
      items.push({ type: "user_data", user: line.by.ref });
    }
    return [...items, toItem(line)];
  });
  return { messages, hasMoreMessages: start > 0, messageMinId: room.lines[start]?.id ?? 0 };
}

export function toItem({ id, unix, text, by }: Line): ChatMessage {
  if (!by) return { type: "system_message", id, message: text };
  return { type: "message", id, text: escape(text), by: by.ref, date: { unix, hour: hourText(unix) } };
}

function dayText(unix: number, { clock }: State): string {
  // Rounding keeps the index whole should two midnights not lie an exact number of DAY apart. 0
  // gives "Hoy" and 1 "Ayer"; any other number misses the array and falls back to the full date.
  const daysAgo = Math.round((startOfDay(clock.now()) - startOfDay(unix)) / DAY);
  return ["Hoy", "Ayer"][daysAgo] ?? clock.date(unix).longText!;
}
