import type { ListPlace } from "../app/api/pagedList";
import { pageElement } from "../app/pages/onPage";
import type { Markup } from "../app/templates/markup";
import { registerComponents } from "../app/templates/templates";

registerComponents(import.meta.glob("./messaging_list.hbs", { eager: true }));

/** Puts rows into the `messaging_list` of the page that asked for them: in place of what it shows, or below it. */
export function showRows(rows: Markup, { index, more }: Pick<ListPlace, "index" | "more">): void {
  const page = pageElement(index);
  const list = page?.querySelector(".messagingRows");
  if (!list) return;
  page!.querySelector(".loadingContent")?.remove();
  if (more) list.insertAdjacentHTML("beforeend", rows);
  else list.innerHTML = rows;
}
