/*
 * Drives the first steps of a new account. Its load draws the page once and then asks for whatever
 * is still missing, while the operations called from the markup change the step, the selection and
 * the seasons. They share the page's data, where hasTiles and episodes tell what has already come.
 * Operations wrapped in onPage do nothing unless an onboarding page is in the document.
 */
import { addToScope } from "../../app/actions/scope";
import { listState } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { registerComponents } from "../../app/templates/templates";
import type { PageScript } from "../../app/types";
import { settingsChannelsShow, settingsVodShow } from "../../discovery/whatsOn/choices/choices";
import { returnToTitles } from "../../filters/lists/titleList";
import { currentOnboarding, freshData, type Onboarding, onPage, steps } from "./data";
import { finish, onboardingLoadHome } from "./ending";
import template from "./onboarding.page.hbs";
import { changeStep, showStep } from "./pager";
import { chooseSeason, onboardingGetEpisodes } from "./seasons";
import { addSearched, loadPopular, selectFicha } from "./series";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/** The first steps of a new account: sites, channels, series, and how far into them. */
export default {
  template,

  /** A second load, after a failure or a lost connection, only asks for what is missing: the choices stand. */
  load() {
    // An onboarding that is still in the document is taken up as it stands; begin would reset its
    // data and so lose the choices.
    const page = currentOnboarding() ?? begin();
    const { data, index } = page;
    if (!data.hasTiles) loadTiles(page);
    if (!listState(index)?.next) loadPopular(page);
    if (data.tab === steps.seasons && !data.episodes) onboardingGetEpisodes(page);
  },

  goBack: (info) => returnToTitles(info),
} satisfies PageScript<"onboarding">;

function begin(): Onboarding {
  const { data, index } = mirvela.currentPageData;
  // Overwrites the step, the flags and the choices that the page's data may hold, and empties its
  // lists.
  Object.assign(data, freshData(), { lists: {} });
  mirvela.linearLoading(false);
  mirvela.cleanHistory();
  mirvela.goBackCloseApp = false;
  // The page also ends with the session.
  mirvela.cleanUpWithPage(index, () => {
    mirvela.goBackCloseApp = true;
  });
  mirvela.content("onboarding", mirvela.template("onboarding", false));
  // Must come after the content is drawn, since currentOnboarding finds nothing until the markup
  // is in the document.
  const page = currentOnboarding()!;
  showStep(page);
  return page;
}

function loadTiles(page: Onboarding): void {
  const failed = () => offerReload(page.index, ".onboarding--vod");
  const show = () => {
    // An answer may come after another load has already drawn the tiles, or when the page is gone.
    if (page.data.hasTiles || !page.root.isConnected) return;
    // The callback alone doesn't prove that both sources are there; if one is missing, it counts
    // as a failure and a reload is offered.
    if (!mirvela.getSource("vod_sites") || !mirvela.getSource("channels")) return failed();
    settingsVodShow(page.part(".onboarding--vod"), true);
    settingsChannelsShow(page.part(".onboarding--channels"), true);
    page.data.hasTiles = true;
    // The button for the next step is enabled by hasTiles on the first two steps, so it has to be
    // brought up to date here.
    showStep(page);
  };
  mirvela.getApiSources(["channels", "vod_sites"], show, true, failed);
}

async function next(page: Onboarding): Promise<void> {
  const { data } = page;
  // A second tap during a change gets false from changeStep, so the seasons are asked for once.
  // From step 3 the tab is already 4 when it answers true.
  if ((await changeStep(page, 1)) && data.tab === steps.seasons && !data.episodes) onboardingGetEpisodes(page);
}

const operations = {
  onboardingNextScroll: onPage(next),
  onboardingPrevScroll: onPage((page): void => void changeStep(page, -1)),
  onboardingFichas: onPage((page): void => loadPopular(page, true)),
  onboardingSelectFicha: onPage(selectFicha),
  onboardingSeason: onPage(chooseSeason),
  onboardingEnd: onPage(finish),
  onboardingLoadHome: onPage(onboardingLoadHome),

  onboardingSelectFichaSearch(id: number): void {
    // This tap comes from the search page, so going back has to precede onPage, which would drop
    // the id without an onboarding in the document. The check ignores a tap once another page is
    // current.
    if (mirvela.currentPageData.page !== "onboarding_search") return;
    mirvela.goBack();
    onPage(addSearched)(id);
  },
};
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
