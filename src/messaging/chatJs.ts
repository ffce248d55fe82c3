import type { ChatOpening } from "./openChat";

/** The chat engine. */
export interface ChatJs extends ChatOpening {}

export const chatJs = {} as ChatJs;
