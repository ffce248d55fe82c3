import { isPaused } from "./pause";

/** Milliseconds until the next try, where the device believes that it has a connection. */
const NEXT_TRY = 10_000;

/** How each call goes out again that has found no answer, the oldest first, and whether it waits for that. */
const lost = new Map<() => void, boolean>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Sends a call as soon as there may be an answer to it. */
export function sendLater(send: () => void): void {
  lost.set(send, true);
  timer ??= setTimeout(sendLost, NEXT_TRY);
}

export const forgetLost = (send: () => void): void => void lost.delete(send);

export const isSomethingLost = (): boolean => lost.size > 0;

export function sendLost(): void {
  clearTimeout(timer);
  timer = undefined;
  for (const [send, isWaiting] of navigator.onLine && !isPaused() ? lost : []) {
    if (!isWaiting) continue;
    lost.set(send, false);
    send();
  }
  if (lost.size) timer ??= setTimeout(sendLost, NEXT_TRY);
}
