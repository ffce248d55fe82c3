import type { ChatMessage } from "../records";

export const idOf = (item: ChatMessage): number => ("id" in item && item.id) || 0;

/**
 * Leaves out messages that are known already: an answer, a frame and a new connection may bring the same. A day or a sender's
 * line has no id and goes with what stands under it. The copy of what was just sent has none either, and is always new.
 */
export function withoutKnown(items: ChatMessage[], isKnown: (id: number) => boolean): ChatMessage[] {
  let leavesOut = false;
  const news = [...items].reverse().filter((item) => {
    const id = idOf(item);
    if (id || item.type === "message") leavesOut = id > 0 && isKnown(id);
    return !leavesOut;
  });
  return news.reverse();
}
