/** The grid of a list's page, which starts folded so that the comments are within reach. */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import type { PageIndex } from "../../app/types";
import { appendTitles, showTitles, type TitleListLook } from "../../filters/lists/titleList";
import type { TitleRecord } from "../../titles/cards/cardModel";
import { fichasJs } from "../../titles/fichasJs";
import { cardSizes } from "../../titles/grid/sizingRules";
import { asItIsNow } from "../../titles/grid/strip";
import { askToConfirm } from "../../ui/overlays/confirm";
import { pagesOfList } from "./listHeader";
import { mayRemove } from "./listRules";

const FOLDED_ROWS = 4;

export const listLook: TitleListLook = { empty: html`No hay ninguna ficha.` };

/**
 * The folded length follows the width of the window: with 5 columns it is 4 * 5 = 20 titles, so it
 * is worked out anew at each use rather than kept.
 */
function foldedCount(): number {
  const { left, right } = mirvela.safeArea;
  return FOLDED_ROWS * cardSizes(fichasJs.fichasSize(-14, innerWidth - left - right)).columns;
}

/** Those of a page's titles that it shows, each with a cross where the user may remove it. */
export function shownTitles(index: PageIndex): TitleRecord[] {
  const { list, titles = [], isUnfolded } = pageData("list", index)!;
  // An end of undefined makes `slice` run to the last title, so an unfolded page gets them all.
  return titles.slice(0, isUnfolded ? undefined : foldedCount()).map((title) => ({
    ...(asItIsNow(title) as TitleRecord),
    cross:
      list && mayRemove(list, mirvela.user?.id, title.by) ? { function: action("removeFichaFromList", title.id) } : undefined,
  }));
}

export function showUnfoldButton(index: PageIndex): void {
  const { titles = [], isUnfolded } = pageData("list", index)!;
  const button = onPage(index, ".listShowAllFichas");
  if (!button) return;
  const folded = titles.length - foldedCount();
  // With 33 titles and 20 places the button offers "Ver más (13)". With 20 titles or fewer the
  // difference is zero or negative, and there is nothing to unfold.
  button.hidden = folded <= 0;
  button.textContent = isUnfolded ? "Ver menos" : `Ver más (${folded})`;
}

/** Draws a page's titles anew, once they have come. */
function redrawTitles(index: PageIndex = mirvela.currentPageData.index): void {
  // `shownTitles` takes missing titles for an empty array, so without this check a page still
  // waiting for them would be drawn as an empty list.
  if (!pageData("list", index)?.titles) return;
  showTitles(index, shownTitles(index), listLook);
  showUnfoldButton(index);
}

/** On the list in front, whose rows have got another length or are enough. */
export function foldTitles(): void {
  pageData("list")!.isUnfolded = false;
  redrawTitles();
}

function listShowAllFichas(): void {
  const { index } = mirvela.currentPageData;
  const data = pageData("list")!;
  if (!data.isUnfolded) {
    // The flag must change before `shownTitles` is called. With 33 titles and 20 places it then
    // gives 33, of which the last 13 are appended below the cards already there; with the flag
    // still false it would give 20, and nothing would be left to append.
    data.isUnfolded = true;
    appendTitles(index, shownTitles(index).slice(foldedCount()), listLook);
    showUnfoldButton(index);
  } else {
    foldTitles();
    // Else the user would find himself somewhere among the comments.
    document.querySelector(".mainPage .listShowAllFichas")?.scrollIntoView({ block: "center" });
  }
}

/**
 * The first call only asks. The confirm button's action calls again with true, and that run takes
 * the title out and sends the request.
 */
function removeFichaFromList(titleId: number, confirmed = false): void {
  const data = pageData("list");
  if (!data?.list) return;
  if (!confirmed) {
    const remove = action("removeFichaFromList", titleId, true);
    askToConfirm({
      header: "Eliminar ficha de la lista",
      text: "¿Seguro que quiere eliminar la ficha de la lista?",
      verb: "Eliminar",
      confirmed: remove,
      height: 208,
    });
    return;
  }
  const listId = data.list.id;
  // Looks up the open pages at each run, so it also reaches one opened later.
  const showAgain = () => {
    for (const { index, data: shown } of pagesOfList(listId)) {
      // Makes a repeated run harmless, as a page that has already lost the title is not drawn
      // again. On a folded page the redraw moves the next title up: 33 titles become 32, 20 stay
      // in view and the button says 12.
      if (!shown.titles?.some(({ id }) => id === titleId)) continue;
      shown.titles = shown.titles.filter(({ id }) => id !== titleId);
      redrawTitles(index);
    }
  };
  showAgain();
  const params = { fichaId: titleId, listsIdRemove: [listId] };
  const vars = { type: "set", method: "POST", changes: [`list ${listId}`], showAgain } as const;
  ask({ name: "add_ficha_to_lists", version: "v1", vars, params });
}

const operations = { listShowAllFichas, removeFichaFromList };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
