/*
 * Marks episodes and seasons as viewed, through functions that menu rows and dialog buttons call
 * by name from the scope. They work on the title in the current page's seasons tab and on the
 * seasons cached for it. What marks several episodes ends in `mark`, which hands the ids to
 * `fichasJs` and then refreshes the open menu from the same `menuRows` that built it. A single
 * episode goes to `fichasJs.markEpisode`, unless the question about earlier ones has to come
 * first.
 */
import { action, steps } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { fichasJs } from "../../titles/fichasJs";
import type { EpisodeEntry, Season } from "../../titles/records";
import { actions } from "../../ui/actions";
import type { MenuItem } from "../../ui/menus/dropdownMenu";
import { longHeader } from "../../ui/overlays/dialog";
import { allViewed, seasonMenu } from "./seasonMenu";
import { episodesUpTo, regularSeasons } from "./seasonRules";

/** The titles whose user has been asked, in this run, whether to mark the earlier episodes too. */
const markPreviousEpisodesShowed = new Set<number>();
mirvela.onLogout.markPreviousEpisodes = () => markPreviousEpisodesShowed.clear();

const shownTitle = (): number => mirvela.currentPageData.data.seasonsTab?.titleId ?? 0;
const shownSeasons = (): Season[] => fichasJs.seasonsData[shownTitle()] ?? [];

function fichaMarkEpisode(toggle: HTMLElement, episodeId: number, regular = false): void {
  const mayAsk = regular && !toggle.matches(".viewed") && !markPreviousEpisodesShowed.has(shownTitle());
  // The list ends with the episode itself, so the last one is cut off. For episode 21 after 11 and
  // 12, that leaves 11 and 12, and one of them unseen is enough to ask.
  const earlier = mayAsk ? episodesUpTo(shownSeasons(), episodeId).slice(0, -1) : [];
  if (earlier.some(({ user }) => !user.viewed)) markPreviousEpisodes(episodeId);
  else fichasJs.markEpisode(toggle, episodeId);
}

function markPreviousEpisodes(episodeId: number): void {
  // Noted when the question opens, not when it is answered, so dismissing it also counts as having
  // been asked.
  markPreviousEpisodesShowed.add(shownTitle());
  const close = action("actions.closeDialog");
  const onlyThisOne = action("fichasJs.markEpisode", false, episodeId, true);
  actions.dialog({
    header: longHeader("Marcar capítulos anteriores"),
    text: html`¿Quiere marcar también todos los capítulos anteriores a este?`,
    width: 280,
    height: 180,
    buttons: [
      { text: "No", function: steps(close, onlyThisOne) },
      { text: "Marcar", function: steps(close, action("markUpToEpisode", episodeId)) },
    ],
    onClose: onlyThisOne,
  });
}

const markUpToEpisode = (episodeId: number): void => mark(episodesUpTo(shownSeasons(), episodeId), true);
const markAllSeasons = (): void => flip(regularSeasons(shownSeasons()));
const markSeason = (number: number): void => flip(shownSeasons().filter(({ season }) => season === number));

/**
 * Partly seen counts as unseen: with one season seen and another not, both are marked. Only when
 * all are viewed does the same row unmark them.
 */
function flip(seasons: Season[]): void {
  const episodes = seasons.flatMap((season) => season.episodes);
  mark(episodes, !allViewed(seasons));
}

function mark(episodes: EpisodeEntry[], viewed: boolean): void {
  if (mirvela.requiresAccount(true) || !episodes.length) return;
  const ids = episodes.map(({ id }) => id);
  fichasJs.markEpisodes(shownTitle(), ids, viewed);
  showTicks();
}

function menuRows(): MenuItem[] {
  const last = fichasJs.fichasData[shownTitle()]?.lastAvailableEpisode ?? 0;
  return seasonMenu(shownSeasons(), fichasJs.episodeData[last]);
}

function markSeasons(number = 0): void {
  const anchor = `.mainPage .fichaSeason--${number} .fichaSeasonMark`;
  actions.dropdownMenu(anchor, menuRows(), false, false, false, { fullWidth: true, multiple: true, class: "seasonMenu" });
}

/** The menu stays open while the user marks, and its rows stay where they are. */
function showTicks(): void {
  const menu = document.querySelector(".id--dropdownMenu .seasonMenu");
  if (!menu) return;
  // Separators have no key and are passed over, as is a row that the open menu doesn't hold.
  for (const { key, text = "", active = false, disabled = false } of menuRows()) {
    const row = key && menu.querySelector(`.dropdownMenuItem--${key}`);
    if (!row) continue;
    for (const each of [row, row.querySelector(".multiple")!]) each.classList.toggle("active", active);
    row.classList.toggle("disable", disabled);
    const label = row.querySelector(".dropdownMenuText")!;
    // Written only when it differs, because setting `innerHTML` replaces the nodes inside even
    // when the markup is equal.
    if (label.innerHTML !== text) label.innerHTML = text;
  }
}

const operations = { fichaMarkEpisode, markUpToEpisode, markAllSeasons, markSeason, markSeasons };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
