/*
 * Derives from a title or folder record the values its template shows: classes, calls, texts,
 * pictures and progress. titleEntry first settles mark and episode, then asks for the row's button
 * and swipe, since the classes depend on whether these exist, and last lays the results over a
 * copy of the record. Theme, poster size and the like arrive as a parameter, so the same record
 * can be drawn for other surroundings.
 */
import { type Action, action, steps } from "../../app/actions/action";
import { hexColor, pictureStyle } from "../../ui/content/picture";
import { episodePicture, percentage, progressText } from "../marks/episodeRules";
import { markImage, markName } from "../marks/markKinds";
import { ratingText } from "../rating/ratingText";
import type { Availability } from "../records";
import { folderClasses, titleClasses } from "./cardClasses";
import type { FolderRecord, ListRowAction, TitleListOptions, TitleRecord } from "./cardModel";
import { infoText, titleLabels } from "./cardTexts";

/** What a card's look depends on besides its title. */
export interface Surroundings {
  isDark: boolean;
  posterSize: number;
  resize(address: string, size: number): string;
  /** The poster has been asked for earlier in this run. */
  isRequested(titleId: number): boolean;
}

/** A title as the card and row templates read it. */
export function titleEntry(title: TitleRecord, options: TitleListOptions, around: Surroundings) {
  const { id, user, episode, rating, position } = title;
  const marked = user?.marked ?? "";
  // Without a mark of its list a title counts as still belonging there. With listMark "pending"
  // and the user's mark now empty, hasLeft is true.
  const listMark = title.listMark ?? marked;
  const hasLeft = listMark !== marked;
  const viewedEpisode = Boolean(episode?.user?.viewed);
  const episodeId = episode?.id || false;
  // Gives the id or false, and false stands for no episode in the calls and classes below.
  const markEpisodeId = Boolean(options.markEpisode) && episodeId;
  const opacitViewedEpisode = Boolean(options.opacitViewedEpisode) && episodeId;
  const { button, swipe } = rowActions(markEpisodeId, viewedEpisode, options, around.isDark);
  const state = { opacitViewedEpisode, viewedEpisode, hasLeft, hasButton: Boolean(button), canSwipe: Boolean(swipe) };
  // The record is spread first, so that the derived poster, year, listMark and offers replace its
  // raw ones. A card to choose has pick in place of opening the title, and a title that has left
  // its list shows its mark even where the list hides it.
  return {
    ...title,
    ...offersToDraw(options.hideAvailability ? [] : title.availableIn, Boolean(options.listView)),
    ...seenOf(title),
    classes: titleClasses(title, options, state),
    open: title.pick ?? steps(action("fichasJs.loadFicha", id), title.onclick),
    openMenu: action("fichasJs.changeMarkedMenu", false, id, true, markEpisodeId),
    openOffers: action("fichasJs.availablePopup", id, Boolean(options.availableEpisode) && episodeId, Boolean(markEpisodeId)),
    ratingRound: rating === undefined ? "" : ratingText(rating),
    listMark,
    markedName: markName(marked),
    markedImage: markImage(options.hideCurrentMarked && !hasLeft ? "" : marked),
    poster: around.resize(title.poster, around.posterSize),
    posterColor: hexColor(title.posterColor),
    posterHide: !around.isRequested(id),
    year: !options.hideYear && title.year,
    showEpisodeMark: Boolean(options.isPendingEpisode && markEpisodeId),
    viewedEpisode,
    labels: titleLabels(title),
    info: infoText(title, options),
    positionGroup: title.positionGroup ?? digits(position),
    listActionButton: button,
    fichasSwipeActionLeft: swipe,
    fichasSwipeActionRight: swipe,
  };
}

/** A folder shows its first titles. */
export function folderEntry(folder: FolderRecord, options: TitleListOptions, { resize }: Surroundings) {
  // A position of 12 gives the group "2"; an absent position counts as 0 and gives "1". A group
  // set by the screen goes before both.
  return {
    ...folder,
    classes: folderClasses(folder, options),
    fichas9: folder.fichas.slice(0, 9).map(({ title, poster }) => ({ title, poster100: resize(poster, 100) })),
    positionGroup: folder.positionGroup ?? digits(folder.position),
  };
}

/** Long ranks are written smaller. */
const digits = (position = 0): string => String(String(position).length);

/** Cards have room for two offers; a dot stands for more, and for offers that the user has hidden. */
export function offersToDraw(offers: Availability[] = [], all: boolean) {
  // The class below is built from the full list and the drawn offers from this one, so a hidden
  // offer still counts towards the dot. With no offers at all the class is "available--0".
  const visible = offers.filter(({ user }) => !user.hide);
  const someHidden = visible.length < offers.length ? " available--h" : "";
  return {
    availableIn: all ? visible : visible.slice(0, 2),
    availableClass: `available--${Math.min(offers.length, 5)}${someHidden}`,
  };
}

/** How much of a series the user has seen. */
function seenOf({ user, availableEpisodes = 0 }: TitleRecord) {
  // The user's count may exceed the available one, and the cap keeps the bar from going below 0.
  const viewed = Math.min(user?.viewedAvailableEpisodes ?? 0, availableEpisodes);
  const progress = percentage(viewed, availableEpisodes);
  // The number is rounded for reading; the bar gets the unseen share unrounded. For 1 of 8 that is
  // 13 and 87.5.
  return { progressText: progressText(viewed, availableEpisodes), progress: Math.round(progress), progressBar: 100 - progress };
}

type DrawnAction = ListRowAction & { style?: string };

/** In a big row with an episode to see, the button marks it or takes the mark back; a swipe marks it. */
function rowActions(
  episodeId: number | false,
  viewed: boolean,
  { listActionButton, isPendingEpisode, bigList }: TitleListOptions,
  isDark: boolean,
): { button?: DrawnAction; swipe?: DrawnAction } {
  // A button given by the screen is kept in every row, whether or not there is an episode to mark.
  const given = listActionButton && withPicture(listActionButton);
  if (!episodeId || !isPendingEpisode || !bigList) return { button: given };
  // The id comes from titleEntry and is false unless the list marks episodes, so the check above
  // also covers that option.
  const mark = (seen: boolean): Action => action("fichasJs.markEpisode", false, episodeId, seen, true);
  const icon = episodePicture(viewed, isDark);
  const own = { function: mark(!viewed), icon, iconSize: 24, class: `markEpisodeList--${episodeId}` };
  const swipe = { function: mark(true), color: "#f77f00", icon: "episode_dark.svg", iconSize: 36 };
  // The screen's button goes before the episode's own, but the swipe stays, so such a row can
  // still mark its episode.
  return { button: given ?? withPicture(own), swipe: withPicture(swipe) };
}

/**
 * Works on a copy, because the same options object serves all rows of a list.
 */
const withPicture = (row: ListRowAction): DrawnAction => ({ ...row, style: pictureStyle(row) });
