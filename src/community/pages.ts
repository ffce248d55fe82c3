import { mirvela } from "../app/mirvela";
import { searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";

declare module "../app/pages/screens" {
  interface Screens {
    activity: Screen;
    comment: Screen<{ id: number | string; focusForm?: boolean }>;
    only_activity: Screen<{ id: number; commentId?: number }>;
  }
}

mirvela.pages("activity", {
  config: () => ({
    title: html`Actividad`,
    header: "normal",
    reloadable: true,
    reloadablePosition: "top",
    bottomNavigation: true,
    headerButtons: searchAndBell,
  }),
  script: () => import("../plainPage"),
});

mirvela.pages("comment", {
  config: () => ({ title: html`Comentario`, header: "close", reloadable: true, allowAnonymous: true }),
  script: () => import("../plainPage"),
});

mirvela.pages("only_activity", {
  config: () => ({ title: html`Actividad`, header: "close", reloadable: true }),
  script: () => import("../plainPage"),
});
