import { mirvela } from "../app/mirvela";
import { innerListFrame, listFrame } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { PageIndex } from "../app/types";

declare module "../app/pages/screens" {
  interface Screens {
    my_fichas: Screen;
    lists: Screen;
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
  config: () => ({ ...listFrame, title: html`Listas`, allowAnonymous: true }),
  script: () => import("../plainPage"),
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
