/*
 * Answers the calls that list, open, start and continue private threads. All of them work on the
 * one array that threadsOf keeps for the state: the readers search it, a new thread is pushed into
 * it and a reply into its thread's letters. Both writers let newLetter check the text, store the
 * letter and only then call deliver, so a refused call leaves nothing behind and notifies nobody.
 */
import { html } from "../../src/app/templates/markup.ts";
import type { PrivateMessage } from "../../src/messaging/records.ts";
import { renderMarkdown } from "../community/markdown.ts";
import { type Call, found, get, refuse, set } from "../server/endpoint.ts";
import type { User } from "../users/users.ts";
import { notify } from "./notifications.ts";
import { type Letter, type Thread, threadsOf } from "./threads.ts";

const INCOMPLETE = 18;
const BLOCKED = 45;

/**
 * The author of the first letter is not in the thread's own list of recipients, so he is added
 * here; the set keeps somebody who wrote to himself from counting twice. Needs at least one letter
 * in the thread.
 */
const everybodyIn = ({ to, letters }: Thread): User[] => [...new Set([letters[0]!.by, ...to])];

function ownThread(call: Call<"privateMessageId">): Thread {
  // Number and membership are tested together, so a thread between other people ends like one that
  // does not exist.
  const isMeant = (thread: Thread) => thread.id === call.number("privateMessageId") && everybodyIn(thread).includes(call.account);
  return found(threadsOf(call.state).find(isMeant));
}

const toMessage = ({ id, subject, text, by, unix }: Letter, { state }: Call): PrivateMessage => ({
  id,
  title: subject,
  htmlText: renderMarkdown(text, state),
  by: by.ref,
  date: state.clock.date(unix, true),
});

function newLetter(call: Call<"subject" | "message">): Letter {
  const [subject, text] = [call.text("subject").trim(), call.text("message").trim()];
  if (!subject || !text) throw refuse(INCOMPLETE);
  // Counts the letters of all threads, so ids stay unique only as long as no letter is ever
  // removed: after five letters the next is 6.
  const id = threadsOf(call.state).flatMap(({ letters }) => letters).length + 1;
  return { id, subject, text, by: call.account, unix: call.state.clock.now() };
}

function deliver(thread: Thread, { by, subject }: Letter, { state }: Call): void {
  for (const member of everybodyIn(thread)) {
    // A member who has blocked the writer still has the letter in the thread, but hears nothing of
    // it.
    if (member === by || state.relations.blocks.has(member, by)) continue;
    const texts = { title: html`${by.name}`, text: html`Te ha escrito: ${subject}` };
    notify(state, member, { section: 2, ...texts, privateMessage: { id: thread.id, by: by.ref } });
  }
}

/** The threads in which somebody else has written to the user, each with the last of those letters. */
get("private_messages", "v1", (call) => {
  const received = threadsOf(call.state)
    .flatMap((thread) => {
      // False for an outsider and undefined where nobody else has written; both drop the thread,
      // so one that the user started shows up only once it is answered.
      const last = everybodyIn(thread).includes(call.account) && thread.letters.findLast(({ by }) => by !== call.account);
      return last ? [{ thread, last }] : [];
    })
    .sort((one, other) => other.last.unix - one.last.unix);
  const { items, pagination } = call.page(received, 20);
  const result = items.map(({ thread: { id, letters }, last }) => ({
    id,
    title: letters[0]!.subject,
    numberMessages: letters.length,
    by: last.by.ref,
    date: call.state.clock.date(last.unix, true),
  }));
  return { result, pagination };
});

get("private_message", "v1", (call) => {
  const { letters, to } = ownThread(call);
  return { result: { messages: letters.map((letter) => toMessage(letter, call)), messageTo: to.map(({ ref }) => ref) } };
});

set("private_message", "v1", (call) => {
  const { state, account } = call;
  // Unknown ids vanish here, so a list of nothing else is refused like an empty one.
  const to = call.numbers("sendTo").flatMap((id) => state.users.withId(id) ?? []);
  if (!to.length) throw refuse(INCOMPLETE);
  // A single recipient who blocks the sender stops the letter for all of them.
  const usersBlockedMe = to.filter((member) => state.relations.blocks.has(member, account)).map(({ ref }) => ref);
  if (usersBlockedMe.length) throw refuse(BLOCKED, { usersBlockedMe });
  const letter = newLetter(call);
  const thread = { id: letter.id, to, letters: [letter] };
  threadsOf(state).push(thread);
  deliver(thread, letter, call);
  return { result: true };
});

set("reply_private_message", "v1", (call) => {
  const thread = ownThread(call);
  const letter = newLetter(call);
  thread.letters.push(letter);
  deliver(thread, letter, call);
  return { result: toMessage(letter, call) };
});
