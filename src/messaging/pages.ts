import { mirvela } from "../app/mirvela";
import { listFrame, searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { UserRef } from "../community/records";

declare module "../app/pages/screens" {
  interface Screens {
    chats: Screen;
    chat: Screen<{ type: number; id: number; join?: boolean; reload?: boolean }>;
    chat_users: Screen<{ type: number; id: number; onlyConnected?: boolean }>;
    /** With a `user` it opens on a new message to him. */
    private_messages: Screen<{ user?: UserRef } | false>;
    private_message: Screen<{ id: number; scrollEnd?: boolean }>;
    notifications: Screen;
    open_notification: Screen<{ id: string; link?: string; pageId?: string }>;
  }
}

mirvela.pages("chats", {
  config: () => ({ ...listFrame, title: html`Chats`, reloadable: false, rightMenu: false }),
  script: () => import("../plainPage"),
});

mirvela.pages("chat", {
  config: () => ({
    header: "goBack",
    reloadable: false,
    reloadablePosition: "top",
    floatTabMargin: { bottom: 48 },
    headerButtons: searchAndBell,
  }),
  script: () => import("../plainPage"),
});

mirvela.pages("private_messages", {
  config: () => ({ ...listFrame, title: html`Mensajes privados`, rightMenu: false }),
  script: () => import("../plainPage"),
});

mirvela.pages("private_message", {
  config: () => ({ header: "goBack", reloadable: false, headerButtons: searchAndBell }),
  script: () => import("../plainPage"),
});

mirvela.pages("notifications", {
  config: () => ({ title: html`Notificaciones`, header: "goBack", reloadable: true, headerButtons: searchAndBell }),
  script: () => import("../plainPage"),
});

mirvela.pages("open_notification", {
  config: () => ({
    header: "normal",
    reloadable: false,
    headerButtons: searchAndBell,
    bottomNavigation: true,
    runAtTheEnd: true,
  }),
  script: () => import("./openNotification"),
});

mirvela.pages("chat_users", { config: () => ({ header: "goBack" }), script: () => import("../plainPage") });
