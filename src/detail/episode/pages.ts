/*
 * Registers the screens of a season and of an episode and builds their headers from the `fichasJs`
 * caches. Each `config` starts from a common frame and lays the header over it if the cache knows
 * the id. If not, the page opens without title and buttons, and `completeHeader` in `partScreen`
 * calls the same `config` again once the answer has reached the cache. So `config` has to work
 * from the parameters and the caches alone, and bear being called more than once.
 */
import { type Action, action, thisElement } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import type { HeaderButton, HeaderButtons, PageConfig } from "../../app/types";
import { fichasJs } from "../../titles/fichasJs";
import { episodeLabel } from "../../titles/marks/episodeRules";
import { meterOf } from "../../titles/rating/ratingMeter";
import type { Episode, Season } from "../../titles/records";
import "./partHeader.css";
import type { PartScreenData } from "./records";

declare module "../../app/pages/screens" {
  interface Screens {
    season: Screen<{ id: number }, PartScreenData>;
    episode: Screen<{ id: number }, PartScreenData>;
  }
}

/** So many buttons leave the name little room. */
const width = 40;

/**
 * The kind serves as the `removePrevHistoryKey`, so seasons and episodes each have their own.
 */
function frame(kind: "season" | "episode"): PageConfig {
  return {
    header: "close",
    headerImmersive: true,
    headerNotShadow: true,
    hideHeaderScroll: true,
    contentSafeArea: false,
    reloadable: true,
    reloadablePosition: "top",
    allowAnonymous: true,
    removePrevHistoryKey: kind,
  };
}

/** The header of a part that the caches know. Its close button leads to the title, where that is still open. */
function header({ fichaId = 0, name }: Season | Episode, label: string, headerButtons: HeaderButtons): PageConfig {
  const titleKey = `ficha--${fichaId}`;
  // The title may lie further back in the history or be the current page itself; both count as
  // open. Otherwise `closeFunction` stays undefined.
  const isOpen = [...mirvela.history, mirvela.currentPageData].some(({ historyKey }) => historyKey === titleKey);
  return {
    title: html`<span class="partLabel">${label}</span>${name}`,
    titleFB: `${label}: ${fichasJs.fichasData[fichaId]?.title ?? ""}`,
    closeFunction: isOpen ? action("mirvela.goBackKey", titleKey) : undefined,
    headerButtons,
  };
}

/**
 * The two headers differ in the action alone, as a season and an episode are shared by different
 * operations.
 */
const share = (how: Action): HeaderButton => ({ materialIcon: "share", label: "Compartir", width, function: how });

/**
 * The meter is rendered to markup here, when the header is built, from the score that the cache
 * holds at that moment.
 */
const rating = (meter: object, label: string, how: Action): HeaderButton => ({
  html: mirvela.component("rating_meter", meter, false),
  label,
  width,
  function: how,
});

/**
 * A neighbour's id of 0, or none, still gives a button, but a disabled one without a function. For
 * example, `nextSeason` 0 gives a greyed "Temporada siguiente", and the row keeps its number of
 * buttons.
 */
function arrow(to: "right" | "left", label: string, open: "fichasJs.loadSeason" | "fichasJs.loadEpisode", id = 0): HeaderButton {
  return { materialIcon: `chevron_${to}`, label, width, ...(id > 0 ? { function: action(open, id) } : { disabled: true }) };
}

const seasonHeader = (season: Season): PageConfig =>
  header(season, `T${season.season}`, {
    share: share(action("seasonShare")),
    rating: rating(meterOf("season", season), "Valorar temporada", action("fichasJs.ratingSeasonPopup", season.id)),
    next: arrow("right", "Temporada siguiente", "fichasJs.loadSeason", season.nextSeason),
    prev: arrow("left", "Temporada anterior", "fichasJs.loadSeason", season.prevSeason),
  });

/**
 * The id in the class `markEpisodeHeader--<id>` ties the button to its episode. A cached episode
 * without `user` counts as not viewed, both in the class and in `pressed`.
 */
const episodeHeader = (episode: Episode): PageConfig =>
  header(episode, episodeLabel(episode), {
    share: share(action("episodeShare")),
    mark: {
      class: `markEpisodeHeader markEpisodeHeader--${episode.id} episodeToggle${episode.user?.viewed ? " viewed" : ""}`,
      label: "Capítulo visto",
      pressed: Boolean(episode.user?.viewed),
      width,
      function: action("fichasJs.markEpisode", thisElement, episode.id),
    },
    rating: rating(meterOf("episode", episode), "Valorar capítulo", action("fichasJs.ratingEpisodePopup", episode.id)),
    next: arrow("right", "Capítulo siguiente", "fichasJs.loadEpisode", episode.nextEpisode),
    prev: arrow("left", "Capítulo anterior", "fichasJs.loadEpisode", episode.prevEpisode),
  });

mirvela.pages("season", {
  // Spreading undefined adds nothing, so an unknown season leaves the bare frame. The header comes
  // second, so its values would win over those of the frame.
  config: ({ id }) => ({ ...frame("season"), ...(fichasJs.seasonData[id] && seasonHeader(fichasJs.seasonData[id])) }),
  script: () => import("./season"),
});

mirvela.pages("episode", {
  config: ({ id }) => ({ ...frame("episode"), ...(fichasJs.episodeData[id] && episodeHeader(fichasJs.episodeData[id])) }),
  script: () => import("./episode"),
});
