import { rightTitles } from "../rightRecords";
import "./cards.css";
import "../rows/listRow.css";
import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import type { Markup } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import type { IconName } from "../../ui/styles/icons";
import { fichasJs } from "../fichasJs";
import { withOwnChanges } from "../marks/ownChanges";
import type { Ficha, FichaUser, Folder } from "../records";
import { folderEntry, type Surroundings, titleEntry } from "./cardEntry";
import { shownPosterSize } from "./posters";

/** How a list draws its titles; whatever is absent is off. */
export interface TitleListOptions {
  /** Draws only the first records; 0 draws all. */
  limit?: number;
  /** The page whose filter folders pass on when they open. */
  filtered?: PageIndex | false;
  hideCurrentMarked?: boolean;
  opacitChangeMarked?: boolean;
  /** Where to watch the embedded episode instead of the title. */
  availableEpisode?: boolean;
  hideYear?: boolean;
  hideAvailability?: boolean;
  markEpisode?: boolean;
  opacitViewedEpisode?: boolean;
  isPendingEpisode?: boolean;
  showFichaType?: boolean;
  /** The kind of title behind its year. */
  showFichaTypeSecond?: boolean;
  showEpisodeName?: boolean;
  compactList?: boolean;
  bigList?: boolean;
  /** Rows instead of cards. */
  listView?: boolean;
  listActionButton?: ListRowAction;
  hideTitle?: boolean;
  /** 50 makes thumbnails. */
  size?: number;
}

/** A row's button, or what a swipe to one side does. */
export interface ListRowAction {
  function: Action;
  /** Ground of a swipe side. */
  color?: string;
  /** The picture: a glyph, else a file of the app, else an address. */
  materialIcon?: IconName;
  icon?: string;
  image?: string;
  iconSize?: number;
  class?: string;
}

/** What a screen may add to a title before it draws it. */
export interface CardExtras {
  class?: string;
  /** The mark by which the title came into its list, where the user may have changed it since. */
  listMark?: FichaUser["marked"];
  /** Runs after the title has been opened. */
  onclick?: Action;
  /** Makes the card one to choose: a tap runs this and nothing else, and the class `active` ticks it. */
  pick?: Action;
  /** A button that removes the title from what the screen shows. */
  cross?: { function: Action; title?: string };
  /** Takes the place of the season and episode before the name. */
  episodeComment?: string;
  seasonRange?: { start: number; end: number };
  /** Rank and right-hand column of a row. */
  position?: number;
  positionGroup?: string;
  listRight?: { min?: boolean; text1?: string | number } & (
    | { text2: string; text3: string }
    | { text2?: Markup; text3?: undefined }
  );
}

export type TitleRecord = Ficha & CardExtras;
export type FolderRecord = Folder & Pick<CardExtras, "position" | "positionGroup">;

/** The others of a list are empty until it is measured, which shows them as the user comes near. */
const LAID_OUT_AT_ONCE = 6;

const members = {
  /** Draws titles and folders as cards, or as rows; the screen then sizes them (`fichasResize`) and measures them. */
  fichasToHtml(titles: (TitleRecord | FolderRecord)[], options: TitleListOptions = {}): Markup {
    const around: Surroundings = {
      isDark: mirvela.inDarkTheme(),
      posterSize: shownPosterSize(),
      resize: mirvela.posterSize,
      isRequested: (titleId) => fichasJs.fichaImageIsShown.has(titleId),
    };
    const drawn = rightTitles(titles).slice(0, options.limit || undefined);
    const fichas = drawn.map((each, i) => {
      if (each.isFolder) return folderEntry(each, options, around);
      const episode = each.episode && withOwnChanges(each.episode, "episode");
      const entry = titleEntry({ ...withOwnChanges(each), episode }, options, around);
      return i < LAID_OUT_AT_ONCE ? entry : { ...entry, classes: `${entry.classes} fichas--far` };
    });
    const list = {
      ...options,
      filtered: options.filtered ?? false,
      hideCurrentMarked: Number(Boolean(options.hideCurrentMarked)),
      opacitChangeMarked: Number(Boolean(options.opacitChangeMarked)),
      fichas,
    };
    return mirvela.component(options.listView ? "fichas_body_list" : "fichas_body", list, false);
  },
};

export type CardModel = typeof members;
Object.assign(fichasJs, members);
