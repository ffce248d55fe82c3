import type { Action } from "../../app/actions/action";
import { required, toList } from "../../app/api/door";
import type { EndpointsLike } from "../../app/api/endpoints";
import { type ListPlace, loadAnyList } from "../../app/api/pagedList";
import { mirvela } from "../../app/mirvela";
import { html } from "../../app/templates/markup";
import { fichasJs } from "../../titles/fichasJs";
import { rightTitles } from "../../titles/rightRecords";
import type { FilteredTitles } from "../endpoints";
import { setShortcuts } from "./filteredPage";

/** A filtered list of titles that goes on while the user scrolls. */
export type TitleList = EndpointsLike<{ type: "get"; answer: { result: FilteredTitles } }> & {
  /** Asks for more. */
  more: Action;
};

const titlesPerRequest = 40;
const noResult = html`No hay ningún resultado, pruebe cambiando los parámetros del filtrado.`;

/** Asks for the current page's titles by its filters, and draws them into its element of class `titleList`. */
export function loadTitles({ name, version, more: operation }: TitleList, more = false): void {
  const { data } = mirvela.currentPageData;
  loadAnyList(
    {
      name,
      version,
      params: { ...data.currentFilters, limit: titlesPerRequest },
      vars: { allowAnonymous: true },
      show: (answer, place) => showTitles(required(answer.result) as FilteredTitles, place, operation),
      // Without an answer the panel no longer promises suggestions.
      failed: ({ index }) => setShortcuts(index, mirvela.getPageData(index)?.data.shortcutsFilters ?? []),
    },
    more,
  );
}

function showTitles(result: FilteredTitles, { index, more }: ListPlace, operation: string): void {
  const fichas = rightTitles(result.fichas);
  fichasJs.setFichasData(fichas);
  const titles = fichasJs.fichasToHtml(fichas);
  const list = document.querySelector(`${mirvela.pageSelect(index)} .titleList`);
  if (more) {
    list?.querySelector(".cb")?.insertAdjacentHTML("beforebegin", titles);
  } else {
    const values = { titles: titles || mirvela.emptyContent(noResult), more: operation };
    if (list) list.innerHTML = mirvela.component("title_list", values, false);
    setShortcuts(index, toList(result.shortcutsFilters));
  }
  fichasJs.fichasResize(false, true, index);
  fichasJs.fichasIsVisible(false, true, index);
}
