/** Simple stand-ins, under their real names and with their real frames, for the screens that are still to be built. */
import "./plainPages.css";
import { escape, html, type Markup } from "./app/markup";
import { mirvela } from "./app/mirvela";
import type { HeaderButtons, PageConfig } from "./app/types";
import template from "./plain.page.hbs";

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
const open: PageConfig = { allowAnonymous: true };
const still: PageConfig = { reloadable: false };
const detail: PageConfig = { header: "goBack", ...still };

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

/** Headings of the pages whose own title comes with what they show. */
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
const headingOf = (name: string): Markup => pages[name]!.title ?? escape(headings[name]);

for (const [name, config] of Object.entries(pages)) {
  if (mirvela.pagesCache[name]) continue;
  mirvela.pages(name, {
    template,
    config: () => ({ ...config }),
    load: () => fill(name, config),
  });
}

/** Only notifications whose id names their target open it; the others lead to the list. */
const opening = mirvela.pagesCache.open_notification!;
mirvela.pages("open_notification", {
  ...opening,
  load(parameters) {
    opening.load(parameters);
    const { id, pageId } = parameters;
    if (mirvela.openNotificationNotId(id, pageId)) mirvela.loadPage("notifications");
  },
});

function fill(name: string, config: PageConfig): void {
  const { index } = mirvela.currentPageData;
  const values = {
    heading: headingOf(name),
    underHeader: config.headerImmersive || config.header === "immersive",
    dark: config.headerColor === "white",
    others: Object.keys(pages)
      .filter((page) => page !== name)
      .map((page) => ({ page, heading: headingOf(page) })),
  };
  mirvela.content(name, mirvela.template(name, values, false));
  mirvela.linearLoading(false, index);
}
