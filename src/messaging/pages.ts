/*
 * Registers the screens of messaging with the app: how the frame of each looks, worked out from
 * its parameters where it depends on them, and which script fills it. The scripts are imported
 * dynamically, so their code isn't loaded until a screen needs it. The Screens interface gives
 * each name the types of its parameters and page data, against which the scripts are checked.
 */
import "./headers.css";
import { action } from "../app/actions/action";
import { mirvela } from "../app/mirvela";
import { listFrame, searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { PageConfig } from "../app/types";
import type { UserRef } from "../community/records";
import { chatTitle } from "./live/chatTitle";
import { type ChatRef, chatTypes, isPublic, type Notification } from "./records";

/**
 * Merges into the interface of that module. The first type argument is what a page is opened with,
 * the second what pageData keeps for it while it exists.
 */
declare module "../app/pages/screens" {
  interface Screens {
    chats: Screen;
    chat: Screen<{ type: number; id: number; join?: boolean; reload?: boolean }>;
    chat_users: Screen<{ type: number; id: number; onlyConnected?: boolean }>;
    remove_chat_user: Screen<{ type: number; id: number }, { chat: ChatRef }>;
    /** With a `user` it opens on a new message to him. */
    private_messages: Screen<{ user?: UserRef } | false>;
    private_message: Screen<{ id: number; scrollEnd?: boolean }>;
    /** Its `unseen` rows have come while another page was on screen. */
    notifications: Screen<false, { unseen: Notification[] }>;
    /**
     * The notification is there only once the service has answered; until then the script takes
     * its absence as a reason to ask.
     */
    open_notification: Screen<{ id: string; link?: string; pageId?: string }, { notification: Notification }>;
  }
}

/**
 * Spread first in the pages below, so that what a page sets itself wins.
 */
const chatFrame: PageConfig = { header: "goBack", reloadable: false, reloadablePosition: "top" };

mirvela.pages("chats", {
  // The order matters: `reloadable` and `rightMenu` come after listFrame to override whatever it
  // sets.
  config: () => ({
    ...listFrame,
    title: html`Chats`,
    reloadable: false,
    rightMenu: false,
    headerButtons: { more: action("chatsMenu"), ...searchAndBell },
  }),
  script: () => import("./chats/chats"),
});

mirvela.pages("chat", {
  config: (chat) => ({
    ...chatFrame,
    title: chatTitle(chat),
    floatTabMargin: { bottom: 48 },
    headerButtons: { more: action("chatMenu"), ...searchAndBell },
  }),
  script: () => import("./chat/chat"),
});

/**
 * Public chats are told apart first, since their list shows who is connected and not who belongs.
 * What is neither public nor a group gets the general title.
 */
function usersTitle(chat: ChatRef) {
  if (isPublic(chat)) return html`Usuarios conectados en el chat`;
  return chat.type === chatTypes.group ? html`Usuarios en el grupo` : html`Usuarios en el chat`;
}

mirvela.pages("chat_users", {
  config: (chat) => ({ ...chatFrame, title: usersTitle(chat) }),
  script: () => import("./members/chatUsers"),
});

mirvela.pages("remove_chat_user", {
  config: () => ({ ...chatFrame, title: html`Expulsar usuario del grupo` }),
  script: () => import("./members/removeChatUser"),
});

mirvela.pages("private_messages", {
  config: () => ({ ...listFrame, title: html`Mensajes privados`, rightMenu: false }),
  script: () => import("./privateMessages/privateMessages"),
});

mirvela.pages("private_message", {
  config: () => ({ header: "goBack", reloadable: false, headerButtons: searchAndBell }),
  script: () => import("./privateMessages/privateMessage"),
});

mirvela.pages("notifications", {
  // The class `markAllNots` is how the script finds this button to switch it on and off with the
  // unread count. The action of the same name is one that the script adds to the scope, so both
  // names have to match there.
  config: () => ({
    title: html`Notificaciones`,
    header: "goBack",
    reloadable: true,
    headerButtons: {
      ...searchAndBell,
      mark_nots: {
        materialIcon: "visibility",
        class: "markAllNots",
        label: "Marcar todas las notificaciones",
        function: action("markAllNots"),
      },
    },
  }),
  script: () => import("./notifications/notifications"),
});

mirvela.pages("open_notification", {
  config: () => ({
    header: "normal",
    reloadable: false,
    headerButtons: searchAndBell,
    bottomNavigation: true,
    runAtTheEnd: true,
  }),
  script: () => import("./notifications/openNotification"),
});
