/*
 * Draws the page of private messages, with a tab for the received threads and one for writing, and
 * sends new messages. Loading draws the page unless its form is already there, then asks for the
 * list, whose rows open the single threads. The chosen recipients exist only as chips in the
 * document: adding and removing change the chips, and sending reads the ids back from them. The
 * page must therefore be drawn before any chip is added.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { listOf, recordOf, toNumber } from "../../app/api/door";
import { loadList } from "../../app/api/pagedList";
import { isSending, sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { html, type Markup } from "../../app/templates/markup";
import type { PageScript } from "../../app/types";
import type { UserRef } from "../../community/records";
import { notePageUse } from "../../shell/entry/pageUse";
import { actions } from "../../ui/actions";
import { pictureStyle } from "../../ui/content/picture";
import { withdrawObjections } from "../../ui/overlays/snackbar";
import { objectTo, tell } from "../../ui/overlays/tell";
import { toUser } from "../live/door";
import "../messagingTabs.css";
import type { PrivateMessageRow } from "../records";
import { showRows } from "../showRows";
import { blockedText } from "./blockedText";
import { filledForm, keptRecipients, messageForm, newMessageForm } from "./messageForm";
import template from "./private_messages.page.hbs";

/**
 * Used both to read the form and to show notices about it.
 */
const KEY = "privateMessagesWrite";
const NOT_SENT = 18;
const BLOCKED = 45;

const toRow = recordOf<PrivateMessageRow>({ id: toNumber, numberMessages: toNumber, by: toUser });
const toBlockers = recordOf<{ usersBlockedMe: UserRef[] }>({ usersBlockedMe: listOf(toUser) });

/**
 * Looked up at each use, because `draw` replaces the markup and a kept element would go stale. It
 * gives null while no main page shows the form.
 */
const recipients = () => document.querySelector(".mainPage .privateMessagesSendTo");

/** The threads that the user has received, and the form for a new one. */
export default {
  template,

  load(parameters) {
    // Asking for the list again leaves what has been typed.
    if (!recipients()) draw((parameters && parameters.user) || undefined);
    privateMessagesApi();
  },

  // Only a change of the window's size calls for placing the tab again; otherwise the page is
  // still as it was left.
  goBack({ windowSizeChanged }) {
    if (windowSizeChanged) actions.tabPosition();
  },
} satisfies PageScript<"private_messages">;

/**
 * With a user the page opens on the writing tab with that user as a recipient; without one it
 * opens on the received messages.
 */
function draw(user?: UserRef): void {
  const write = Boolean(user);
  const tabs = [
    { tab: "received", name: "Mensajes recibidos", active: !write },
    { tab: "write", name: "Escribir mensaje", active: write },
  ];
  // The same name goes to the form and to `keptRecipients`, so the chips restored below belong to
  // this form.
  const name = newMessageForm(user?.id);
  const form = messageForm(name, "Enviar mensaje", action("privateMessagesSend"));
  mirvela.content("private_messages", mirvela.template("private_messages", { tabs, write, form }, false));
  // Chips are put into markup that is already in the page, so this follows `content`. A kept
  // recipient who is also `user` gets no second chip.
  if (user) privateMessagesAddUser(user);
  for (const recipient of keptRecipients(name)) privateMessagesAddUser(recipient);
  notePageUse("private_messages", "Mensajes privados", "email");
  actions.tabEvents();
  actions.tabPosition();
  actions.formEvents();
}

function privateMessagesApi(more = false): void {
  loadList(
    {
      name: "private_messages",
      version: "v1",
      // The notice of an empty list is for the first part alone. When a later part brings no rows,
      // nothing is said below the rows already shown.
      show({ result }, place) {
        const rows = listOf(toRow)(result);
        showRows(
          rows.length || place.more ? threadRows(rows) : html`<div class="emptyContent">No tiene ningún mensaje.</div>`,
          place,
        );
      },
    },
    more,
  );
}

function threadRows(threads: PrivateMessageRow[]): Markup {
  // A row for thread 7 opens the page "private_message--7" with `scrollEnd` set, so the thread is
  // shown near its end.
  const rows = threads.map((thread) => ({
    ...thread,
    picture: pictureStyle({ image: thread.by.avatar }),
    open: action("mirvela.loadPage", "private_message", `private_message--${thread.id}`, { id: thread.id, scrollEnd: true }),
  }));
  return mirvela.component("private_messages_list", { rows }, false);
}

const privateMessagesApiMore = (): void => privateMessagesApi(true);

/**
 * `Number` makes "7" and 7 find the same chip, and lets no other text into the selector.
 */
const chipOf = (id: number) => recipients()?.querySelector(`.privateMessagesUser--${Number(id)}`);

/** Without a user it lets one be picked, and is called again with him. */
function privateMessagesAddUser(user?: UserRef): void {
  // The search calls back by this text, so it must stay equal to the function's name in
  // `operations`.
  if (!user) actions.loadSearchUser({ userFriends: true, onclick: "privateMessagesAddUser" });
  else if (!chipOf(user.id)) {
    actions.setUsersData([{ ...user }]);
    const chip = mirvela.component("private_messages_user", { ...user, picture: pictureStyle({ image: user.avatar }) }, false);
    // The chip goes before the last child, which thus stays at the end. If the element has no
    // child, nothing is inserted.
    recipients()?.lastElementChild?.insertAdjacentHTML("beforebegin", chip);
    withdrawObjections(recipients());
  }
}

function privateMessagesRemoveUser(id: number): void {
  chipOf(id)?.remove();
  // A complaint about the recipients, such as the one about blocking, may no longer hold once one
  // of them is gone.
  withdrawObjections(recipients());
}

function privateMessagesSend(): void {
  if (isSending("private_message")) return;
  // The page has to be drawn by now, since a missing recipients element would throw here.
  const sendTo = [...recipients()!.querySelectorAll("[userId]")].map((chip) => Number(chip.getAttribute("userId")));
  if (!sendTo.length) {
    objectTo(KEY, html`Tiene que agregar un destinatario como mínimo.`, 6);
    return;
  }
  const { user } = (mirvela.currentPageData.parameters || {}) as { user?: UserRef };
  // `member` is the user the page was opened for, if still among the recipients. Opened for 7, the
  // recipients 7 and 9 give 7; with 9 alone, or without such a user, it is undefined.
  const form = filledForm(KEY, { sendTo, member: sendTo.find((id) => id === user?.id) });
  if (!form) return;
  sendForm({
    name: "private_message",
    version: "v1",
    params: { sendTo, ...form.params },
    done() {
      // Only the subject and the text are named here, and the chips are left in place.
      form.taken("subject", "message");
      tell(KEY, html`Se ha enviado el mensaje privado.`, 6, { bottom: true });
    },
    failed: form.failed,
    errors: {
      [NOT_SENT]() {},
      [BLOCKED]({ result }) {
        const blockers = toBlockers(result).usersBlockedMe.map(({ name }) => name);
        // Tied to the recipients, the notice is withdrawn when a chip is added or removed.
        // `objectsTo` gets undefined in place of the null of a failed lookup.
        tell(KEY, blockedText(blockers), 10, { bottom: true, objectsTo: recipients() ?? undefined });
      },
    },
  });
}

/**
 * The scope offers these under their own names, and actions refer to them by text, so renaming one
 * means changing those texts too.
 */
const operations = { privateMessagesApiMore, privateMessagesAddUser, privateMessagesRemoveUser, privateMessagesSend };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
