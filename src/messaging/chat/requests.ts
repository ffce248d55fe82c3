/** What the chat screens ask of the service over the socket, and what follows from the answers. */
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { escape } from "../../app/templates/markup";
import { forgetForm, keepForm } from "../../ui/overlays/keptForms";
import { tell } from "../../ui/overlays/tell";
import { chatJs } from "../chatJs";
import type { Received, Sent } from "../frames";
import { onChat, sendChat } from "../live/channel";
import { type ChatRef, chatTypes, isSameChat } from "../records";
import type { SocketFrame } from "../socket";
import { ws } from "../ws";
import { refusalText } from "./refusals";

/** The frames that may answer each request. */
const answerTypes = {
  send_message: ["id_message_sent", "messages_error"],
  see_previous_messages: ["previous_messages"],
  current_users_in_chat: ["current_users_in_chat"],
  create_user_chat: ["new_chat"],
  create_group_chat: ["new_chat"],
  join_to_public_chat: ["new_chat"],
  edit_group_chat: ["edit_chat_title"],
  add_user_to_group: ["add_user_to_group"],
  exit_from_the_chat: ["removed_chat"],
} as const;

type Question = Extract<Sent, { type: keyof typeof answerTypes }>;
type AnswerTo<Asked extends Question> = Extract<Received, { type: (typeof answerTypes)[Asked["type"]][number] }>;

/** Frames carry no number, but the service answers in the order in which it was asked. */
let unanswered: { question: Question; frame: SocketFrame; end(answer?: never): void }[] = [];

/** Ends with the answer, or without one when the connection is lost after the frame has gone out. */
export function request<Asked extends Question>(question: Asked, end: (answer?: AnswerTo<Asked>) => void): void {
  unanswered.push({ question, frame: sendChat(question), end });
}

const isQueued = ({ frame }: { frame: SocketFrame }): boolean => ws.chat.sendQueue.includes(frame);

/** The requests that wait for a connection. */
export const unsent = (): Question[] => unanswered.filter(isQueued).map(({ question }) => question);

/** Changes that others have made arrive in the same frames as the answers. */
function answers(frame: Received, question: Question): boolean {
  if (!answerTypes[question.type].some((type) => type === frame.type)) return false;
  if ("error" in frame && frame.error) return true;
  if (frame.type === "new_chat") return Boolean(frame.createdInThisConnection);
  if (frame.type === "removed_chat") return Boolean(frame.removedInThisConnection);
  if (frame.type === "edit_chat_title") return Boolean(frame.editedInThisConnection);
  return !("chat" in frame && "chat" in question) || isSameChat(question.chat, frame.chat);
}

for (const type of new Set(Object.values(answerTypes).flat())) {
  onChat(type, (fields) => {
    const frame = { ...fields, type } as Received;
    if ("error" in frame && frame.error) {
      tell("chatError", escape(refusalText(type, frame.error)), type === "messages_error" ? 6 : 8, { bottom: true });
    }
    const place = unanswered.findIndex(({ question }) => answers(frame, question));
    if (place >= 0) unanswered.splice(place, 1)[0]!.end(frame as never);
  });
}

onChat("lost", () => {
  const lost = unanswered.filter((open) => !isQueued(open));
  unanswered = unanswered.filter(isQueued);
  for (const { end } of lost) end();
});

mirvela.onLogout.chatRequests = () => {
  unanswered = [];
};

/**
 * The page's loading bar runs until the answer. A chat that was asked for opens, unless the user has gone elsewhere; `otherwise`
 * hears whether the service has done what it was asked for.
 */
function change(question: Question, otherwise?: (isDone: boolean) => void): void {
  const { index } = mirvela.currentPageData;
  mirvela.linearLoading(true, index);
  request(question, (answer) => {
    mirvela.linearLoading(false, index);
    const isDone = Boolean(answer && !("error" in answer && answer.error));
    const chat = isDone && answer?.type === "new_chat" && answer.chat;
    if (chat && mirvela.currentPageData.index === index) chatJs.openChat(chat.type, chat.id, false, true);
    else otherwise?.(isDone);
  });
}

const group = (id: number): ChatRef => ({ type: chatTypes.group, id });

export const newChatUser = (userId: number): void => change({ type: "create_user_chat", userId });
export const exitFromTheChat = (chat: ChatRef): void => change({ type: "exit_from_the_chat", chat });

/** A name that doesn't get through is kept for its dialog. */
function sendName(form: string, name: string, question: Question): void {
  forgetForm(form);
  change(question, (isDone) => {
    if (!isDone) keepForm(form, name);
  });
}

export const newGroupForm = "new group";
export const groupNameForm = (id: number): string => `name of group ${id}`;

export const newChatGroup = (name: string): void => sendName(newGroupForm, name, { type: "create_group_chat", name });

export function editNameChatGroup(id: number, name: string): void {
  sendName(groupNameForm(id), name, { type: "edit_group_chat", chat: { ...group(id), name } });
}

export function addToGroup(id: number, userId: number): void {
  change({ type: "add_user_to_group", chat: group(id), userId });
}

export function exitUserFromTheGroup(id: number, userId: number): void {
  sendChat({ type: "exit_user_from_the_group", chat: { ...group(id), userId } });
}

/** For the chat's own screen, which is filled anew when the user is in. */
export function joinToPublicChat(chat: ChatRef): void {
  const { index } = mirvela.currentPageData;
  change({ type: "join_to_public_chat", chat }, () => offerReload(index));
}
