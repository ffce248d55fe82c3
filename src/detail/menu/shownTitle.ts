import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import type { OptionalIndex, PageIndex } from "../../app/types";

/** What the actions on a title read from the data of its screen, and from those of its seasons and episodes. */
export interface TitleFacts {
  fichaId: number;
  title: string;
  /** On the screens of seasons and episodes, in the place of `title`. */
  fichaTitle: string;
  isSerie: boolean;
  url: string;
  urlShort: string;
  status: string;
  endStatus: string;
  externalLinks: { name?: string; link: string }[];
  episodesSource: string;
  userNote: Markup;
  userNoteMarkdown: string;
}

/** Those of the page on screen, unless another is named. */
export const shownTitle = (index: OptionalIndex = mirvela.currentPageData.index): Partial<TitleFacts> =>
  (mirvela.getPageData(index)?.data ?? {}) as Partial<TitleFacts>;

/** Brings what the service has changed to the page that asked for it, unless the user has left that. */
export function reloadIfShown(index: PageIndex): void {
  if (mirvela.currentPageData.index === index) mirvela.reloadPage();
}
