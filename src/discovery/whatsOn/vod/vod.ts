/*
 * Shows the titles of one video-on-demand site in a filtered list. `load` draws the page from the
 * cached site, if there is one, and then asks for titles; `answered` puts the name, address and
 * expiry flag from the answer into the page's data, where `vodOrder` and `vodShare` read them. The
 * filter panel, the order sheet and the type tabs are all given `apply`, which leads back to
 * `getApiVod`.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { toFlag, toNumber } from "../../../app/api/door";
import { share } from "../../../app/media/share";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import type { PageScript } from "../../../app/types";
import { applyWith } from "../../../filters/lists/applyWith";
import { type FilteredPage, titleCatalogues } from "../../../filters/lists/filteredPage";
import { openOrderSheet, titleOrders } from "../../../filters/lists/orderSheet";
import { loadTitles, returnToTitles, type TitleList, type TitlesLoader, titlesLoader } from "../../../filters/lists/titleList";
import type { SiteTitles } from "../endpoints";
import { openTypedList } from "../typedList";
import { cachedSite } from "./cachedSite";
import "./vod.css";
import template from "./vod.page.hbs";

const apply = applyWith("getApiVod");
const filtered: FilteredPage = { panel: "vod_filters", ignored: ["fichaType", "order"], catalogues: titleCatalogues };

const orders = titleOrders(
  "az",
  "za",
  "more_popular",
  "less_popular",
  "best_rating_reliable",
  "bad_rating_reliable",
  "newer",
  "oldest",
  "last_update",
);

const titles: TitleList<SiteTitles> = {
  name: "vod",
  version: "v1",
  more: action("getApiVodMore"),
  answered({ name, url, orderAboutToExpire, stats }, { index }) {
    // When the page's data is gone, the values go into a throwaway object.
    Object.assign(pageData("vod", index) ?? {}, { name, url, orderAboutToExpire: toFlag(orderAboutToExpire) });
    const write = (selector: string, text: string) => onPage(index, selector)?.replaceChildren(text);
    write(".vodStats", `${toNumber(stats?.movies)} Películas · ${toNumber(stats?.series)} Series`);
    // A link may lead here before the sites are known.
    write(".vodHeader h2:empty", name ?? "");
  },
};

/** The titles of one video-on-demand site: its newest, or those that are about to leave it. */
export default {
  template,

  load(parameters, reload = false) {
    const { id, aboutToExpire } = parameters;
    if (!reload) {
      // Undefined when the sites aren't loaded yet: the heading then waits for `answered`, and no
      // shortcut is made.
      const site = cachedSite(id);
      const defaults = { siteId: id, order: aboutToExpire ? "about_to_expire" : "last_update" };
      openTypedList({ ...filtered, defaults }, apply, { values: { site } });
      // The same key as in the list of sites: id 12 gives "vod--12".
      const key = `vod--${id}`;
      const open = action("mirvela.loadPage", "vod", key, { id });
      if (site)
        mirvela.shortcutAction({ id: key, category: "vod", title: `${site.name} - Novedades`, icon: site.image, action: open });
    }
    // The service takes the flag under the name of a filter, and in its place.
    getApiVod(parameters as object, false, true);
  },

  goBack: (info) => returnToTitles(info, filtered),
} satisfies PageScript<"vod">;

function vodOrder(): void {
  // Expiry is offered only once an answer has flagged it for this site.
  const byExpiry = pageData("vod")?.orderAboutToExpire ? titleOrders("about_to_expire") : [];
  openOrderSheet("Orden de las fichas", [...orders, ...byExpiry], apply);
}

function vodShare(): void {
  // Both come from the answer, so a tap before it shares nothing.
  const { name, url } = pageData("vod") ?? {};
  const subject = `Consulta los estrenos de ${name} en Mirvela`;
  if (url) share({ message: `${subject} #mirvela ${url}`, subject }, url);
}

/**
 * Runs as the module loads, so `filtered` and `titles` have to stand above it.
 */
const getApiVod: TitlesLoader = titlesLoader(filtered, titles);
const getApiVodMore = (): void => loadTitles(titles, true);
const vodFichaFilter = (): void => mirvela.rightMenu(true, apply);

/**
 * `titles.more` and `apply` refer to two of these by name.
 */
const operations = { getApiVod, getApiVodMore, vodOrder, vodFichaFilter, vodShare };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
