import { mirvela } from "../../app/mirvela";
import { pageElement } from "../../app/pages/onPage";
import { openPages, pageData } from "../../app/pages/pageData";
import type { PageIndex } from "../../app/types";
import { actions } from "../../ui/actions";
import type { List } from "../records";

/** Other answers name a list by little more than its name; that is too little for a header. */
export function cachedList(listId: number): List | undefined {
  const known = actions.listsData[listId];
  return known?.images && known.by ? (known as List) : undefined;
}

/** The open pages that show that list. It may have been opened anew since a call about it went out. */
export const pagesOfList = (listId: number) =>
  openPages("list").flatMap(({ index, data }) => (data.list?.id === listId ? [{ index, data, list: data.list }] : []));

/** Writes what is known of a list into its page, and its name into its cards on all pages. */
export function showList(index: PageIndex, listId: number): void {
  const list = cachedList(listId);
  const page = pageElement(index);
  const info = page?.querySelector(".listInfo");
  if (!list || !page || !info) return;
  const description = pageData("list", index)?.list?.description.trim();
  info.innerHTML = mirvela.component("list_info", { ...actions.processLists([list])[0], description }, false);
  const names = [...page.querySelectorAll(".headerTitle > div"), ...document.querySelectorAll(`.list--${listId} .listsTitle`)];
  for (const name of names) name.textContent = list.name;
}
