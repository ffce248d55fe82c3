import { mirvela } from "../../app/mirvela";
import { listFrame, searchAndBell } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";

declare module "../../app/pages/screens" {
  interface Screens {
    user: Screen<{ id: number | string }>;
    badges: Screen<{ groupId?: number; value?: number } | false>;
    latest_reviews: Screen;
  }
}

mirvela.pages("user", {
  config: () => ({
    header: "goBack",
    reloadable: false,
    allowAnonymous: true,
    headerImmersive: true,
    hideHeaderScroll: true,
    startHideHeaderIn: 123,
    reloadablePosition: "top",
    headerButtons: searchAndBell,
  }),
  script: () => import("../../plainPage"),
});

mirvela.pages("badges", {
  config: () => ({ title: html`Insignias`, header: "goBack", reloadable: true }),
  script: () => import("../../plainPage"),
});

mirvela.pages("latest_reviews", {
  config: () => ({ ...listFrame, title: html`Últimas críticas`, allowAnonymous: true }),
  script: () => import("../../plainPage"),
});
