/** The block of a public chat stands on the screen of its title or episode, of which several may be open. */
import { type Action, action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { type ChatRef, chatKey, isPublic } from "../records";
import { onChat } from "./channel";

/** The chats that the user has entered or left, and when; an answer that was asked for earlier doesn't know of it. */
const memberships = new Map<string, { isIn: boolean; since: number }>();

/** Whether he is in the chat, if that has changed since this time. */
export function membershipSince(time: number, chat: ChatRef): boolean | undefined {
  const last = memberships.get(chatKey(chat));
  return last && last.since >= time ? last.isIn : undefined;
}

export const blocksOf = (chat: ChatRef) => document.querySelectorAll<HTMLElement>(`.fichaInfoContent--chat-${chatKey(chat)}`);

/** Who isn't in the chat yet is warned of spoilers. */
export function blockButton({ type, id }: ChatRef, isIn: boolean): { verb: string; join: Action } {
  return { verb: isIn ? "Abrir" : "Unirse", join: action("chatJs.joinPublicChatMessage", type, id, isIn) };
}

export function setMembership(chat: ChatRef, isIn: boolean): void {
  if (!isPublic(chat)) return;
  memberships.set(chatKey(chat), { isIn, since: performance.now() });
  const { verb, join } = blockButton(chat, isIn);
  for (const block of blocksOf(chat)) {
    block.dataset.onclick = join;
    block.querySelector("button")!.textContent = verb;
  }
}

onChat("new_chat", ({ chat, error }) => {
  if (chat && !error) setMembership(chat, true);
});

onChat("removed_chat", ({ chat }) => setMembership(chat, false));

mirvela.onLogout.memberships = () => memberships.clear();
