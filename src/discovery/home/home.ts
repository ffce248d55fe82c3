import { addToScope } from "../../app/actions/scope";
import { toList } from "../../app/api/door";
import { keepAnswerOpen } from "../../app/api/request";
import { afterFrame } from "../../app/frame/inSteps";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { pageContent } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { attempt } from "../../app/reports/attempt";
import { fetchScript } from "../../app/start/fetchScript";
import type { Markup } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { keepCollection } from "../../collections/myTitles/collection";
import { showOverCover } from "../../shell/scrolling/overCover";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { updateAffinityRecommendations } from "../recommendations/affinity";
import { Carousel, highlights } from "./carousel";
import "./home.css";
import template from "./home.page.hbs";
import { type HomeSection, homeOrder, homeOrderSummary } from "./homeOrder";
import { askForHome, type HomeAnswer, homeCollections } from "./homeRequest";
import { pendingSection, popularSection, stripOperations } from "./titleStrips";
import { homeTvFichasSize, homeTvFichasStatus, tvOperations, tvSection } from "./tvStrip";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** Seconds after which the personalised recommendations are made anew. */
const AFFINITY_LASTS = 3 * 24 * 3600;
/** Up to this scroll offset the header lies clear over the carousel. */
const OVER_COVER = 32;
const FIRST_SECTIONS = 2;
/** Milliseconds after which an answer counts as drawn. */
const DRAWN_BY = 10_000;

const carousels = new Map<PageIndex, Carousel>();
/** Once its script is there. */
let richParts: typeof import("./richParts") | undefined;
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
    askForHome(index, (answer) => {
      if (answer === "aborted") return;
      mirvela.linearLoading(false, index);
      if (answer && !answer.isUnavailable) {
        // The last sections wait for a script, which may never come.
        void Promise.race([show(index, answer), mirvela.sleep(DRAWN_BY)]).finally(keepAnswerOpen());
        return;
      }
      offerReload(index);
      // This is how the service explains an outage.
      if (answer) void fetchRichParts().then((rich) => rich.showSystemMessage(answer.system_messages?.messages));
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

const fetchRichParts = async () => {
  richParts = await fetchScript(
    () => import("./richParts"),
    () => false,
  );
  return richParts;
};

/** Nothing where its part of the answer is missing. */
const sections: Record<HomeSection["key"], (index: PageIndex, answer: HomeAnswer, name: string) => Markup | false | undefined> = {
  tv: (index, { upcoming_tv_broadcasts }) => upcoming_tv_broadcasts && tvSection(index, upcoming_tv_broadcasts),
  pendingEpisodes: (index, _answer, name) => pendingSection(index, "episode", name),
  pendingMovies: (index, _answer, name) => pendingSection(index, "movie", name),
  popular: (index, { popular_fichas }) => popular_fichas && popularSection(index, popular_fichas),
  activity: (_index, answer) => answer.activity !== undefined && richParts!.activitySection(answer.activity),
};

/** A section that can't be drawn shows empty, and doesn't keep the others from the screen. */
function sectionsHtml(index: PageIndex, answer: HomeAnswer, chosen: HomeSection[]): Markup {
  const drawn = chosen.map((section) => {
    let markup: Markup | false | undefined;
    attempt(() => {
      markup = sections[section.key](index, answer, section.name);
    });
    return { ...section, markup };
  });
  return mirvela.component("home_sections", { sections: drawn }, false);
}

/** What a reload has not brought stays as it was. */
function keepUnanswered(content: HTMLElement, before: Element[]): void {
  for (const part of content.querySelectorAll(":scope > [data-unanswered]")) {
    const known = before.find(({ className }) => className === part.className);
    if (known) part.replaceWith(known);
  }
}

/** At the app's start only what fills a phone's screen is drawn at once; the activity has to wait for its script anyway. */
async function show(index: PageIndex, answer: HomeAnswer): Promise<void> {
  const data = pageData("home", index);
  const content = pageContent(index);
  if (!data || !content) return;
  const { my_fichas, user_tabs, system_messages } = answer;
  if (my_fichas) attempt(() => keepCollection(index, my_fichas, homeCollections));
  const items: object[] = [];
  attempt(() => items.push(...highlights(answer.highlighted_content)));
  const later = homeOrder();
  const aboveActivity = later.findIndex(({ key }) => key === "activity");
  const now = later.splice(0, richParts ? later.length : Math.min(aboveActivity, FIRST_SECTIONS));
  data.order = homeOrderSummary();
  const before = [...content.children];
  const hasHighlights = Boolean(answer.highlighted_content);
  const values = { isAnswered: true, hasHighlights, items, sections: sectionsHtml(index, answer, now) };
  const markup = mirvela.template("home", values, false);
  if (richParts) richParts.redrawKeepingDrafts(content, markup);
  else content.innerHTML = markup;
  keepUnanswered(content, before);
  const header = content.querySelector<HTMLElement>(".homeHeader")!;
  if (!before.includes(header)) {
    carousels.get(index)?.play(false);
    carousels.set(index, new Carousel(header));
  }
  if (mirvela.currentPageData.index === index) wake();

  const posters = postersShown(content);
  if (user_tabs) fichasJs.setFloatTabs(user_tabs, posters);
  refreshAffinity();

  const messages = toList(system_messages?.messages);
  if (messages.length) void fetchRichParts().then((rich) => rich.showSystemMessage(messages));

  if (later.length) await posters;
  for (const section of later) {
    await afterFrame();
    if (section.key === "activity") await fetchRichParts();
    // After a logout the page is still in the document for a moment.
    if (!header.isConnected || !pageData("home", index)) return;
    content.insertAdjacentHTML("beforeend", sectionsHtml(index, answer, [section]));
    keepUnanswered(content, before);
    if (mirvela.currentPageData.index === index) wake();
  }
  if (mirvela.isDebugger()) void addDebugSection(content);
}

/**
 * Ends once the posters under way are there, which drawing the rest of the page would hold up; or after a second, or as soon as
 * the user goes to look for the rest.
 */
function postersShown(content: HTMLElement): Promise<unknown> {
  const until = (target: HTMLElement, event: string) =>
    new Promise((resolve) => target.addEventListener(event, resolve, { once: true, passive: true }));
  const posters = [...content.querySelectorAll<HTMLImageElement>(".fichas .img > img[src]")].filter(({ complete }) => !complete);
  const shown = Promise.all(posters.map((poster) => Promise.race([until(poster, "load"), until(poster, "error")])));
  return Promise.race([shown, until(content, "scroll"), mirvela.sleep(1000)]);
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
  richParts?.cardsShown();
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
