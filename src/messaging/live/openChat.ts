/*
 * Opens the chat screen and keeps the names and pictures that are known before it loads. A public
 * chat is entered through `joinPublicChatMessage`, which may stop at a warning of spoilers; the
 * button there calls it again as confirmed, and only then does `openChat` run. The known chats are
 * forgotten at logout.
 */
import { action, thisElement } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, raw } from "../../app/templates/markup";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { askToConfirm } from "../../ui/overlays/confirm";
import { chatJs } from "../chatJs";
import { type Chat, chatTypes, toChatRef } from "../records";
import "./openChat.css";

const members = {
  /** Names and pictures by `chatKey`, so that a chat's header is there before its answer. */
  chatsData: new Map<string, Chat>(),

  openChat(type: number | string, id: number | string, join = false, reload = false): void {
    // Type and id are part of the page's own name, so type 2 with id 15 gives `chat--2-15` and
    // each chat has a page to itself.
    mirvela.loadPage("chat", `chat--${type}-${id}`, { ...toChatRef({ type, id }), join, reload });
  },

  /** Opens the public chat of a title or an episode; who is not in it yet is warned of spoilers first. */
  joinPublicChatMessage(type: number, id: number, isIn = false, confirmed = false): void {
    if (mirvela.requiresAccount(true)) return;
    // The warning is passed over by someone who has just confirmed it, is in the chat already, or
    // has a stored choice that isn't empty.
    if (!confirmed && !isIn && mirvela.empty(mirvela.getData("chatSpoilerMessage"))) {
      warnOfSpoilers(type, id);
      return;
    }
    // The checkbox is looked for only after the warning; on the direct way `choice` is false and
    // the stored setting stays untouched.
    const choice = confirmed && document.querySelector<HTMLInputElement>('.dialogs [name="disableChatSpoilerMessage"]');
    if (choice) mirvela.setData("chatSpoilerMessage", Number(choice.value));
    chatJs.openChat(type, id, true);
  },
};

export type ChatOpening = typeof members;
Object.assign(chatJs, members);

mirvela.onLogout.chatsData = () => chatJs.chatsData.clear();

function spoilerWarning(type: number, id: number): [subject: string, advice: string, height: number] {
  if (type === chatTypes.episode) return ["el capítulo", "haber visto", 276];
  // A title that `fichasData` doesn't hold gets the wording for films.
  return fichasJs.fichasData[id]?.isSerie ? ["la serie", "llevar al día", 252] : ["la película/documental", "haber visto", 300];
}

function warnOfSpoilers(type: number, id: number): void {
  const [subject, advice, height] = spoilerWarning(type, id);
  const label = "No volver a mostrar este mensaje";
  const box = mirvela.component("checkbox", { name: "disableChatSpoilerMessage", label }, false);
  // The subject is used twice, so an episode reads "spoilers sobre el capítulo" and then "haber
  // visto el capítulo".
  const text = html`En este chat pueden haber spoilers sobre ${subject}, es recomendable ${advice} ${subject} antes de entrar en el chat.
      <div class="chatSpoilerChoice" data-onclick="${action("actions.checkboxClickChildren", thisElement)}">${raw(box)} ${label}</div>`;
  // The last two arguments are `isIn` and `confirmed`: the user is still outside the chat, but has
  // been warned.
  const confirmed = action("chatJs.joinPublicChatMessage", type, id, false, true);
  askToConfirm({ header: "Posibles spoilers", text: raw(text), verb: "Unirse", confirmed, width: 340, height });
  // Comes after the dialog has been asked for, since the checkbox is part of its text.
  actions.checkboxEvents();
}
