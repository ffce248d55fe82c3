/*
 * Registers the screens for discovering titles and people, each with a `config` function for its
 * frame and a way to get its code. Home is imported at the top and spread into its entry, while
 * the others name a `script` that is imported dynamically, so that their code can stay out of the
 * first load. The declaration merged into `Screens` gives the types of what each screen is opened
 * with and of the data it keeps.
 */
import { action } from "../app/actions/action";
import { mirvela } from "../app/mirvela";
import { listFrame, searchAndBell } from "../app/pages/frames";
import { html } from "../app/templates/markup";
import type { Pagination } from "../app/types";
import type { FilterChanges } from "../filters/engine/filterRecord";
import { applyWith } from "../filters/lists/applyWith";
import { actions } from "../ui/actions";
import home from "./home/home";
import type { HomeData } from "./home/records";
import type { Person } from "./people/records";
import type { Recommendations } from "./recommendations/endpoints";
import type { SearchSection } from "./search/endpoints";
import { viewButton } from "./search/viewMode";

/**
 * The names here have to match those given to `mirvela.pages` below. The first type argument is
 * what a screen is opened with, where `false` stands for nothing; the second, if there is one, is
 * the page's own data.
 */
declare module "../app/pages/screens" {
  interface Screens {
    explore: Screen<FilterChanges | false>;
    home: Screen<false, HomeData>;
    search: Screen<false, { tab: SearchSection }>;
    recommendations: Screen<
      { userId?: number } | false,
      { inAffinity: boolean; paginations: Partial<Record<keyof Recommendations, Pagination>> }
    >;
    /**
     * It is opened with `id`, but its data holds a `fichaId`.
     */
    recommend_ficha: Screen<{ id: number }, { fichaId: number }>;
    person: Screen<{ id: number }, { person: Person }>;
    settings_home_order: Screen;
  }
}

mirvela.pages("explore", {
  config: () => ({
    ...listFrame,
    title: html`Explorar`,
    headerTransparent: false,
    rightMenuOnclick: applyWith("loadApiExplore"),
    allowAnonymous: true,
    webViewUrl: true,
  }),
  // The import stays inside a function, so the module is not requested while the screens are being
  // registered. A static import of it here would pull it into this script.
  script: () => import("./explore"),
});

// Every day begins with it, so it comes with the second script.
mirvela.pages("home", {
  ...home,
  // It stands after the spread of `home`, so this `config` wins over one of the same name in
  // there.
  config: () => ({
    ...listFrame,
    title: html`Inicio`,
    headerTransparent: true,
    headerImmersive: true,
    headerColor: "white",
    statusBar: "white",
    hideHeaderScroll: false,
    rightMenu: false,
    webViewUrl: true,
  }),
});

mirvela.pages("search", {
  // A function and not a plain object, so `viewButton()` is read when the frame is asked for and
  // not once at registration.
  config: () => ({
    title: html`Buscar`,
    header: "close",
    headerInput: true,
    headerNotShadow: true,
    reloadable: false,
    reloadablePosition: "top",
    allowAnonymous: true,
    bottomNavigation: true,
    headerButtons: {
      more: action("searchMenu"),
      view: { ...viewButton(), class: "searchFichasInListView", function: action("setSearchFichasInListView") },
      clean: { materialIcon: "remove_circle", label: "Borrar", class: "cleanSearch", function: action("cleanSearchText") },
    },
  }),
  script: () => import("./search/search"),
});

mirvela.pages("recommendations", {
  config: () => ({ ...listFrame, title: html`Recomendaciones`, rightMenuOnclick: applyWith("getApiRecommendations") }),
  script: () => import("./recommendations/recommendations"),
});

mirvela.pages("recommend_ficha", {
  config: () => ({
    title: html`Filtrar amigos`,
    header: "close",
    headerInput: true,
    actionSheetStandar: true,
    reloadable: false,
  }),
  script: () => import("./recommendations/recommendTitle"),
});

mirvela.pages("person", {
  // The name is there only if `personsData` already holds this person, for example from a list
  // that led here; otherwise the title is undefined.
  config: ({ id }) => ({
    titleFB: actions.personsData[id]?.name,
    header: "goBack",
    headerImmersive: true,
    hideHeaderScroll: true,
    startHideHeaderIn: 124,
    reloadable: true,
    reloadablePosition: "top",
    allowAnonymous: true,
    headerButtons: { more: action("personMenu"), ...searchAndBell },
  }),
  script: () => import("./people/person"),
});

mirvela.pages("settings_home_order", {
  config: () => ({ title: html`Orden de la página principal`, header: "goBack", reloadable: false }),
  script: () => import("./home/homeOrderSettings"),
});
