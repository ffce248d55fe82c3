/*
 * Registers the pages for rankings, trailers, releases, television and on-demand sites. Each has a
 * `config` that builds its title and header, and a `script` that imports the page's code when it
 * is called, so that code stays out of the initial load. The configs spread a shared frame first
 * and then their own keys, and the later key wins. Buttons and filter menus refer to operations by
 * name, as `topApi` does to the one that `tops/top.ts` adds to the scope, so a name has to change
 * in both places.
 */
import { type Action, action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { innerListFrame, listFrame, searchAndBell } from "../../app/pages/frames";
import { html } from "../../app/templates/markup";
import type { HeaderButton, PageConfig } from "../../app/types";
import { applyWith } from "../../filters/lists/applyWith";
import { fichasJs } from "../../titles/fichasJs";
import type { IconName } from "../../ui/styles/icons";
import type { CalendarData } from "./calendar/calendar";
import type { ComingSoonData } from "./comingSoon/comingSoon";
import type { SiteTitles } from "./endpoints";
import type { FeedPage } from "./releases/records";
import type { Narrowing, TopPreset } from "./tops/topRules";
import type { TvData } from "./tv/tvBroadcasts";
import { cachedSite } from "./vod/cachedSite";

/**
 * The first type argument is what `config` receives below. Where it may be `false`, `config` has
 * to test it before it reads a property from it.
 */
declare module "../../app/pages/screens" {
  interface Screens {
    tops: Screen<Narrowing | false>;
    top: Screen<TopPreset | false>;
    trailers: Screen;
    more_trailers: Screen<{ id: number | string; trailerId: number }>;
    calendar: Screen<false, CalendarData>;
    coming_soon: Screen<false, ComingSoonData>;
    tv_broadcasts: Screen<false, TvData>;
    vod_list: Screen<{ aboutToExpire: boolean } | false>;
    vod: Screen<{ id: number | string; aboutToExpire?: boolean }, Pick<SiteTitles, "name" | "url" | "orderAboutToExpire">>;
    settings_vod: Screen;
    settings_channels: Screen;
  }
}

const mainList: PageConfig = { ...listFrame, allowAnonymous: true };
const innerList: PageConfig = { ...innerListFrame, allowAnonymous: true };
/**
 * For `tops` and `vod_list`, which set no `rightMenuOnclick` and so do not build on `listFrame`.
 */
const mainPage: PageConfig = { header: "normal", allowAnonymous: true, bottomNavigation: true, headerButtons: searchAndBell };

const button = (materialIcon: IconName, label: string, tap: Action, width = 48): HeaderButton => ({
  materialIcon,
  label,
  function: tap,
  width,
});

/**
 * The class is what `feedMenu` looks for to place its menu, so it has to match the selector there.
 * A `width` left out arrives in `button` as undefined, and the default of 48 applies.
 */
const feedButton = (page: FeedPage, width?: number): HeaderButton => ({
  ...button("rss_feed", "Suscribirse", action("feedMenu", page), width),
  class: "headerButtonFeed",
});

mirvela.pages("tops", {
  // Without a narrowing, `false` is spread, which adds nothing, and the page stays a main page.
  // With one, the last keys replace the title, turn the header into one that goes back and drop
  // the bottom navigation: a narrowing titled "Drama" gives "Tops: Drama".
  config: (narrowing) => ({
    ...mainPage,
    title: html`Tops`,
    reloadable: false,
    ...(narrowing && { title: html`Tops: ${narrowing.title}`, header: "goBack", bottomNavigation: false }),
  }),
  script: () => import("./tops/tops"),
});

mirvela.pages("top", {
  // Both no preset and a preset with an empty title fall back to "Top".
  config: (preset) => ({
    ...innerList,
    title: html`${(preset && preset.title) || "Top"}`,
    rightMenuOnclick: applyWith("topApi"),
  }),
  script: () => import("./tops/top"),
});

mirvela.pages("trailers", {
  config: () => ({ ...mainList, title: html`Trailers`, rightMenuOnclick: applyWith("getApiTrailers") }),
  script: () => import("./trailers/trailers"),
});

mirvela.pages("more_trailers", {
  // The title comes from the cache of titles, whose keys are numbers, while `id` may be a string.
  // If the title is not cached, the text ends after the colon.
  config: ({ id }) => ({
    title: html`Más trailers de: ${fichasJs.fichasData[Number(id)]?.title ?? ""}`,
    header: "close",
    reloadable: true,
    allowAnonymous: true,
  }),
  script: () => import("./trailers/moreTrailers"),
});

mirvela.pages("calendar", {
  // These `headerButtons` replace those of `mainList` as a whole, since a spread does not merge
  // nested objects. A button wanted here therefore has to be listed, search included.
  config: () => ({
    ...mainList,
    title: html`Calendario`,
    reloadable: false,
    hideHeaderScroll: false,
    rightMenuOnclick: applyWith("loadCalendar"),
    // Narrower than usual, to leave the title its room.
    headerButtons: {
      find: button("search", "Buscar", action("mirvela.loadPage", "search"), 40),
      feed: feedButton("calendar", 40),
      today: button("today", "Hoy", action("calendarToday"), 40),
      next: button("chevron_right", "Mes siguiente", action("calendarNext"), 40),
      previous: button("chevron_left", "Mes anterior", action("calendarPrev"), 40),
    },
  }),
  script: () => import("./calendar/calendar"),
});

mirvela.pages("coming_soon", {
  config: () => ({
    ...mainList,
    title: html`Próximos estrenos`,
    reloadable: false,
    rightMenuOnclick: applyWith("getApiComingSoon"),
    headerButtons: {
      search: true,
      feed: feedButton("coming_soon", 40),
      today: button("today", "Hoy", action("comingSoonToday"), 40),
    },
  }),
  script: () => import("./comingSoon/comingSoon"),
});

mirvela.pages("tv_broadcasts", {
  config: () => ({
    ...mainList,
    title: html`Programación TV`,
    header: "normal",
    headerImmersive: true,
    rightMenuOnclick: applyWith("getApiTvBroadcasts"),
  }),
  script: () => import("./tv/tvBroadcasts"),
});

mirvela.pages("vod_list", {
  // `parameters` may be `false`, so it is tested first; without it the page gets the title for new
  // content.
  config: (parameters) => ({
    ...mainPage,
    title:
      parameters && parameters.aboutToExpire
        ? html`Contenido a punto de expirar en Netflix, HBO, Filmin...`
        : html`Novedades Netflix, HBO, Filmin...`,
    reloadable: true,
  }),
  script: () => import("./vod/vodList"),
});

mirvela.pages("vod", {
  // Only a site that is already cached gives the header its name; otherwise the title is empty.
  // The share button is added to the usual ones and keeps the default width of 48.
  config: ({ id }) => ({
    ...innerList,
    title: html`${cachedSite(id)?.name ?? ""}`,
    rightMenuOnclick: applyWith("getApiVod"),
    headerButtons: { ...searchAndBell, share: button("share", "Compartir", action("vodShare")) },
  }),
  script: () => import("./vod/vod"),
});

/** Going back saves. */
const choiceFrame = (save: Action): PageConfig => ({
  header: "goBack",
  goBackFunction: save,
  reloadable: false,
  headerButtons: { cancel: { buttonText: "Cancelar", width: 100, function: action("settingsChoiceCancel") } },
});

// Unlike the pages above, the two settings pages set no `allowAnonymous`. Leaving by the back
// button runs the save action, and "Cancelar" runs another one.
mirvela.pages("settings_vod", {
  config: () => ({ ...choiceFrame(action("settingsVodSave")), title: html`Mis sitios bajo demanda` }),
  // Both settings pages live in one module as named exports, so the chosen one is wrapped as the
  // `default` that the other imports bring by themselves.
  script: async () => ({ default: (await import("./choices/choicePages")).sitesPage }),
});

mirvela.pages("settings_channels", {
  config: () => ({ ...choiceFrame(action("settingsChannelsSave")), title: html`Mis canales` }),
  script: async () => ({ default: (await import("./choices/choicePages")).channelsPage }),
});
