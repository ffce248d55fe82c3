import { dayText } from "../dayRules";
import type { ChatMessage, SaidMessage } from "../records";

export const isSaid = (item?: ChatMessage): item is SaidMessage => item?.type === "message";

/** Of what arrives while a chat is open, days and readers are not shown: the app tells them itself. */
export const isShownLive = (item: ChatMessage): boolean => item.type !== "day" && item.type !== "see_message";

/** Puts a sender's line before each run of somebody else's messages that has none; `speaker` wrote what stands above them. */
export function withSenders(items: ChatMessage[], speaker: number | undefined, myId: number): ChatMessage[] {
  return items.flatMap((item): ChatMessage[] => {
    const before = speaker;
    speaker = isSaid(item) ? item.by.id : item.type === "user_data" ? item.user.id : undefined;
    return isSaid(item) && speaker !== before && speaker !== myId ? [{ type: "user_data", user: item.by }, item] : [item];
  });
}

/** Names the first two readers and counts the rest. */
export function usersJoin([first = "", second = ""]: string[], count: number): string {
  if (count < 2) return first;
  return count === 2 ? `${first} y ${second}` : `${first}, ${second} y ${count - 2} más`;
}

/**
 * Puts a line before the first message of each day that is later than the one that the chat has reached. A line with the
 * sender's name stays with his message.
 */
export function withDays(
  items: ChatMessage[],
  reached: number,
  today: number,
  dayOf: (item: SaidMessage) => number,
): ChatMessage[] {
  return items.flatMap((item, place): ChatMessage[] => {
    const said = item.type === "user_data" ? items[place + 1] : item;
    const day = isSaid(said) ? dayOf(said) : 0;
    if (day <= reached) return [item];
    reached = day;
    return [{ type: "day", date: { text: dayText(day, today) } }, item];
  });
}
