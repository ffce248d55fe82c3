/*
 * Loads and draws the screen of one episode. `load` has `openPart` put up the tabs and then asks
 * for the episode; the answer is converted, takes in the user's own changes, goes into the
 * `fichasJs` caches and is then drawn by `showPart`. The page's index is passed along from the
 * request to the drawing, so that an answer fills the page that asked, even if another has become
 * the current one.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { recordOf, required, toFlag, toNumber, toText } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { pageData } from "../../app/pages/pageData";
import type { PageIndex, PageScript } from "../../app/types";
import { commentSections } from "../../community/records";
import { chatTypes } from "../../messaging/records";
import { fichasJs } from "../../titles/fichasJs";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { withOwnChanges } from "../../titles/marks/ownChanges";
import { broadcastsItem } from "../broadcasts/broadcastsItem";
import { wholeCrewItems } from "../crew/crewItems";
import { adSlot, allowAds, openAdSlot } from "../info/adSlots";
import { featuredItem, loadThreadTab } from "../info/comments";
import { airDatesItem, chatItem, followChat, linksItem, synopsisItem } from "../info/items";
import { offersItem } from "../offers/offersItem";
import { openPart, reportOffer, returnToPart, rightPart, showPart } from "./partScreen";
import type { EpisodeDetail } from "./records";

/**
 * Covers what an episode adds to the fields of `rightPart`; an answer passes through both.
 */
const rightEpisode = recordOf<EpisodeDetail>({
  episodeText: toText,
  user: recordOf({ viewed: toFlag, rating: toNumber, pendingEpisode: toNumber }),
});

/** One episode of a series. */
export default {
  load({ id }, reload = false) {
    const { index } = mirvela.currentPageData;
    openPart("episode", id, reload, { name: "Comentarios", load: action("loadEpisodeComments", id) });
    ask({
      name: "episode",
      version: "v1.3",
      params: { episodeId: id },
      vars: { allowAnonymous: true, subject: `episode of page ${index}` },
      fillsPage: true,
      done: ({ result }) => showEpisode(index, withOwnChanges(rightEpisode(rightPart(required(result))), "episode")),
    });
    // Needs just the id, so it doesn't wait for the answer.
    followChat(chatTypes.episode, id);
  },

  goBack(info) {
    returnToPart(info);
    // The id is there even if the answer never came, because `openPart` stores it before the
    // request.
    followChat(chatTypes.episode, pageData("episode")!.id!);
    loadEpisodeInfoBanner();
  },
} satisfies PageScript<"episode">;

function showEpisode(index: PageIndex, detail: EpisodeDetail): void {
  const { id, fichaId, fichaTitle, season, episodeText, name, rating, votes, user, availableIn, tvBroadcasts } = detail;
  // `episode` is the number at the start of the text, so "05" gives 5, while `episodeText` keeps
  // its zero.
  const record = { id, fichaId, season, episode: Number.parseInt(episodeText, 10), episodeText, name, rating, votes, user };
  // The record lacks `nextEpisode` and `prevEpisode`, which the header reads, so it is set as a
  // whole only where the cache has no entry yet.
  if (!fichasJs.episodeData[id]) fichasJs.setEpisodesData([record]);
  // Has to happen before `showPart`, which builds a header that is still empty from these caches.
  fichasJs.setEpsiodesDataFromEpisode(record);
  const label = episodeLabel(detail);
  // Stays 0 when the title's seasons aren't cached or this one isn't among them.
  const episodes = fichasJs.seasonsData[fichaId]?.find(({ season: number }) => number === season)?.episodes.length ?? 0;
  showPart("episode", index, detail, label, [
    adSlot("episode"),
    offersItem({ availableIn, fichaId, episodes, episodeId: id, report: reportOffer(fichaId, label, `el capítulo ${label}`) }),
    broadcastsItem({ tvBroadcasts, fichaId, title: fichaTitle, pendingEpisode: user.pendingEpisode }),
    chatItem(chatTypes.episode, id, detail.chat, index),
    synopsisItem(detail.sinopsis, !user.viewed),
    featuredItem("Comentarios destacados", detail.featuredComments),
    airDatesItem(detail.airDates),
    linksItem("Enlaces externos", detail.externalLinks),
    wholeCrewItems(detail.crew, "episode"),
  ]);
  // `showPart` has just set the flag, unless the page is gone. Then it is undefined, which mustn't
  // count as permission, hence the strict comparison.
  if (pageData("episode", index)?.disableAds === false) allowAds(index);
  // The banner is looked up on the current page. For a page in the background, `goBack` opens it
  // later.
  if (index === mirvela.currentPageData.index) loadEpisodeInfoBanner();
}

const loadEpisodeInfoBanner = (): void =>
  openAdSlot("episode", "episodeInfo", "rectangle, horizontal", pageData("episode")?.disableAds);

const loadEpisodeComments = (pageId: number): void =>
  loadThreadTab({
    section: commentSections.episode,
    pageId,
    headerExtraSize: 48,
    placeholder: "¿Qué te ha parecido este capítulo?",
  });

const operations = { loadEpisodeComments };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
