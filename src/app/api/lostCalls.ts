import { mirvela } from "../mirvela";

/** Milliseconds until the next try, where the device believes that it has a connection. */
const NEXT_TRY = 10_000;

/** How each call goes out again that has found no network, the oldest first. */
const lost = new Set<() => void>();
let timer: ReturnType<typeof setTimeout> | undefined;

/** Sends a call again as soon as there may be a network. */
export function sendLater(send: () => void): void {
  lost.add(send);
  timer ??= setTimeout(sendLost, NEXT_TRY);
}

export const forgetLost = (send: () => void): void => void lost.delete(send);

export const isSomethingLost = (): boolean => lost.size > 0;

export function sendLost(): void {
  clearTimeout(timer);
  timer = undefined;
  const isPaused = mirvela.time() <= mirvela.apiExceed;
  const due = navigator.onLine && !isPaused ? [...lost] : [];
  for (const send of due) {
    lost.delete(send);
    send();
  }
  if (lost.size) timer ??= setTimeout(sendLost, NEXT_TRY);
}
