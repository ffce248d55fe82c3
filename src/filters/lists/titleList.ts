import type { Action } from "../../app/actions/action";
import { required, toList } from "../../app/api/door";
import type { EndpointsLike } from "../../app/api/endpoints";
import { type AnyList, type ListPlace, loadAnyList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { html, type Markup } from "../../app/templates/markup";
import type { GoBackInfo, MirvelaVars, PageIndex } from "../../app/types";
import type { FolderRecord, TitleListOptions, TitleRecord } from "../../titles/cards/cardModel";
import { fichasJs } from "../../titles/fichasJs";
import { layOutTitles } from "../../titles/grid/layOut";
import { rightTitles } from "../../titles/rightRecords";
import { actions } from "../../ui/actions";
import type { FilteredTitles } from "../endpoints";
import type { FilterChanges } from "../engine/filterRecord";
import { applyFilters, type FilteredPage, keepShortcuts, sentFilters, setShortcuts, showPanel } from "./filteredPage";
import { showType } from "./typeTabs";

/** How a list of titles looks. */
export interface TitleListLook {
  /** Asks for more; a list without it ends with its first answer. */
  more?: Action;
  /** `listView` makes rows of the cards. */
  cards?: TitleListOptions;
  /** Stands in the place of a list without titles. */
  empty?: Markup;
}

/** A filtered list of titles; `Result` is what its endpoint answers. */
export type TitleList<Result extends FilteredTitles = FilteredTitles> = TitleListLook &
  EndpointsLike<{ type: "get"; answer: { result: Result } }> &
  Pick<AnyList, "errors"> &
  Pick<MirvelaVars, "brings"> & {
    /** The service sends all titles at once. */
    whole?: boolean;
    /** Takes what else an answer holds, before its titles are drawn. */
    answered?(result: Result, place: ListPlace): void;
    /** The titles as they are to be drawn, with such as their positions or a button that removes them. */
    prepare?(titles: Result["fichas"], place: ListPlace): TitleRecord[];
    /** Stands before each further part. */
    between?(place: ListPlace): Markup;
    drawn?(place: ListPlace): void;
  };

const titlesPerRequest = 40;
const noResult = html`No hay ningún resultado, pruebe cambiando los parámetros del filtrado.`;

/** Operations declare their types: those of a page's list hang on its operations in turn. */
export type TitlesLoader = (values?: FilterChanges, scrollToTop?: boolean, force?: boolean) => void;

/** The loader of a page with type tabs and a panel: asks for the titles anew when the values change what they are filtered by. */
export function titlesLoader<Result extends FilteredTitles>(page: FilteredPage, list: TitleList<Result>): TitlesLoader {
  return (values = {}, scrollToTop = true, force = false) => {
    if (!applyFilters(page, values) && !force) return;
    if (scrollToTop) mirvela.scrollToTop(true);
    showType();
    loadTitles(list);
  };
}

/** Asks for the current page's titles by its filters, and draws them into its element of class `titleList`. */
export function loadTitles<Result extends FilteredTitles>(list: TitleList<Result>, more = false): void {
  loadAnyList(
    {
      name: list.name,
      version: list.version,
      params: { ...sentFilters(), limit: !list.whole && titlesPerRequest },
      vars: { allowAnonymous: true, brings: list.brings },
      errors: list.errors,
      show: (answer, place) => showAnswer(list, required(answer.result) as Result, place),
      failed: ({ index }) => keepShortcuts(index),
    },
    more,
  );
}

function showAnswer<Result extends FilteredTitles>(list: TitleList<Result>, result: Result, place: ListPlace): void {
  const { index, more } = place;
  result.fichas = rightTitles(result.fichas);
  fichasJs.setFichasData(result.fichas, list.cards?.filtered);
  list.answered?.(result, place);
  const titles = list.prepare?.(result.fichas, place) ?? result.fichas;
  if (more) appendTitles(index, titles, list, list.between?.(place));
  else showTitles(index, titles, list);
  if (!more) setShortcuts(index, toList(result.shortcutsFilters));
  list.drawn?.(place);
}

type Titles = (TitleRecord | FolderRecord)[];

const listOf = (index: PageIndex) => onPage(index, ".titleList");

/** Draws these titles in the place of those that a page's element of class `titleList` shows. */
export function showTitles(index: PageIndex, titles: Titles, { cards, more, empty = noResult }: TitleListLook = {}): void {
  const markup = titles.length ? fichasJs.fichasToHtml(titles, cards) : mirvela.emptyContent(empty);
  const list = listOf(index);
  if (list) list.innerHTML = mirvela.component("title_list", { titles: markup, rows: cards?.listView, more }, false);
  layOutTitles(index);
}

export function appendTitles(index: PageIndex, titles: Titles, { cards }: TitleListLook, before = html``): void {
  const markup = before + fichasJs.fichasToHtml(titles, cards);
  listOf(index)?.querySelector(".cb")?.insertAdjacentHTML("beforebegin", markup);
  layOutTitles(index);
}

/** What a page of titles does when the user comes back to it. */
export function returnToTitles(info: GoBackInfo, page?: FilteredPage): void {
  if (info.windowSizeChanged || info.fichasLoadedInAnotherIndex) {
    // Cards are measured in the tab page where the tabs now put it.
    actions.tabPosition();
    layOutTitles();
  }
  if (page) showPanel(page);
}
