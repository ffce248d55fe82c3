/** Simple stand-ins, under their real names and with their real frames, for the screens that are still to be built. */
import "./plainPages.css";
import { mirvela } from "./app/mirvela";
import { html } from "./app/templates/markup";
import type { HeaderButtons, PageConfig } from "./app/types";
import template from "./plain.page.hbs";
import { fichasJs } from "./titles/fichasJs";

/**
 * Many configurations share this one object, and the copy that `config` returns is shallow, so
 * changing a button in place would change it for all of them.
 */
const both: HeaderButtons = { search: true, not: true };

/** Main screens whose own bar stands under a header that hides on scroll. */
const list: PageConfig = {
  header: "immersive",
  headerNotShadow: true,
  hideHeaderScroll: true,
  reloadable: true,
  reloadablePosition: "top",
  rightMenu: true,
  bottomNavigation: true,
  headerButtons: both,
};
/**
 * Only pages that spread this, or set the flag themselves, carry `allowAnonymous`.
 */
const open: PageConfig = { allowAnonymous: true };
/**
 * Spread after `list` it turns that one's `reloadable` off again; placed before, it would have no
 * effect.
 */
const still: PageConfig = { reloadable: false };
const detail: PageConfig = { header: "goBack", ...still };

/**
 * Within an entry the later key wins, so the shared pieces come first and the page's own values
 * last. The calendar, for example, takes `reloadable: true` from `list`, loses it to `still`, and
 * then sets `hideHeaderScroll` to false itself. Moving a spread to the end would undo such
 * exceptions. An entry without a `title` needs a text in `headings`, or its screen has no heading
 * to show.
 */
const pages: Record<string, PageConfig> = {
  home: {
    ...list,
    title: html`Inicio`,
    headerTransparent: true,
    headerImmersive: true,
    headerColor: "white",
    statusBar: "white",
    hideHeaderScroll: false,
    rightMenu: false,
    webViewUrl: true,
  },
  my_fichas: { ...list, title: html`Tus fichas`, contentSafeArea: false },
  recommendations: { ...list, title: html`Recomendaciones` },
  calendar: { ...list, ...open, ...still, title: html`Calendario`, hideHeaderScroll: false },
  coming_soon: { ...list, ...open, ...still, title: html`Próximos estrenos` },
  lists: { ...list, ...open, title: html`Listas` },
  tops: { ...open, ...still, title: html`Tops`, header: "normal", bottomNavigation: true, headerButtons: both },
  trailers: { ...list, ...open, title: html`Trailers` },
  tv_broadcasts: { ...list, ...open, title: html`Programación TV`, header: "normal", headerImmersive: true },
  activity: {
    title: html`Actividad`,
    header: "normal",
    reloadable: true,
    reloadablePosition: "top",
    bottomNavigation: true,
    headerButtons: both,
  },
  vod_list: {
    ...open,
    title: html`Novedades Netflix, HBO, Filmin...`,
    header: "normal",
    reloadable: true,
    bottomNavigation: true,
    headerButtons: both,
  },
  latest_reviews: { ...list, ...open, title: html`Últimas críticas` },
  chats: { ...list, ...still, title: html`Chats`, rightMenu: false },
  private_messages: { ...list, title: html`Mensajes privados`, rightMenu: false },

  register: {
    ...detail,
    ...open,
    titleFB: "Register",
    headerTransparent: true,
    headerImmersive: true,
    headerNotShadow: true,
    headerColor: "white",
    ads: false,
    statusBar: "white",
    navigationBar: "pureBlack",
    reloadablePosition: "top",
  },
  onboarding: { ...still, title: html`Onboarding`, header: false, ads: false, statusBar: "black", reloadablePosition: "top" },
  settings: { ...detail, title: html`Ajustes` },
  settings_friend_requests: { ...detail, title: html`Solicitudes de amistad` },
  notifications: { title: html`Notificaciones`, header: "goBack", reloadable: true, headerButtons: both },
  search: {
    ...open,
    ...still,
    title: html`Buscar`,
    header: "close",
    headerInput: true,
    headerNotShadow: true,
    reloadablePosition: "top",
    bottomNavigation: true,
  },
  user: {
    ...detail,
    ...open,
    headerImmersive: true,
    hideHeaderScroll: true,
    startHideHeaderIn: 123,
    reloadablePosition: "top",
    headerButtons: both,
  },
  ficha: {
    ...open,
    header: "goBack",
    headerNotShadow: true,
    headerTransparent: true,
    headerImmersive: true,
    headerColor: "white",
    hideHeaderScroll: true,
    startHideHeaderIn: 277,
    statusBar: "white",
    reloadable: true,
    reloadablePosition: "top",
    headerButtons: { search: true },
  },
  add_to_lists: { ...still, title: html`Añadir a la lista/s`, header: "close" },
  recommend_ficha: { ...still, title: html`Recomendar`, header: "close" },
  tabs_fichas: { ...list, ...open, title: html`Pestañas`, header: "goBack", headerImmersive: true, bottomNavigation: false },
  list: { ...list, ...open, header: "goBack", headerImmersive: true, bottomNavigation: false },
  vod: { ...list, ...open, header: "goBack", headerImmersive: true, bottomNavigation: false },
  comment: { ...open, title: html`Comentario`, header: "close", reloadable: true },
  only_activity: { title: html`Actividad`, header: "close", reloadable: true },
  private_message: { ...detail, headerButtons: both },
  chat: { ...detail, reloadablePosition: "top", floatTabMargin: { bottom: 48 }, headerButtons: both },
  badges: { title: html`Insignias`, header: "goBack", reloadable: true },
  user_stats: {
    ...detail,
    ...open,
    headerNotShadow: true,
    headerTransparent: true,
    headerImmersive: true,
    reloadablePosition: "top",
  },
  open_notification: { ...still, header: "normal", headerButtons: both, bottomNavigation: true, runAtTheEnd: true },
};

