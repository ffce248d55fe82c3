import { action } from "../app/actions/action";
import { mirvela } from "../app/mirvela";
import { innerListFrame, listFrame, searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { PageIndex } from "../app/types";
import type { UserRef } from "../community/records";
import type { Mark } from "../titles/records";
import type { CollectionTab } from "./records";

/** One section of the page with that index. */
export type Expansion = { section: CollectionTab; mark: Mark; index: PageIndex };

declare module "../app/pages/screens" {
  interface Screens {
    my_fichas: Screen;
    my_fichas_expand: Screen<Expansion & { source: "myFichas" | "home" }>;
    user_my_fichas: Screen<{ user: UserRef }>;
    user_my_fichas_expand: Screen<Expansion & { user: UserRef }>;
    settings_my_fichas_order: Screen;
    /** The panel's groups are kept as the ids of their lists. */
    lists: Screen<false, { myLists: number[][]; myListsFailed: boolean }>;
    list: Screen<{ id: number | string; created?: boolean }>;
    add_to_lists: Screen<{ id: number } | { fichasId: number[] }>;
    folder: Screen<{ id: number; filtered: PageIndex | false }>;
    tabs_fichas: Screen;
  }
}

mirvela.pages("my_fichas", {
  config: () => ({ ...listFrame, title: html`Tus fichas`, contentSafeArea: false }),
  script: () => import("../plainPage"),
});

mirvela.pages("lists", {
  config: () => ({
    ...listFrame,
    title: html`Listas`,
    allowAnonymous: true,
    headerButtons: { more: action("listsMenu"), ...searchAndBell },
  }),
  script: () => import("./lists/lists"),
});

mirvela.pages("list", {
  config: () => ({ ...innerListFrame, allowAnonymous: true }),
  script: () => import("../plainPage"),
});

mirvela.pages("add_to_lists", {
  config: () => ({ title: html`Añadir a la lista/s`, header: "close", reloadable: false }),
  script: () => import("../plainPage"),
});

mirvela.pages("folder", {
  config: () => ({ header: "goBack", reloadable: false }),
  script: () => import("../plainPage"),
});

mirvela.pages("tabs_fichas", {
  config: () => ({ ...innerListFrame, title: html`Pestañas`, allowAnonymous: true }),
  script: () => import("../plainPage"),
});

mirvela.pages("my_fichas_expand", {
  config: () => ({ title: html`Fichas`, header: "goBack" }),
  script: () => import("../plainPage"),
});

mirvela.pages("user_my_fichas", {
  config: () => ({ title: html`Fichas`, header: "goBack" }),
  script: () => import("../plainPage"),
});

mirvela.pages("user_my_fichas_expand", {
  config: () => ({ title: html`Fichas`, header: "goBack" }),
  script: () => import("../plainPage"),
});

mirvela.pages("settings_my_fichas_order", {
  config: () => ({ title: html`Fichas`, header: "goBack" }),
  script: () => import("../plainPage"),
});
