import type { UserRef } from "../community/records";
import type { DateRecord } from "../titles/records";

/** The id of a public chat is that of its title or episode. */
export const chatTypes = { oneToOne: 1, group: 2, title: 3, episode: 4 } as const;

export interface ChatRef {
  type: number;
  id: number;
}

/** How a chat is written into keys and classes. */
export const chatKey = ({ type, id }: ChatRef): string => `${type}-${id}`;
export const isSameChat = (one: ChatRef, other?: ChatRef): boolean => one.type === other?.type && one.id === other.id;
export const isPublic = ({ type }: ChatRef): boolean => type > chatTypes.group;

/** Pushes name a chat by texts, and so may the service. */
export const toChatRef = (chat?: { type?: unknown; id?: unknown }): ChatRef => ({
  type: Number(chat?.type) || 0,
  id: Number(chat?.id) || 0,
});

export interface Chat extends ChatRef {
  name: string;
  /** Stands in grey before the name. */
  subname?: string;
  image?: string;
  /** Up to four members, for a group. */
  images?: string[];
}

export interface ListedChat extends Chat {
  messagesToSee: number;
  /** Its date has no `unix` while the chat has no message. */
  lastMessage: { id: number; text: string; date: Partial<DateRecord> };
}

export interface OpenedChat extends Chat {
  user: { notifications: boolean; admin: boolean; seen: boolean; dateOffset: number };
  hasMoreMessages: boolean;
  messageMinId: number;
  messageMaxId: number;
  messages: ChatMessage[];
}

/** Its text is markup. The copy of what was just sent has no id. */
export interface SaidMessage {
  type: "message";
  id?: number;
  text: string;
  by: UserRef;
  date: Pick<DateRecord, "unix" | "hour">;
}

export type ChatMessage =
  | SaidMessage
  | { type: "day"; date: Pick<DateRecord, "text"> }
  | { type: "system_message"; id?: number; message: string }
  | { type: "user_data"; user: UserRef }
  | { type: "see_message"; users: Pick<UserRef, "id" | "name">[] };

/** What the screen of a title or an episode is told of its public chat. */
export interface PublicChatSummary {
  userIsInChat: boolean;
  messagesLastWeek: number;
  totalMessages: number;
  messagesToSee: number;
}

/** A thread in the list of private messages. */
export interface PrivateMessageRow {
  id: number;
  title: string;
  numberMessages: number;
  by: UserRef;
  date: DateRecord;
}

export interface PrivateMessage {
  id: number;
  title: string;
  htmlText: string;
  by: UserRef;
  date: DateRecord;
  reply?: boolean;
}

export interface PrivateThread {
  messages: PrivateMessage[];
  messageTo: UserRef[];
}

interface Pictured {
  id: number;
  poster: string;
}

/** Its section says which of the records below it carries. */
export interface Notification {
  notificationId: number;
  section: number;
  /** In sections 1 and 5, types 13, 14, 23 and 6 lead to the comment's activity; in section 3, type 1 is a new request. */
  type?: number;
  /** Markup, like the text. */
  title: string;
  text: string;
  date: Pick<DateRecord, "nowDiff">;
  /** For the sections whose record has no picture: 7, 9, 10, 12 and 13. */
  image?: string;
  link?: string;
  user: { viewed: boolean };
  /** Sections 1 and 5. */
  comment?: { id: number; by?: UserRef; ficha?: Pictured; activity?: { id: number } };
  /** Section 2. */
  privateMessage?: { id: number; by: UserRef };
  /** Section 3. */
  friendRequest?: { by: UserRef };
  /** Section 4. */
  recommendation?: { by: UserRef; fichas?: Pictured[] };
  /** Section 6. */
  list?: { id: number; by: UserRef; addedFichas?: Pictured[] };
  /** Sections 8 and 11. */
  ficha?: Pictured;
  /** Section 11. */
  site?: { image: string };
  /** Section 12. */
  badge?: { groupId: number; value: number };
}
