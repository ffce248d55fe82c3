/*
 * Runs the page of a title from the first sight of it to its leaving. `load` draws what the cache
 * knows and sends one request; `showAnswer` puts the answer into the caches and then draws it as a
 * list of steps, those of the visible tab early. A newer drawing of the same page makes an older
 * one out of date. `comeAlive` holds what only the title in front may do: it is the last step of a
 * drawing, or runs from `goBack`. The timer it starts is shared by all titles, and `leaving` stops
 * it.
 */
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { keepAnswerOpen } from "../../app/api/request";
import { inSteps } from "../../app/frame/inSteps";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { allOnPage, onPage, pageContent } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import type { ParametersOf } from "../../app/pages/screens";
import { html } from "../../app/templates/markup";
import type { PageIndex, PageScript } from "../../app/types";
import { returnToTitles } from "../../filters/lists/titleList";
import { chatTypes } from "../../messaging/records";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { resetLazyTabs } from "../../ui/tabs/lazyTabs";
import { fichaTvBroadcastsStatus } from "../broadcasts/broadcastsItem";
import { allowAds, fichasDisableAds } from "../info/adSlots";
import { followChat } from "../info/items";
import { noteMarkup } from "../menu/note";
import { shownTitle } from "../menu/shownTitle";
import { hiddenSites } from "../offers/offerRules";
import { showSeasons } from "../seasons/seasonsTab";
import "./ficha.css";
import template from "./ficha.page.hbs";
import { foldSynopsis, infoSteps } from "./infoTab";
import "./infoTab.css";
import type { TitleDetail } from "./records";
import { rightDetail } from "./rightDetail";
import { fichaFirstLoad, showHead, showPictures } from "./titleHead";
import { linkTarget } from "./titleRules";
import { loadFichaEpisodesBanner, loadFichaInfoBanner } from "./titleTabs";

/** The one timer of the broadcasts' timelines; it runs while a title is in front. */
let timelines: ReturnType<typeof setInterval> | undefined;

const pageParameters = () => mirvela.currentPageData.parameters as ParametersOf<"ficha">;
const [NO_SUCH_TITLE, KEPT_FROM_USER] = [6, 42];

const isInFront = (index: PageIndex): boolean => mirvela.currentPageData.index === index;

/** One film, series or documentary. It shows at once from the cache, and one answer fills it. */
export default {
  template,

  load(parameters, reload = false) {
    const { index } = mirvela.currentPageData;
    const cached = fichasJs.fichasData[Number(parameters.id)];
    // Reviews and activity may have told no more than a name and a poster, and the tabs depend on the kind of title.
    if (cached?.isSerie !== undefined && !reload) fichaFirstLoad(cached, index);
    resetLazyTabs();
    pageData("ficha")!.asked = performance.now();
    followChat(chatTypes.title, Number(parameters.id));
    // Asking again would not help.
    const closed = () => {
      const text = html`La ficha no existe o no tienes acceso a ella.`;
      for (const spinner of allOnPage(index, ".loadingContent")) spinner.outerHTML = mirvela.emptyContent(text, 100);
    };
    ask({
      name: "ficha",
      version: "v1.6",
      params: { fichaId: parameters.id },
      vars: { allowAnonymous: true, subject: `ficha ${index}`, brings: [`note ${Number(parameters.id)}`] },
      fillsPage: true,
      errors: { [NO_SUCH_TITLE]: closed, [KEPT_FROM_USER]: closed },
      done: ({ result }) => showAnswer(index, rightDetail(required(result)), parameters, reload),
      // An aborted request is no failure to the user, so it offers no reload.
      failed(failure) {
        if (failure?.statusText !== "abort") offerReload(index, ".tab--episodes");
      },
    });
  },

  goBack(info) {
    returnToTitles(info);
    // The resize listener folds only the page in front, so a title that lay behind another one
    // catches up here.
    if (info.windowSizeChanged) foldSynopsis(mirvela.currentPageData.index);
    // The page may have been drawn behind another one.
    fichasJs.ratingEvents();
    actions.tabEvents();
    followChat(chatTypes.title, Number(pageParameters().id));
    comeAlive();
  },

  leaving: () => clearInterval(timelines),
} satisfies PageScript<"ficha">;

