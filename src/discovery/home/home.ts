import { addToScope } from "../../app/actions/scope";
import { toList } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { pageData } from "../../app/pages/pageData";
import { attempt } from "../../app/reports/attempt";
import { fetchScript } from "../../app/start/fetchScript";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { keepCollection } from "../../collections/myTitles/collection";
import { activityCards } from "../../community/activity/activityCards";
import { cardsShown } from "../../community/comments/cards";
import { redrawKeepingDrafts } from "../../community/comments/place";
import { showOverCover } from "../../shell/scrolling/overCover";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { updateAffinityRecommendations } from "../recommendations/affinity";
import { Carousel, highlights } from "./carousel";
import "./home.css";
import template from "./home.page.hbs";
import { type HomeSection, homeOrder, homeOrderSummary } from "./homeOrder";
import { askForHome, type HomeAnswer, homeCollections } from "./homeRequest";
import { showSystemMessage } from "./systemMessages";
import { pendingSection, popularSection, stripOperations } from "./titleStrips";
import { homeTvFichasSize, homeTvFichasStatus, tvOperations, tvSection } from "./tvStrip";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** Seconds after which the personalised recommendations are made anew. */
const AFFINITY_LASTS = 3 * 24 * 3600;
/** Up to this scroll offset the header lies clear over the carousel. */
const OVER_COVER = 32;

const carousels = new Map<PageIndex, Carousel>();
let tvTimer: ReturnType<typeof setInterval> | undefined;

/** The first screen of every day. */
export default {
  template,

  load(_parameters, reload = false) {
    const { index } = mirvela.currentPageData;
    if (!reload) {
      if (index === 0) mirvela.showYearStats();
      const content = mirvela.content("home", mirvela.template("home", { isFirstPage: index === 0 }, false));
      content?.addEventListener("scroll", homeScrollEvent, { passive: true });
      mirvela.cleanUpWithPage(index, () => {
        carousels.get(index)?.play(false);
        carousels.delete(index);
      });
    }
    void askForHome(index).then((answer) => {
      if (answer === "aborted") return;
      mirvela.linearLoading(false, index);
      if (answer) show(index, answer);
      else offerReload(index);
    });
  },

  goBack() {
    const order = pageData("home")?.order;
    if (!order) return;
    wake();
    mirvela.beingOnScreenCheck();
    fichasJs.prosessUpdatePendingEpisodeQueue();
    if (order !== homeOrderSummary()) mirvela.reloadPage();
  },

  leaving() {
    carousels.get(mirvela.currentPageData.index)?.play(false);
    clearInterval(tvTimer);
  },
} satisfies PageScript<"home">;

/** A section whose part of the answer is missing is left out. */
const sections: Record<HomeSection["key"], (index: PageIndex, answer: HomeAnswer, name: string) => Markup | false | undefined> = {
  tv: (index, { upcoming_tv_broadcasts }) => upcoming_tv_broadcasts && tvSection(index, upcoming_tv_broadcasts),
  pendingEpisodes: (index, _answer, name) => pendingSection(index, "episode", name),
  pendingMovies: (index, _answer, name) => pendingSection(index, "movie", name),
  popular: (index, { popular_fichas }) => popular_fichas && popularSection(index, popular_fichas),
  activity: (_index, { activity }) =>
    activity !== undefined &&
    mirvela.component("home_activity", { isEmpty: !toList(activity).length, cards: activityCards(toList(activity)) }, false),
};

function show(index: PageIndex, answer: HomeAnswer): void {
  const data = pageData("home", index);
  const content = document.querySelector<HTMLElement>(`${mirvela.pageSelect(index)} > .content`);
  if (!data || !content) return;
  const { my_fichas, user_tabs, system_messages } = answer;
  // A part that can't be drawn doesn't keep the others from the screen.
  const values = { highlights: [] as object[], sections: [] as { key: string; markup: Markup }[] };
  if (my_fichas) attempt(() => keepCollection(index, my_fichas, homeCollections));
  attempt(() => values.highlights.push(...highlights(answer.highlighted_content)));
  for (const { key, name } of homeOrder()) {
    attempt(() => {
      const markup = sections[key](index, answer, name);
      if (markup) values.sections.push({ key, markup });
    });
  }
  data.order = homeOrderSummary();
  redrawKeepingDrafts(content, mirvela.template("home", values, false));
  carousels.get(index)?.play(false);
  carousels.set(index, new Carousel(content.querySelector(".homeHeader")!));
  if (mirvela.currentPageData.index === index) wake();

  if (user_tabs) fichasJs.setFloatTabs(user_tabs);
  showSystemMessage(system_messages?.messages);
  refreshAffinity();
  if (mirvela.isDebugger()) void addDebugSection(content);
}

/** Fits home to the window and sets it going, whenever it is drawn or comes back to the front. */
function wake(): void {
  homeTvFichasSize();
  homeTvFichasStatus();
  clearInterval(tvTimer);
  tvTimer = setInterval(() => homeTvFichasStatus(), 30_000);
  carousels.get(mirvela.currentPageData.index)?.play(true);
  actions.tabEvents();
  actions.tabPosition();
  fichasJs.fichasIsVisible();
  mirvela.beingOnScreen();
  cardsShown();
}

function homeScrollEvent({ currentTarget }: Event): void {
  const { config, page } = mirvela.currentPageData;
  const isOver = (currentTarget as HTMLElement).scrollTop <= OVER_COVER;
  if (page !== "home" || isOver === (config.statusBar === "white")) return;
  showOverCover(isOver);
  document.querySelector(".mainPage .header")?.classList.toggle("notShadow", isOver);
}

function refreshAffinity(): void {
  if (mirvela.time() - Number(mirvela.getData("lastAffinityGeneratedFromHome", 0)) <= AFFINITY_LASTS) return;
  mirvela.setData("lastAffinityGeneratedFromHome", mirvela.time());
  updateAffinityRecommendations();
}

async function addDebugSection(content: HTMLElement): Promise<void> {
  const last = content.lastElementChild;
  const { debugSection } = await fetchScript(
    () => import("../../account/debug/debugSection"),
    () => false,
  );
  if (!last?.isConnected) return;
  last.insertAdjacentHTML("afterend", debugSection());
  actions.formEvents();
}

addEventListener("resize", () => homeTvFichasSize());

const operations = { ...tvOperations, ...stripOperations };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
