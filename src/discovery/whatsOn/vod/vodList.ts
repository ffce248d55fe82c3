import { action } from "../../../app/actions/action";
import { mirvela } from "../../../app/mirvela";
import { offerReload } from "../../../app/pages/offerReload";
import { pageContent } from "../../../app/pages/onPage";
import type { PageIndex, PageScript } from "../../../app/types";
import { notePageUse } from "../../../shell/entry/pageUse";
import { fitTiles } from "../tiles";
import template from "./vod_list.page.hbs";

/** All video-on-demand sites, or those that tell what is about to leave them. */
export default {
  template,

  load(parameters, reload = false) {
    const { index } = mirvela.currentPageData;
    const show = () => vodListShow(index, parameters);
    if (!reload) notePageUse("vod_list", "Novedades Netflix, HBO, Filmin...", "ondemand_video");
    mirvela.linearLoading(false);
    show();
    // Without any sites it asks for itself: another page's request wouldn't tell this one.
    mirvela.getApiSources(["vod_sites"], show, reload || !mirvela.getSource("vod_sites"), () => offerReload(index));
  },

  // The user may have given his sites another order meanwhile.
  goBack: () => vodListShow(mirvela.currentPageData.index, mirvela.currentPageData.parameters),
} satisfies PageScript<"vod_list">;

function vodListShow(index: PageIndex, parameters: { aboutToExpire?: unknown } | false): void {
  const expiring = parameters && parameters.aboutToExpire ? { aboutToExpire: true } : undefined;
  const content = pageContent(index);
  const sites = mirvela
    .getSource("vod_sites")
    ?.filter(({ aboutToExpire }) => !expiring || aboutToExpire)
    .map(({ id, name, cover }) => ({ name, cover, open: action("mirvela.loadPage", "vod", `vod--${id}`, { id, ...expiring }) }));
  const drawn = JSON.stringify(sites);
  if (!content || !sites || content.dataset.sites === drawn) return;
  content.dataset.sites = drawn;
  content.innerHTML = mirvela.template("vod_list", { sites }, false);
  fitTiles(content.querySelector(".tiles")!, 130, 1);
}
