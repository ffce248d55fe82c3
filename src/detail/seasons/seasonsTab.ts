import { addToScope } from "../../app/actions/scope";
import { toNumber } from "../../app/api/door";
import { animateScroll } from "../../app/frame/animate";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex } from "../../app/types";
import { fichasJs } from "../../titles/fichasJs";
import { ownNextEpisode, withOwnChanges } from "../../titles/marks/ownChanges";
import { meterOf } from "../../titles/rating/ratingMeter";
import type { Episode } from "../../titles/records";
import type { TitleSeason } from "../title/records";
import "./seasonMarks";
import { fittingLogos, linkSeasons, rightSeasons, roomForLogos, seasonShownFirst, shownSites, withEntries } from "./seasonRules";
import "./seasonsTab.css";

registerComponents(import.meta.glob("./*.hbs", { eager: true }));

/** What the tab is drawn from; all of it comes with the title's answer. */
export interface SeriesAnswer {
  titleId: number;
  /** As they came: they are put right here. */
  seasons: TitleSeason[] | null | undefined;
  pendingEpisode?: number | string | false | null;
  /** Ids of the sites that the user hides. */
  hiddenSites: Iterable<number>;
}

interface SeasonsTab {
  titleId: number;
  seasons: TitleSeason[];
  hidden: Set<number>;
  watcher?: ResizeObserver;
}

declare module "../../app/pages/screens" {
  interface SharedData {
    seasonsTab?: SeasonsTab;
  }
}

/**
 * Caches the seasons and episodes of a series, whose title is cached already, and draws them into the page's `tab--episodes`.
 * From then on the tab looks after its own sizes. Answers the seasons, put right.
 */
export function showSeasons(index: PageIndex, answer: SeriesAnswer): TitleSeason[] {
  const { titleId } = answer;
  const tab: SeasonsTab = {
    titleId,
    seasons: rightSeasons(answer.seasons).map(asUserLeftIt),
    hidden: new Set(answer.hiddenSites),
  };
  const pending = ownNextEpisode(titleId, toNumber(answer.pendingEpisode));
  keepSeasons(tab, pending);
  const data = mirvela.getPageData(index)?.data;
  const place = onPage(index, ".tab--episodes");
  if (!data || !place) return tab.seasons;

  data.seasonsTab?.watcher?.disconnect();
  data.seasonsTab = tab;
  const first = seasonShownFirst(tab.seasons, pending);
  const seasons = tab.seasons.map((season) => seasonView(season, tab, season === first));
  place.innerHTML = mirvela.component("ficha_seasons", { seasons, extrasActive: first?.season === 0 }, false);
  tab.watcher = watchSize(place);
  mirvela.cleanUpWithPage(index, () => {
    tab.watcher?.disconnect();
    // The page's data outlives its content, which the watcher would keep in memory.
    delete tab.watcher;
  });
  fichasJs.episodesProgressBar(titleId, false);
  return tab.seasons;
}

const asUserLeftIt = (season: TitleSeason): TitleSeason => ({
  ...withOwnChanges(season, "season"),
  episodes: season.episodes.map((episode) => withOwnChanges(episode, "episode")),
});

function keepSeasons({ titleId, seasons }: SeasonsTab, pending: number): void {
  linkSeasons(seasons, titleId);
  for (const season of seasons) {
    season.image = season.image ? mirvela.seasonSize(season.image, devicePixelRatio > 2 ? 200 : 100) : "";
  }
  fichasJs.setEpisodesData(seasons.flatMap(({ episodes }) => episodes));
  fichasJs.setSeasonsData(titleId, seasons.map(withEntries));
  fichasJs.nextEpisodes[titleId] = pending;
  setTimeout(() => {
    for (const { image } of seasons) if (image) mirvela.preloadImage(image);
  }, 500);
}

/** Only the season that is shown has its rows. */
const seasonView = (season: TitleSeason, tab: SeasonsTab, active: boolean) => ({
  ...season,
  ...shownSites(season.availableIn, tab.hidden),
  active,
  count: season.episodes.length,
  meter: meterOf("season", season),
  episodes: active ? season.episodes.map((episode) => episodeView(episode, tab)) : [],
});

/** The cache knows what the user has marked and rated since the answer came. */
function episodeView(episode: Episode, { titleId, hidden }: SeasonsTab) {
  const now = fichasJs.episodeData[episode.id] ?? episode;
  return {
    ...episode,
    ...shownSites(episode.availableIn, hidden),
    viewed: Boolean(now.user?.viewed),
    pending: fichasJs.nextEpisodes[titleId] === episode.id,
    meter: meterOf("episode", now),
  };
}

/** Measures when the browser has laid the strip out anyway: at first, and whenever the window has another width. */
function watchSize(place: Element): ResizeObserver {
  const strip = place.querySelector<HTMLElement>(".fichaSeasonStrip")!;
  let isPlaced = false;
  const watcher = new ResizeObserver(() => {
    if (!strip.clientWidth) return;
    const chosen = strip.querySelector<HTMLElement>(".active");
    if (chosen && !isPlaced) strip.scrollLeft = centred(chosen, strip);
    isPlaced = true;
    fichaSeasonResize(place, strip);
  });
  watcher.observe(strip);
  return watcher;
}

const centred = (button: HTMLElement, strip: HTMLElement): number =>
  button.offsetLeft + (button.offsetWidth - strip.clientWidth) / 2;

function fichaSeasonResize(place: Element, strip: HTMLElement): void {
  const width = innerWidth - (mirvela.safeArea.left || 0) - (mirvela.safeArea.right || 0);
  place.querySelector(".fichaSeasonShadow")!.classList.toggle("shadow", strip.scrollWidth > strip.clientWidth);
  for (const sites of place.querySelectorAll(".fichaSeasonAvailable")) {
    const logos = [...sites.querySelectorAll("img")];
    const fitting = fittingLogos(logos.length, roomForLogos(width, !sites.closest(".fichaSeasonHeaderNotImage")));
    for (const [i, logo] of logos.entries()) logo.hidden = i >= fitting;
    sites.classList.toggle("crowded", fitting < logos.length);
  }
}

/** Shows a season; its rows are built on its first visit. */
function fichaGoToSeason(number: number): void {
  const tab = mirvela.currentPageData.data.seasonsTab;
  const place = document.querySelector(".mainPage .fichaSeasons");
  if (!tab || !place) return;
  const button = place.querySelector<HTMLElement>(`.fichaSeasonButtons--${number}`);
  const strip = button?.closest<HTMLElement>(".fichaSeasonStrip");
  if (button && strip) animateScroll(strip, { left: centred(button, strip) }, 200);

  const block = place.querySelector(`.fichaSeason--${number}`) ?? place.querySelector(".fichaSeason--empty")!;
  const rows = block.querySelector(".fichaEpisodes:not(.haveEpisodes)");
  if (rows) {
    const episodes = tab.seasons.find(({ season }) => season === number)?.episodes.map((episode) => episodeView(episode, tab));
    rows.innerHTML = mirvela.component("ficha_episodes", { episodes, season: number }, false);
    rows.classList.add("haveEpisodes");
  }
  for (const each of place.querySelectorAll(".fichaSeason")) each.classList.toggle("active", each === block);
  for (const each of place.querySelectorAll(".fichaSeasonButtons")) {
    each.classList.toggle("active", each === button);
    each.ariaPressed = String(each === button);
  }
}

const operations = { fichaGoToSeason };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
