/*
 * Lets the user tick friends and recommend one title to them. `load` keeps the title's id in the
 * page data, opens an action sheet about the title and fills the list of friends when they arrive.
 * The ticks live only in the rows themselves, where `recommendFicha` reads them when it sends. The
 * sheet is tied to the page by hand: `goBack` opens it again and `leaving` hides it.
 */
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { toList } from "../../app/api/door";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { searchText } from "../../app/values/text";
import { fichasJs } from "../../titles/fichasJs";
import { actions } from "../../ui/actions";
import { searchField } from "../../ui/fields/searchField";
import { objectTo } from "../../ui/overlays/tell";
import template from "./recommend_ficha.page.hbs";
import "./recommendTitle.css";

registerComponents(import.meta.glob(["./recommend_friends.hbs", "./action_sheet_recommend_ficha.hbs"], { eager: true }));

/** The user's friends, to tick those who should see a title. */
export default {
  template,

  load({ id }) {
    const { index } = mirvela.currentPageData;
    // "Recargar" must not take away the ticks.
    if (rowsOf(index).length) return;
    // Kept because `goBack` and `recommendFicha` are given no id.
    pageData("recommend_ficha")!.fichaId = id;
    showTitle(id);
    mirvela.content("recommend_ficha", mirvela.template("recommend_ficha", false));
    searchField(index)!.oninput = () => recommendFichaUpdateInput(index);
    ask({
      name: "friends",
      version: "v1",
      fillsPage: true,
      done({ result }) {
        const list = listOf(index);
        // The list is missing if the page has gone before the answer.
        if (!list) return;
        list.innerHTML = mirvela.component("recommend_friends", { friends: toList(result) }, false);
        actions.checkboxEvents();
        // The user may have typed before the friends came, so the new rows are filtered at once.
        recommendFichaUpdateInput(index);
      },
    });
  },

  goBack() {
    showTitle(pageData("recommend_ficha")!.fichaId!);
    actions.checkboxEvents();
  },

  // A notification may open another page over this one.
  leaving: () => actions.actionSheetHide(),
} satisfies PageScript<"recommend_ficha">;

const listOf = (index: PageIndex) => onPage(index, ".recommendFicha");
const rowsOf = (index: PageIndex) => [...(listOf(index)?.querySelectorAll<HTMLElement>(".listSingleItem") ?? [])];

function showTitle(id: number): void {
  // A sheet of this kind that is still open is kept, not opened a second time.
  if (document.querySelector(".actionSheet:not(.hide) .recommendFichaButtons")) return;
  // The title may not be in the cache; the sheet then opens without name and image, and `filter`
  // drops the missing parts of the subtitle.
  const title = fichasJs.fichasData[id];
  actions.actionSheet({
    title: title?.title,
    subtitle: [title?.type, title?.year].filter(Boolean).join(" · "),
    image: title && mirvela.posterSize(title.poster, devicePixelRatio > 1 ? 400 : 200),
    html: mirvela.component("action_sheet_recommend_ficha", false),
    standar: true,
    fixedSize: true,
    bigHeader: true,
  });
}

/** Rows that are hidden keep their ticks. */
function recommendFichaUpdateInput(index: PageIndex): void {
  const query = searchField(index)?.value ?? "";
  const rows = rowsOf(index);
  for (const row of rows) row.style.display = searchText(query, row.textContent) ? "" : "none";
  const nobody = listOf(index)?.querySelector<HTMLElement>(".emptyFriendsResult");
  // An empty `display` means a visible row. The notice is hidden as soon as one row matches, and
  // shown when none does or when there are no rows at all.
  if (nobody) nobody.style.display = rows.some(({ style }) => !style.display) ? "none" : "";
}

function recommendFicha(): void {
  const { index } = mirvela.currentPageData;
  const fichaId = pageData("recommend_ficha")?.fichaId;
  // Looks at the ticks and not at `display`, so friends whom the search field has filtered out are
  // included.
  const friendsId = rowsOf(index).flatMap((row) => (row.querySelector(".checkbox.active") ? Number(row.dataset.id) : []));
  if (!fichaId || !friendsId.length) {
    objectTo("recommendFicha", html`Seleccione al menos a 1 usuario.`, 6, false);
    return;
  }
  // The title's id travels in the query and the friends in the body, as the endpoint declares.
  sendForm({
    name: "recommend",
    version: "v1",
    vars: { getVars: { fichaId } },
    params: { friendsId },
    // Goes back only if this page is still in front; otherwise it would close whatever the user
    // has opened since.
    done: () => void (mirvela.currentPageData.index === index && mirvela.goBack()),
  });
}

const operations = { recommendFicha };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
