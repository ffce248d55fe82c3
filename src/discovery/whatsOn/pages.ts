import { mirvela } from "../../app/mirvela";
import { innerListFrame, listFrame, searchAndBell } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";

declare module "../../app/pages/screens" {
  interface Screens {
    tops: Screen;
    trailers: Screen;
    calendar: Screen;
    coming_soon: Screen;
    tv_broadcasts: Screen;
    vod_list: Screen;
    vod: Screen<{ id: number | string }>;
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
