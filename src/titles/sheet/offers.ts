import { type Action, action, steps } from "../../app/actions/action";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { escape } from "../../app/templates/markup";
import { actions } from "../../ui/actions";
import type { ActionSheetOptions, ActionSheetRow } from "../../ui/overlays/actionSheet";
import { shownPosterSize } from "../cards/posters";
import { fichasJs } from "../fichasJs";
import type { Availability } from "../records";
import { offerShortNames } from "./offerKinds";

/** Sites that have no page to open. */
const withoutPage = [145, 146];

const members = {
  availableType: offerShortNames,

  /** Where to watch a title or, in lists of episodes, the episode; `markOnOpen` marks that episode as seen on the way. */
  availablePopup(titleId: number, episodeId: number | false = false, markOnOpen = false): void {
    actions.actionSheet({ ...titleHeader(titleId), sheets: offerRows(titleId, episodeId, markOnOpen) });
  },

  /** Asks for the site's page of a title or an episode and leaves the app for it. */
  goToVod(siteId: number, titleId: number, episodeId = 0): void {
    ask({
      name: "vod_url",
      version: "v1",
      params: { siteId, fichaId: titleId, episodeId },
      vars: { allowAnonymous: true, subject: "site" },
      bar: true,
      done({ result }) {
        if (!result?.url) return;
        const addresses = [result.url, result.urlAndroid, result.urlIos] as const;
        mirvela.openUrl(mirvela.vodUrl(...addresses), mirvela.vodUrlAlternativeArray(...addresses));
      },
    });
  },
};

export type Offers = typeof members;
Object.assign(fichasJs, members);

/** The head of a title's sheets, which leads to its screen. */
export function titleHeader(titleId: number): ActionSheetOptions {
  const title = fichasJs.fichasData[titleId];
  return {
    title: title?.title,
    image: title && mirvela.posterSize(title.poster, shownPosterSize()),
    headerFunction: action("fichasJs.loadFicha", titleId),
    hideOnclick: true,
  };
}

/** One row for each site that offers the title, or the episode where a list has brought its own offers. */
export function offerRows(titleId: number, episodeId: number | false, marksEpisode: boolean): ActionSheetRow[] {
  const ofEpisode = episodeId ? fichasJs.fichasDataEpisode[episodeId] : undefined;
  const offers = (ofEpisode ?? fichasJs.fichasData[titleId])?.availableIn ?? [];
  return offers.map((offer) => {
    const hasPage = !withoutPage.includes(offer.id);
    return {
      text: escape(offer.name),
      rightText: offer.price,
      image: offer.image,
      iconBackground: "#e8e8e8",
      hideOnclick: hasPage,
      function: hasPage ? openSite(offer, titleId, episodeId, marksEpisode) : "",
    };
  });
}

function openSite({ id }: Availability, titleId: number, episodeId: number | false, marksEpisode: boolean): Action {
  const mark = marksEpisode && episodeId && action("fichasJs.markEpisode", false, episodeId, true, true);
  return steps(mark || null, action("fichasJs.goToVod", id, titleId, episodeId || 0));
}
