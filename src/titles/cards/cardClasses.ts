import type { FolderRecord, TitleListOptions, TitleRecord } from "./cardModel";

/** By these classes later changes find all cards of a title or an episode, on every page. */
export interface CardState {
  /** The episode whose viewing dims the card. */
  opacitViewedEpisode: number | false;
  viewedEpisode: boolean;
  /** The title no longer has the mark of its list. */
  hasLeft: boolean;
  hasButton: boolean;
  canSwipe: boolean;
}

export function titleClasses(title: TitleRecord, options: TitleListOptions, state: CardState): string {
  const { size, isPendingEpisode, listView, bigList } = options;
  const { opacitViewedEpisode: episodeId } = state;
  return joined(
    ...listClasses(options),
    state.hasButton && "fichasListActionButton",
    state.canSwipe && "fichasListSwipeActionActive",
    `ficha--${title.id}`,
    isPendingEpisode && "ficha--isPendingEpisode",
    episodeId && `ficha--opacitViewedEpisode--${episodeId}`,
    episodeId && state.viewedEpisode && "opacitViewedEpisode",
    options.opacitChangeMarked && state.hasLeft && "opacityChangeMarked",
    title.isSerie && "serie",
    (size || listView) && `fichaSize--${size || 50}`,
    listView && (bigList ? "fichaSize--72--2" : "fichaSize--50--2"),
    title.class,
  );
}

export const folderClasses = ({ id }: FolderRecord, options: TitleListOptions): string =>
  joined(...listClasses(options), `folder--${id}`, "folder");

const listClasses = ({ listView, compactList, bigList }: TitleListOptions) => [
  "fichas",
  listView && "fichasList",
  listView && compactList && "fichasListCompact",
  listView && bigList && "fichasListBig",
];

const joined = (...classes: (string | false | 0 | undefined)[]): string => classes.filter(Boolean).join(" ");