/** Headings of the pages whose header has no title of its own; a title's name takes the place of its kind. */
const headings: Record<string, string> = {
  register: "Registrarse",
  user: "Perfil",
  ficha: "Ficha",
  list: "Lista",
  vod: "Novedades",
  private_message: "Mensaje privado",
  chat: "Chat",
  user_stats: "Estadísticas",
  open_notification: "Notificación",
};

// This runs once, when the module is first imported.
for (const [name, config] of Object.entries(pages)) {
  if (mirvela.pagesCache[name]) continue;
  mirvela.pages(name, {
    template,
    // Each call gets a fresh object, so a caller that sets a top-level value changes neither the
    // table nor what the next call gets.
    config: () => ({ ...config }),
    // The default lets a page be loaded without parameters. `id` is then undefined, which `fill`
    // turns into 0.
    load: ({ id }: { id?: number } = {}) => fill(name, config, id),
  });
}

/** Only notifications whose id names their target open it; the others lead to the list. */
const opening = mirvela.pagesCache.open_notification!;
// Registers the page again around the script it had, whether that came from the loop or from
// before it. The loop must have run first, since it guarantees that there is such a script.
// `opening` keeps hold of the earlier one, so the new `load` calls that and not itself.
mirvela.pages("open_notification", {
  ...opening,
  load(parameters) {
    opening.load(parameters);
    const { id, pageId } = parameters;
    // The page itself has been filled by now, and a true answer moves on from it to the list of
    // notifications.
    if (mirvela.openNotificationNotId(id, pageId)) mirvela.loadPage("notifications");
  },
});

/**
 * Gives the names of the pages to link to. A page with the "immersive" header, such as the home
 * page, gets "explore", and so does one whose header is false; a chat, with "goBack", gets none.
 * Each name has to be registered by the time the screen is filled, because `fill` reads its title
 * without checking.
 */
function linksOf(name: string, { header }: PageConfig): string[] {
  // Has to be tested before the header, since the settings have "goBack" and would end up without
  // links.
  if (name === "settings") return ["settings_night_mode_theme", "settings_bottom_navigation", "settings_ads"];
  // The way on from these is back.
  return header === "goBack" || header === "close" ? [] : ["explore"];
}

/** Says that the screen is still to come, and leads to what there is. */
function fill(name: string, config: PageConfig, id = 0): void {
  // Only "ficha" looks for a title by id. If it is known, it becomes the heading; if not, or if it
  // is empty, the heading is "Ficha". The other pages take their text from `headings`, and those
  // not in it get undefined, as their header already has a title. `cover` is true for the pages
  // with a white header, such as "home".
  const values = {
    heading: (name === "ficha" && fichasJs.fichasData[id]?.title) || headings[name],
    cover: config.headerColor === "white",
    links: linksOf(name, config).map((page) => ({ page, title: mirvela.pagesCache[page]!.config({}).title })),
  };
  // Called with the page's real name, so the content goes where the built screen's would.
  mirvela.content(name, mirvela.template(name, values, false));
  // Nothing is requested here, so the loading is over as soon as the content stands. The index is
  // that of the page that is current at this moment.
  mirvela.linearLoading(false, mirvela.currentPageData.index);
}
