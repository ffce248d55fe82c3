import type { ChatEvents } from "./live/chatEvents";
import type { ChatOpening } from "./live/openChat";
import type { Presence } from "./live/presence";
import type { Unread } from "./live/unread";

/** The chat engine: what listens from the start. The chat screens bring the rest with their scripts, and hear by `onChat`. */
export interface ChatJs extends ChatEvents, ChatOpening, Presence, Unread {}

export const chatJs = {} as ChatJs;
