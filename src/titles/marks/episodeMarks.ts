import { ask } from "../../app/api/ask";
import { toList, toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";
import { showNextEpisode, showSeasonsViewed, showViewed } from "./episodeCopies";
import { showProgress } from "./episodeProgress";
import { markInSeasons, seenAfter } from "./episodeRules";
import { holdChange } from "./ownChanges";
import { changePendingTitle } from "./ownTitles";
import "./pendingEpisodes";

const members = {
  /**
   * Marks an episode as seen or not; with an element, its class `viewed` tells which of the two. `updatePending` is for the
   * lists of episodes to see: their next one follows at once instead of when the user comes back to them.
   */
  markEpisode(element: Element | false, episodeId: number, mark = false, updatePending = false): void {
    if (mirvela.requiresAccount(true)) return;
    const episode = fichasJs.episodeData[episodeId];
    if (!episode) return;
    const viewed = element ? !element.matches(".viewed") : mark;
    const titleId = episode.fichaId ?? 0;
    const call = callAbout(titleId, [episodeId]);
    ask({
      name: "mark_episode",
      version: "v1.1",
      vars: { type: "set", subject: `episode ${episodeId}`, ...call.vars },
      params: { episodeId, forceMark: Number(viewed) },
      done({ result }) {
        if (result) call.moveSign(titleId, toNumber(result.pending));
        call.settle(updatePending);
      },
    });

    if (updatePending) countEpisode(titleId, Boolean(episode.user?.viewed), viewed);
    else fichasJs.updatePendingEpisodeQueue[titleId] = true;
    keepViewed(titleId, [episodeId], viewed);
    showViewed(new Set([episodeId]), viewed, { pictures: true });
  },

  /** Marks many episodes of a title. */
  markEpisodes(titleId: number, episodeIds: number[], mark = true): void {
    fichasJs.updatePendingEpisodeQueue[titleId] = true;
    const call = callAbout(titleId, episodeIds);
    ask({
      name: "mark_episodes",
      version: "v1.1",
      vars: { type: "set", method: "POST", ...call.vars },
      params: { episodesId: episodeIds, forceMark: Number(mark) },
      done({ result }) {
        for (const { id, pendingEpisode } of toList(result?.fichas)) call.moveSign(toNumber(id), toNumber(pendingEpisode));
        call.settle();
      },
    });

    keepViewed(titleId, episodeIds, mark);
    showViewed(new Set(episodeIds), mark, { pictures: false });
  },
};

export type EpisodeMarks = typeof members;
Object.assign(fichasJs, members);

const isSeen = (episodeId: number): boolean => Boolean(fichasJs.episodeData[episodeId]?.user?.viewed);

/** The answers to marks that were sent together may have crossed on the way; one that was asked for afterwards knows of all. */
fichasJs.onNextEpisode.sign = (titleId, title) => {
  const next = title?.episode?.id;
  if (next && !isSeen(next)) showNextEpisode(titleId, next);
};

let calls = 0;
/** By title, the newest call whose answer has moved the sign of the next episode. */
const signedBy = new Map<number, number>();

/** What the calls that mark episodes have in common. */
function callAbout(titleId: number, episodeIds: number[]) {
  let number = 0;
  let isSettled = false;
  /** Cards may show the next episode of before. */
  let isOverdrawn = false;
  const askForNext = () => {
    fichasJs.updatePendingEpisodeQueue[titleId] = true;
    fichasJs.prosessUpdatePendingEpisodeQueue();
  };
  return {
    /** Several quick marks may be answered in any order, and each answer knows only of those that went out before it. */
    moveSign(id: number, nextEpisode: number) {
      if (number < (signedBy.get(id) ?? 0) || isSeen(nextEpisode)) return;
      signedBy.set(id, number);
      showNextEpisode(id, nextEpisode);
    },
    /** The service knows of it now, and so the next episode. */
    settle(updatePending = false) {
      isSettled = true;
      if (updatePending) fichasJs.updatePendingEpisode(titleId, true);
      else if (isOverdrawn) askForNext();
    },
    vars: {
      untilAnswered: true,
      goesOut() {
        number = ++calls;
      },
      changes: [`episodes of ${titleId}` as const],
      // A season may be marked, and then one of its episodes unmarked.
      inTurn: episodeIds.map((id) => `episode ${id}`),
      showAgain() {
        isOverdrawn = true;
        if (isSettled) askForNext();
      },
    },
  };
}

/** Notes in the caches what has been seen, and shows how far the user has come. */
function keepViewed(titleId: number, episodeIds: number[], viewed: boolean): void {
  holdChange("episode", episodeIds, { user: { viewed } });
  for (const id of episodeIds) {
    const episode = fichasJs.episodeData[id];
    if (episode) episode.user = { ...episode.user, viewed };
  }
  const seasons = markInSeasons(fichasJs.seasonsData[titleId] ?? [], new Set(episodeIds), viewed);
  showSeasonsViewed(titleId, seasons);
  fichasJs.episodesProgressBar(titleId);
}

/** Counts an episode that was marked in a list of episodes to see. */
function countEpisode(titleId: number, wasViewed: boolean, viewed: boolean): void {
  const title = fichasJs.fichasData[titleId];
  if (!title) return;
  const available = title.availableEpisodes ?? 0;
  const seen = seenAfter(title.user.viewedAvailableEpisodes, available, wasViewed, viewed);
  title.user.viewedAvailableEpisodes = seen;
  showProgress(titleId, seen, available);
  changePendingTitle(titleId, (entry) => {
    entry.user = { ...entry.user, viewedAvailableEpisodes: seen };
    if (entry.episode) entry.episode.user = { ...entry.episode.user, viewed };
  });
}
