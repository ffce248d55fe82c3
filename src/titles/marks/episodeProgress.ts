import { fichasJs } from "../fichasJs";
import { countReleased, percentage, progressText } from "./episodeRules";

const members = {
  fichaAvailableEpisodes(titleId: number): { availableEpisodes: number; viewedEpisodes: number } {
    return countReleased(fichasJs.seasonsData[titleId] ?? [], fichasJs.fichasData[titleId]?.lastAvailableEpisode);
  },

  /** Sets the title's progress bars, unless only the percentage that the user has seen is wanted. */
  episodesProgressBar(titleId: number, animate = true, computeOnly = false): number {
    if (!fichasJs.seasonsData[titleId]) return 0;
    const { availableEpisodes, viewedEpisodes } = fichasJs.fichaAvailableEpisodes(titleId);
    const seen = percentage(viewedEpisodes, availableEpisodes);
    if (computeOnly) return seen;
    for (const bar of document.querySelectorAll(`.fichaProgressBar--${titleId}`)) {
      bar.classList.toggle("active", viewedEpisodes > 0);
      if (animate) bar.classList.add("animation");
      fillBar(bar, seen);
    }
    return seen;
  },
};

export type EpisodeProgress = typeof members;
Object.assign(fichasJs, members);

/** The inner bar has full length and is drawn out to the left. */
function fillBar(bar: Element | null, percent: number): void {
  const inner = bar?.firstElementChild as HTMLElement | null | undefined;
  if (inner) inner.style.transform = `translateX(${percent - 100}%)`;
}

/** Writes the progress of a series into its big rows of episodes to see. */
export function showProgress(titleId: number, seen: number, available: number): void {
  const percent = percentage(seen, available);
  for (const row of document.querySelectorAll(`.ficha--${titleId}.ficha--isPendingEpisode.fichasListBig`)) {
    const share = document.createElement("span");
    share.textContent = `${Math.round(percent)}%`;
    row.querySelector(".fichaListProgress")?.replaceChildren(progressText(seen, available), share);
    fillBar(row.querySelector(".fichaListProgressBar"), percent);
  }
}
