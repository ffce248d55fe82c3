/*
 * Registers six account screens under their names, each with a function for its frame settings and
 * another that imports its code. The import is dynamic, so a screen's module, and whatever it adds
 * to the action scope, is loaded when `script` is called and not when this module is. The names
 * are also declared as types, which ties each registration to the `PageScript` of the module it
 * imports.
 */
import { mirvela } from "../app/mirvela";
import { html } from "../app/templates/markup";
import type { OnboardingPageData } from "./onboarding/data";

/**
 * This merges into the interface of the other module and leaves nothing at run time. A screen
 * needs both its entry here and its `mirvela.pages` call below, under the same name.
 */
declare module "../app/pages/screens" {
  interface Screens {
    register: Screen;
    onboarding: Screen<false, OnboardingPageData>;
    onboarding_search: Screen;
    settings: Screen;
    settings_avatar: Screen;
    /** The settings screen has just asked for them; every other way here leads to a list of its own. */
    settings_friend_requests: Screen<{ fromSettings: true } | false>;
  }
}

// Of the screens registered here, this is the one that sets `allowAnonymous`, since whoever
// registers has no account yet.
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
    floatTab: false,
  }),
  script: () => import("./signIn/register"),
});

mirvela.pages("onboarding", {
  config: () => ({
    title: html`Onboarding`,
    header: false,
    ads: false,
    statusBar: "black",
    reloadable: false,
    reloadablePosition: "top",
    floatTab: false,
  }),
  script: () => import("./onboarding/onboarding"),
});

mirvela.pages("onboarding_search", {
  config: () => ({ title: html`Buscar`, header: "close", headerInput: true, reloadable: false, ads: false, floatTab: false }),
  script: () => import("./onboarding/onboardingSearch"),
});

mirvela.pages("settings", {
  config: () => ({ title: html`Ajustes`, header: "goBack", reloadable: false }),
  script: () => import("./settings/settings"),
});

mirvela.pages("settings_avatar", {
  config: () => ({ title: html`Editar avatar`, header: "goBack", reloadable: false }),
  script: () => import("./settings/avatar"),
});

mirvela.pages("settings_friend_requests", {
  config: () => ({ title: html`Solicitudes de amistad`, header: "goBack", reloadable: false }),
  script: () => import("./settings/friendRequests"),
});
