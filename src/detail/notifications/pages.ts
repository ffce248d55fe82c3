/*
 * Registers the two screens for a title's notifications, the list and the one for adding to it.
 * The declarations fix what each is opened with and what data it keeps. Both build their header
 * from the same frame, and each script is imported only when its function is called.
 */
import { action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import type { PageConfig } from "../../app/types";
import { fichasJs } from "../../titles/fichasJs";
import type { NotificationKind, NotificationValues } from "./records";

declare module "../../app/pages/screens" {
  interface Screens {
    ficha_notifications_config: Screen<{ id: number }, { fichaId: number }>;
    /**
     * The section may be missing or `false` on opening, as from the list's add button, but the
     * screen's own data needs a definite kind.
     */
    ficha_notifications_config_add: Screen<
      { id: number; section?: NotificationKind | false },
      { fichaId: number; section: NotificationKind; config: NotificationValues }
    >;
  }
}

/**
 * The title is looked up in what `fichasJs` holds; for an id that isn't there, `escape` gets
 * undefined.
 */
const frame = (titleId: number): PageConfig => ({
  title: escape(fichasJs.fichasData[titleId]?.title),
  header: "close",
  reloadable: false,
});

mirvela.pages("ficha_notifications_config", {
  config: ({ id }) => ({
    ...frame(id),
    headerButtons: {
      add: {
        materialIcon: "add",
        label: "Añadir una notificación",
        function: action("mirvela.loadPage", "ficha_notifications_config_add", false, { id, section: false }),
      },
    },
  }),
  script: () => import("./notificationList"),
});

mirvela.pages("ficha_notifications_config_add", {
  config: ({ id }) => ({ ...frame(id), removePrevHistoryKey: "ficha_notifications_config_add" }),
  script: () => import("./addNotification"),
});
