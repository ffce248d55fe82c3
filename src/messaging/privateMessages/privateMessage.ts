/*
 * Draws one thread of private messages with a form to answer it, and posts the answer. Loading
 * asks the service for the thread, passes the result through the two readers below and draws it
 * into an element taken before the request went out. The form's action carries the id of the
 * thread's first message to the sending function, which is reachable because it is put into the
 * scope at the end. A posted reply comes back as a message and is added to the copies of the
 * thread in the document, so the thread isn't asked for again.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { listOf, recordOf, required, toFlag, toNumber, toText } from "../../app/api/door";
import { isSending, sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { everywhere } from "../../app/pages/onPage";
import type { Markup } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import type { UserRef } from "../../community/records";
import { processMarkdown } from "../../community/text/markdown";
import { actions } from "../../ui/actions";
import { pictureStyle } from "../../ui/content/picture";
import { toUser } from "../live/door";
import type { PrivateMessage, PrivateThread } from "../records";
import { filledForm, messageForm } from "./messageForm";
import template from "./private_message.page.hbs";

const toMessage = recordOf<PrivateMessage>({ id: toNumber, title: toText, htmlText: toText, by: toUser, reply: toFlag });
const toThread = recordOf<PrivateThread>({ messages: listOf(toMessage), messageTo: listOf(toUser) });

/** A thread of private messages, and the form to answer it. */
export default {
  template,

  // `id` names the thread in the request, while `scrollEnd` is only handed on to `show`.
  load({ id, scrollEnd }) {
    // "Recargar" must not take away a reply that is being written.
    if (document.querySelector(".mainPage .privateMessageForm")) return;
    // The element is kept for the callback, so a late answer is drawn into the page that asked and
    // not into whichever one is current by then.
    const content = mirvela.content("private_message", mirvela.template("private_message", false))!;
    ask({
      name: "private_message",
      version: "v1",
      params: { privateMessageId: id },
      vars: { brings: [`private message ${id}`] },
      fillsPage: true,
      done: ({ result }) => show(content, toThread(result), scrollEnd),
    });
  },

  /** The thread may have come while another page covered this one. */
  goBack: () => actions.formEvents(),
} satisfies PageScript<"private_message">;

/**
 * The first message stands for the whole thread: its id goes into the form's name and the send
 * action, and its title into the heading. The list must therefore hold at least one message.
 */
function show(content: HTMLElement, { messages, messageTo }: PrivateThread, scrollEnd = false): void {
  const { id, title } = required(messages[0]);
  // An answer for a page that has left the document is dropped. The line that sets the heading
  // also relies on this, since it needs the content to have a parent.
  if (!content.isConnected) return;
  actions.setUsersData([...messageTo, ...messages.map(({ by }) => by)]);
  const send = action("privateMessageSend", id);
  // The cut keeps the subject short: a title of 300 characters gives 254, four for "Re: " and 250
  // of its own.
  const form = messageForm(`reply to private message ${id}`, "Enviar respuesta", send, `Re: ${title.slice(0, 250)}`);
  content.innerHTML = mirvela.template("private_message", { id, messages: messageList(messages, messageTo), form }, false);
  // The heading stands outside `content`, so redrawing that doesn't touch it. As `textContent` the
  // title is never parsed as markup.
  content.parentElement!.querySelector(".headerTitle > div")!.textContent = title;
  // The form was only just created by `innerHTML`, so this can't come earlier.
  actions.formEvents();
  // Stops 124 pixels short of the end: with 2000 of content and 600 visible, at 1276 instead of
  // 1400. The browser turns a negative result, from a short thread, into 0. It has to follow the
  // drawing, which sets the height.
  if (scrollEnd) content.scrollTop = content.scrollHeight - content.clientHeight - 124;
}

/** The opening message names the recipients. */
function messageList(list: PrivateMessage[], messageTo: UserRef[] = []): Markup {
  // A reply that was just sent is also at place 0, in a list of its own, so the place alone
  // wouldn't tell it from the opening message.
  const messages = list.map((message, place) => ({
    ...message,
    picture: pictureStyle({ image: message.by.avatar }),
    html: processMarkdown(message.htmlText),
    messageTo: place === 0 && !message.reply && messageTo,
  }));
  return mirvela.component("private_message_list", { messages }, false);
}

function privateMessageSend(privateMessageId: number): void {
  // A second press while a reply is on its way does nothing, so it isn't posted twice.
  if (isSending("reply_private_message")) return;
  const form = filledForm("privateMessagesReply");
  if (!form) return;
  // `changes` holds the same text that `load` gives as `brings`: for thread 7 both say "private
  // message 7". Change them together.
  sendForm({
    name: "reply_private_message",
    version: "v1",
    params: { privateMessageId, ...form.params },
    vars: { changes: [`private message ${privateMessageId}`] },
    done({ result }) {
      form.taken("message");
      const reply = toMessage(required(result));
      // The thread may have been opened again meanwhile, with or without the reply.
      for (const thread of everywhere(`.privateMessageThread--${privateMessageId}`)) {
        // A copy that was loaded after the reply reached the service already shows it, and gets no
        // second one.
        if (!thread.querySelector(`.privateMessage--${reply.id}`)) thread.insertAdjacentHTML("beforeend", messageList([reply]));
      }
    },
    failed: form.failed,
  });
}

const operations = { privateMessageSend };
addToScope(operations);
type Own = typeof operations;
/**
 * Merging the interface gives the scope the types of `operations`, so a function added to that
 * object needs no declaration of its own.
 */
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
