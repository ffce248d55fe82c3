import { type Action, action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { innerListFrame, listFrame, searchAndBell } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";
import type { PageConfig } from "../../app/types";
import type { FilterChanges } from "../../filters/engine/filterRecord";
import { fichasJs } from "../../titles/fichasJs";

declare module "../../app/pages/screens" {
  interface Screens {
    tops: Screen;
    trailers: Screen;
    more_trailers: Screen<{ id: number | string; trailerId: number }>;
    calendar: Screen;
    coming_soon: Screen;
    tv_broadcasts: Screen;
    vod_list: Screen<{ aboutToExpire: boolean } | false>;
    vod: Screen<{ id: number | string; aboutToExpire?: boolean }>;
    top: Screen<(FilterChanges & { title?: string }) | false>;
    settings_vod: Screen;
    settings_channels: Screen;
  }
}

mirvela.pages("tops", {
  config: () => ({
    title: html`Tops`,
    header: "normal",
    reloadable: false,
    allowAnonymous: true,
    bottomNavigation: true,
    headerButtons: searchAndBell,
  }),
  script: () => import("../../plainPage"),
});

mirvela.pages("trailers", {
  config: () => ({ ...listFrame, title: html`Trailers`, allowAnonymous: true }),
  script: () => import("../../plainPage"),
});

mirvela.pages("more_trailers", {
  config: ({ id }) => ({
    title: html`Más trailers de: ${fichasJs.fichasData[Number(id)]?.title ?? ""}`,
    header: "close",
    reloadable: true,
    allowAnonymous: true,
  }),
  script: () => import("./trailers/moreTrailers"),
});

mirvela.pages("calendar", {
  config: () => ({ ...listFrame, title: html`Calendario`, allowAnonymous: true, reloadable: false, hideHeaderScroll: false }),
  script: () => import("../../plainPage"),
});

mirvela.pages("coming_soon", {
  config: () => ({ ...listFrame, title: html`Próximos estrenos`, allowAnonymous: true, reloadable: false }),
  script: () => import("../../plainPage"),
});

mirvela.pages("tv_broadcasts", {
  config: () => ({ ...listFrame, title: html`Programación TV`, allowAnonymous: true, header: "normal", headerImmersive: true }),
  script: () => import("../../plainPage"),
});

mirvela.pages("vod_list", {
  config: () => ({
    title: html`Novedades Netflix, HBO, Filmin...`,
    header: "normal",
    reloadable: true,
    allowAnonymous: true,
    bottomNavigation: true,
    headerButtons: searchAndBell,
  }),
  script: () => import("../../plainPage"),
});

mirvela.pages("vod", {
  config: () => ({ ...innerListFrame, allowAnonymous: true }),
  script: () => import("../../plainPage"),
});

mirvela.pages("top", {
  config: () => ({ ...innerListFrame, allowAnonymous: true }),
  script: () => import("../../plainPage"),
});

/** Going back saves. */
const choiceFrame = (save: Action): PageConfig => ({
  header: "goBack",
  goBackFunction: save,
  reloadable: false,
  headerButtons: { cancel: { buttonText: "Cancelar", width: 100, function: action("settingsChoiceCancel") } },
});

mirvela.pages("settings_vod", {
  config: () => ({ ...choiceFrame(action("settingsVodSave")), title: html`Mis sitios bajo demanda` }),
  script: async () => ({ default: (await import("./choices/choicePages")).sitesPage }),
});

mirvela.pages("settings_channels", {
  config: () => ({ ...choiceFrame(action("settingsChannelsSave")), title: html`Mis canales` }),
  script: async () => ({ default: (await import("./choices/choicePages")).channelsPage }),
});
