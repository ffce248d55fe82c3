/** Stands in for every screen that is still to be built: says so, and leads to what there is. */
import "./plainPage.css";
import { mirvela } from "./app/mirvela";
import type { BarePage, PageName } from "./app/pages/screens";
import type { AnyPage, PageConfig, PageScript } from "./app/types";
import template from "./plain.page.hbs";

/** Headings of the pages whose header has no title of its own. */
const headings: Partial<Record<PageName, string>> = {
  user: "Perfil",
  season: "Temporada",
  episode: "Capítulo",
  folder: "Carpeta",
  list: "Lista",
  vod: "Novedades",
  private_message: "Mensaje privado",
  chat: "Chat",
  open_notification: "Notificación",
};

export default {
  template,
  load(_parameters) {
    const { page: name, config, index } = mirvela.currentPageData;
    if (!name) return;
    const values = {
      heading: headings[name],
      cover: config.headerColor === "white",
      links: linksOf(config).map((page) => ({ page, title: mirvela.pagesCache[page]!.config(false).title })),
    };
    mirvela.content(name, mirvela.template(name, values, false));
    mirvela.linearLoading(false, index);
  },
} satisfies PageScript<AnyPage>;

function linksOf({ header }: PageConfig): BarePage[] {
  // The way on from these is back.
  return header === "goBack" || header === "close" ? [] : ["explore"];
}
