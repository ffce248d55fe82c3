import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { html } from "../../app/templates/markup";
import { tell } from "../../ui/overlays/tell";
import type { TitleRecord } from "../cards/cardModel";
import { fichasJs } from "../fichasJs";
import type { Ficha } from "../records";
import { rightFicha } from "../rightRecords";
import { showProgress } from "./episodeProgress";
import { withOwnChanges } from "./ownChanges";
import { changePendingTitle, pendingCards, pendingRows } from "./ownTitles";
import { forThisUser } from "./sameUser";

const members = {
  /** Titles whose next episode to see has changed while no list that shows it was in front. */
  updatePendingEpisodeQueue: {} as Record<number, true>,
  updatePendingEpisodeQueueRunning: false,
  /**
   * Screens that name a title's next episode elsewhere than in its entries put their function there, under a name of their own.
   * It gets no title when none is left to see.
   */
  onNextEpisode: {} as Record<string, (titleId: number, title?: Ficha) => void>,

  /** Asks for the waiting titles one after the other; `force` goes on with the next one. */
  prosessUpdatePendingEpisodeQueue(force = false): void {
    if (fichasJs.updatePendingEpisodeQueueRunning && !force) return;
    const next = Object.keys(fichasJs.updatePendingEpisodeQueue)[0];
    fichasJs.updatePendingEpisodeQueueRunning = next !== undefined;
    if (next === undefined) return;
    delete fichasJs.updatePendingEpisodeQueue[Number(next)];
    fichasJs.updatePendingEpisode(Number(next), false, (answered) => {
      if (answered) fichasJs.prosessUpdatePendingEpisodeQueue(true);
      else fichasJs.updatePendingEpisodeQueueRunning = false;
    });
  },

  /** Draws a title's entries anew with its next episode to see; `upToDay` tells the user when there is none left. */
  updatePendingEpisode(titleId: number, upToDay = false, callback?: (answered: boolean) => void): void {
    ask({
      name: "ficha_pending_episode",
      version: "v1",
      params: { fichaId: titleId },
      vars: { brings: [`episodes of ${titleId}`] },
      done({ result }) {
        const next = result?.ficha?.id ? rightFicha(result.ficha) : undefined;
        if (next) showNext(next);
        // A result of `null` or `false` says that there is none left, a missing one says nothing.
        else if (result !== undefined) showUpToDate(titleId, upToDay);
        if (result !== undefined) for (const show of Object.values(fichasJs.onNextEpisode)) show(titleId, next);
        callback?.(true);
      },
      failed: forThisUser(() => callback?.(false)),
    });
  },
};

export type PendingEpisodes = typeof members;
Object.assign(fichasJs, members);

mirvela.onLogout.pendingEpisodes = () => {
  fichasJs.updatePendingEpisodeQueue = {};
  fichasJs.updatePendingEpisodeQueueRunning = false;
};

function showNext(title: Ficha): void {
  const { id, episode, lastAvailableEpisode, availableEpisodes, user, comment, commentImage, availableIn } = title;
  if (episode) {
    episode.fichaId = id;
    fichasJs.setEpisodesData([episode]);
  }
  fichasJs.setFichasData([title]);
  const entries = `.ficha--${id}.ficha--isPendingEpisode`;
  for (const entry of document.querySelectorAll(entries)) drawAnew(entry, title);
  fichasJs.fichasIsVisible();
  for (const { index } of mirvela.history) {
    if (onPage(index, entries)) mirvela.fichasLoadedInAnotherIndex(index);
  }
  changePendingTitle(id, (entry) => {
    const seen = user?.viewedAvailableEpisodes;
    Object.assign(entry, { lastAvailableEpisode, availableEpisodes, comment, commentImage, availableIn, episode });
    entry.user = { ...entry.user, viewedAvailableEpisodes: seen };
  });
}

/** A title that has got another mark since its list came stays dimmed, and goes on showing that mark. */
function drawAnew(entry: Element, title: Ficha): void {
  const listMark = entry.querySelector(".marked")?.getAttribute("current") as TitleRecord["listMark"];
  const look = entry.matches(".fichasListBig") ? pendingRows : pendingCards;
  entry.outerHTML = fichasJs.fichasToHtml([{ ...withOwnChanges(title), listMark }], look);
}

function showUpToDate(titleId: number, tellUser: boolean): void {
  changePendingTitle(titleId, (entry) => {
    if (entry.episode) entry.episode.user = { ...entry.episode.user, viewed: true };
    entry.user = { ...entry.user, viewedAvailableEpisodes: entry.availableEpisodes };
  });
  const title = fichasJs.fichasData[titleId];
  if (title?.availableEpisodes) {
    title.user.viewedAvailableEpisodes = title.availableEpisodes;
    showProgress(titleId, title.availableEpisodes, title.availableEpisodes);
  }
  if (!tellUser) return;
  tell("upToDay", html`¡Estas al día!`, 2);
}