addEventListener("resize", () => pageData("ficha") && foldSynopsis(mirvela.currentPageData.index));

/** Draws what is in sight first, and the rest over the next frames. */
function showAnswer(index: PageIndex, answer: TitleDetail, parameters: ParametersOf<"ficha">, reload: boolean): void {
  const { info, user, popularity } = answer;
  // Comes before the check that the page still exists: the answer is cached even if the user has
  // left, and the next line reads the title back from that cache.
  fichasJs.setFichasDataFromFicha(answer);
  const title = required(fichasJs.fichasData[info.id]);
  fichasDisableAds[info.id] = info.disableAds;
  const data = pageData("ficha", index);
  if (!data || !pageContent(index)) return;
  if (!onPage(index, ".fichaSubHeader")) fichaFirstLoad(title, index);

  const { pendingEpisode, note } = user;
  // The last object is built before anything is copied, so `poster` and `cover` stay as the page
  // had them instead of taking the values in `info`. The head step tests `data.cover` to tell
  // whether pictures are still to be drawn.
  Object.assign(data, info, {
    poster: data.poster,
    cover: data.cover,
    seasons: data.seasons ?? [],
    pendingEpisode,
    popularity,
    userNote: noteMarkup(note?.htmlText ?? ""),
    userNoteMarkdown: note?.markdownText ?? "",
  });
  if (!info.disableAds) allowAds(index);
  const head = () => {
    showHead(index, info, title);
    if (reload || !data.cover) showPictures(index, info);
  };
  const series = () => {
    if (!info.isSerie) return;
    data.seasons = showSeasons(index, {
      titleId: info.id,
      seasons: answer.seasons,
      pendingEpisode,
      hiddenSites: hiddenSites(answer.availableIn),
    });
    // Follows `showSeasons`, because the link's target is looked up among the seasons just stored.
    // A title behind another page must not open one over it.
    if (isInFront(index)) followLink(parameters);
  };
  const [top, ...rest] = infoSteps(answer, index);
  // The tab that the user sees is drawn first: the top of the info when that tab is active,
  // otherwise the seasons.
  const first = onPage(index, ".tab--info.active") ? [top!, series] : [series, top!];
  // Each symbol is unique, so once a later answer has stored its own, `isNewest` is false for this
  // drawing.
  const drawing = Symbol();
  data.drawing = drawing;
  const isNewest = () => data.drawing === drawing && Boolean(onPage(index, ".tab--info"));
  // `keepAnswerOpen()` is called right here, and what it returns runs when the steps end, also
  // when one fails.
  void inSteps([head, ...first, ...rest, () => isInFront(index) && comeAlive()], isNewest).finally(keepAnswerOpen());
}

/** What only the title in front does. */
function comeAlive(): void {
  // This can run again without `leaving` in between, as after a reload. Without the clearing, the
  // earlier interval would go on with nothing left to stop it.
  clearInterval(timelines);
  timelines = setInterval(fichaTvBroadcastsStatus, 5000);
  // The interval first fires after five seconds, so the timelines are brought up to date once by
  // hand.
  fichaTvBroadcastsStatus();
  mirvela.beingOnScreen();
  actions.hideLongComments();
  if (document.querySelector(".mainPage .tab--episodes.active")) loadFichaEpisodesBanner();
  else if (document.querySelector(".mainPage .tab--info.active")) loadFichaInfoBanner();
}

/**
 * A link may name a season or an episode of the series; without a target the title simply stays in
 * front.
 */
function followLink(parameters: ParametersOf<"ficha">): void {
  const target = linkTarget(shownTitle().seasons ?? [], parameters);
  if (target?.page === "season") fichasJs.loadSeason(target.id);
  else if (target) fichasJs.loadEpisode(target.id);
}
