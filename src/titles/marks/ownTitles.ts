import type { PageIndex } from "../../app/types";
import type { TitleListOptions } from "../cards/cardModel";
import type { Ficha, Folder } from "../records";

/**
 * What each page with the user's own titles shows: by section (`episode`, `movie` ...) and group (`pending` ...), false where
 * nothing has been loaded. The screens fill it and draw from it.
 */
export const myFichasCurrent: Record<PageIndex, Record<string, Record<string, (Ficha | Folder)[] | false>>> = {};

/** Cards in a list of one mark don't show it, and are dimmed once they have another. */
export const markedCards: TitleListOptions = { hideCurrentMarked: true, opacitChangeMarked: true };

/** Episodes to see are drawn the same way by every list that shows them. */
export const pendingCards: TitleListOptions = {
  ...markedCards,
  availableEpisode: true,
  markEpisode: true,
  opacitViewedEpisode: true,
  isPendingEpisode: true,
};
export const pendingRows: TitleListOptions = { ...pendingCards, listView: true, showEpisodeName: true, bigList: true };

/** Changes a title wherever it stands with its next episode to see. */
export function changePendingTitle(titleId: number, change: (title: Ficha) => void): void {
  for (const sections of Object.values(myFichasCurrent)) {
    for (const entry of sections.episode?.pending || []) if (!entry.isFolder && entry.id === titleId) change(entry);
  }
}
