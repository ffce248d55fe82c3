import { mirvela } from "../../app/mirvela";
import { attempt } from "../../app/reports/attempt";
import type { ReceivedFrames, Sent } from "../frames";
import { type ChatRef, toChatRef } from "../records";
import type { SocketFrame } from "../socket";
import { ws } from "../ws";

/** The frames of the service, and what else happens to chats. */
export interface Heard extends ReceivedFrames {
  /** The connection has gone: no answer to what has been sent on it will come. */
  lost: undefined;
  /** The user is back in the app, perhaps after hours. */
  resumed: undefined;
  /** The user has read the chat, here or on another device. */
  read: ChatRef;
}

const listeners = new Map<keyof Heard, ((value: never) => void)[]>();

/** Listens for the rest of the run. */
export function onChat<Type extends keyof Heard>(type: Type, listener: (value: Heard[Type]) => void): void {
  listeners.set(type, [...(listeners.get(type) ?? []), listener]);
}

export function tellChat<Type extends keyof Heard>(type: Type, value: Heard[Type]): void {
  for (const listener of listeners.get(type) ?? []) attempt(() => listener(value as never));
}

/** Answers the frame as it goes out, or waits in the socket's queue. Without an account there is nobody to send it. */
export function sendChat(fields: Sent): SocketFrame {
  const frame = { section: "chat", ...fields };
  if (mirvela.user) ws.chat.send(frame);
  return frame;
}

/** The chat whose screen is the current page. */
export function chatOnScreen(): ChatRef | undefined {
  const { page, parameters } = mirvela.currentPageData;
  return page === "chat" && parameters ? toChatRef(parameters) : undefined;
}

export const isMe = ({ id }: { id: number }): boolean => id === Number(mirvela.user?.id);
