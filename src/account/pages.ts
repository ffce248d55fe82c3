import { mirvela } from "../app/mirvela";
import { html } from "../app/templates/markup";

declare module "../app/pages/screens" {
  interface Screens {
    register: Screen;
    onboarding: Screen;
    settings: Screen;
    settings_friend_requests: Screen;
  }
}

mirvela.pages("register", {
  config: () => ({
    titleFB: "Register",
    header: "goBack",
    reloadable: false,
    allowAnonymous: true,
    headerTransparent: true,
    headerImmersive: true,
    headerNotShadow: true,
    headerColor: "white",
    ads: false,
    statusBar: "white",
    navigationBar: "pureBlack",
    reloadablePosition: "top",
  }),
  script: () => import("../plainPage"),
});

mirvela.pages("onboarding", {
  config: () => ({
    title: html`Onboarding`,
    header: false,
    ads: false,
    statusBar: "black",
    reloadable: false,
    reloadablePosition: "top",
  }),
  script: () => import("../plainPage"),
});

mirvela.pages("settings", {
  config: () => ({ title: html`Ajustes`, header: "goBack", reloadable: false }),
  script: () => import("../plainPage"),
});

mirvela.pages("settings_friend_requests", {
  config: () => ({ title: html`Solicitudes de amistad`, header: "goBack", reloadable: false }),
  script: () => import("../plainPage"),
});
