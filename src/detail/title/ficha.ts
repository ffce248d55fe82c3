import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { pageData } from "../../app/pages/pageData";
import type { ParametersOf } from "../../app/pages/screens";
import type { PageIndex, PageScript } from "../../app/types";
import { returnToTitles } from "../../filters/lists/titleList";
import { chatTypes } from "../../messaging/records";
import { graph } from "../../stats/graph";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { resetLazyTabs, showTabCount } from "../../ui/tabs/lazyTabs";
import { fichaTvBroadcastsStatus } from "../broadcasts/broadcastsItem";
import { allowAds, fichasDisableAds } from "../info/adSlots";
import { fitToWidth } from "../info/fitToWidth";
import { followChat } from "../info/items";
import { noteMarkup } from "../menu/note";
import { shownTitle } from "../menu/shownTitle";
import { hiddenSites } from "../offers/offerRules";
import { showSeasons } from "../seasons/seasonsTab";
import "./ficha.css";
import template from "./ficha.page.hbs";
import { infoTab } from "./infoTab";
import "./infoTab.css";
import type { TitleDetail } from "./records";
import { rightDetail } from "./rightDetail";
import { fichaFirstLoad, partOf, showHead, showPictures } from "./titleHead";
import { linkTarget } from "./titleRules";
import { loadFichaEpisodesBanner, loadFichaInfoBanner } from "./titleTabs";

/** The one timer of the broadcasts' timelines; it runs while a title is in front. */
let timelines: ReturnType<typeof setInterval> | undefined;

const pageParameters = () => mirvela.currentPageData.parameters as ParametersOf<"ficha">;
const isInFront = (index: PageIndex): boolean => mirvela.currentPageData.index === index;

/** One film, series or documentary. It shows at once from the cache, and one answer fills it. */
export default {
  template,

  load(parameters, reload = false) {
    const { index } = mirvela.currentPageData;
    const cached = fichasJs.fichasData[Number(parameters.id)];
    if (cached && !reload) fichaFirstLoad(cached, index);
    resetLazyTabs();
    followChat(chatTypes.title, Number(parameters.id));
    ask({
      name: "ficha",
      version: "v1.6",
      params: { fichaId: parameters.id },
      vars: { allowAnonymous: true, subject: `ficha ${index}` },
      fillsPage: true,
      done({ result }) {
        showAnswer(index, rightDetail(required(result)), reload);
        if (isInFront(index)) followLink(parameters);
      },
      failed(failure) {
        if (failure?.statusText !== "abort") offerReload(index, ".tab--episodes");
      },
    });
  },

  goBack(info) {
    returnToTitles(info);
    if (info.windowSizeChanged) foldSynopsis(mirvela.currentPageData.index);
    // The page may have been drawn behind another one.
    fichasJs.ratingEvents();
    actions.tabEvents();
    followChat(chatTypes.title, Number(pageParameters().id));
    comeAlive();
  },

  leaving: () => clearInterval(timelines),
} satisfies PageScript<"ficha">;

function showAnswer(index: PageIndex, answer: TitleDetail, reload: boolean): void {
  const { info, user, popularity } = answer;
  fichasJs.setFichasDataFromFicha(answer);
  const title = required(fichasJs.fichasData[info.id]);
  fichasDisableAds[info.id] = info.disableAds;
  const data = pageData("ficha", index);
  if (!data || !partOf(index, "> .content")) return;
  if (!partOf(index, ".fichaSubHeader")) fichaFirstLoad(title, index);

  const { pendingEpisode, note } = user;
  const series = { titleId: info.id, seasons: answer.seasons, pendingEpisode, hiddenSites: hiddenSites(answer.availableIn) };
  Object.assign(data, info, {
    poster: data.poster,
    seasons: info.isSerie ? showSeasons(index, series) : [],
    pendingEpisode,
    popularity,
    userNote: noteMarkup(note?.htmlText ?? ""),
    userNoteMarkdown: note?.markdownText ?? "",
  });
  showHead(index, info, title);
  if (reload) showPictures(index, info);
  partOf(index, ".tab--info")!.innerHTML = infoTab(answer, index);
  showTabCount(index, "comments", info.comments, 99);
  showTabCount(index, "dvd", info.dvd);

  actions.tabEvents(index);
  graph.graphEvents(index);
  fitToWidth(index);
  foldSynopsis(index);
  if (!info.disableAds) allowAds(index);
  if (isInFront(index)) comeAlive();
}

const foldSynopsis = (index: PageIndex) => actions.hideLongText(`${mirvela.pageSelect(index)} .fichaInfoContent--sinopsis`, 80);

/** What only the title in front does. */
function comeAlive(): void {
  clearInterval(timelines);
  timelines = setInterval(fichaTvBroadcastsStatus, 5000);
  fichaTvBroadcastsStatus();
  mirvela.beingOnScreen();
  actions.hideLongComments();
  if (document.querySelector(".mainPage .tab--episodes.active")) loadFichaEpisodesBanner();
  else if (document.querySelector(".mainPage .tab--info.active")) loadFichaInfoBanner();
}

function followLink(parameters: ParametersOf<"ficha">): void {
  const target = linkTarget(shownTitle().seasons ?? [], parameters);
  if (target?.page === "season") fichasJs.loadSeason(target.id);
  else if (target) fichasJs.loadEpisode(target.id);
}
