/*
 * Lets the user tick the lists that are to hold one title or several, and sends that choice.
 * `load` puts up the sheet with the buttons at once and asks for the lists; their rows are drawn
 * into the page when the answer comes, and `enableChoice` then frees the button. `addToLists`
 * reads the ticks back from the rows, so the page itself holds the choice. After a successful
 * send, pages of changed lists in the history are marked stale before this page is left.
 */
import "./addToLists.css";
import { addToScope } from "../../app/actions/scope";
import { ask } from "../../app/api/ask";
import { required } from "../../app/api/door";
import { sendForm } from "../../app/api/sendForm";
import { mirvela } from "../../app/mirvela";
import { leavePage } from "../../app/pages/leavePage";
import { onScreen, pageContent } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import type { ParametersOf } from "../../app/pages/screens";
import { html } from "../../app/templates/markup";
import { registerComponents } from "../../app/templates/templates";
import type { PageScript } from "../../app/types";
import { searchText } from "../../app/values/text";
import { shownPosterSize } from "../../titles/cards/posters";
import { fichasJs } from "../../titles/fichasJs";
import { floatTab } from "../../titles/floatingTabs/floatTab";
import { actions } from "../../ui/actions";
import type { ActionSheetOptions } from "../../ui/overlays/actionSheet";
import { objectTo, tell } from "../../ui/overlays/tell";
import { keepLists, ownGroups } from "../lists/listCards";
import template from "./add_to_lists.page.hbs";

registerComponents(import.meta.glob("./action_sheet_add_to_lists.hbs", { eager: true }));

type Titles = ParametersOf<"add_to_lists">;

/**
 * Reads the page in front, so it gives this page's titles only while no other page has been opened
 * over it.
 */
const openedWith = () => mirvela.currentPageData.parameters as Titles;
/**
 * The selector asks for this page's own buttons, so an open sheet of another kind is left alone.
 */
const hideSheet = () => document.querySelector(".actionSheetStandar:not(.hide) .addToListsButtons") && actions.actionSheetHide();

/** Puts one title or several into the user's lists, and takes one out of them. */
export default {
  template,

  load(titles) {
    const { index } = mirvela.currentPageData;
    // "Recargar" must not take away the ticks.
    if (onScreen(".listsCheckbox").length) return;
    showSheet();
    mirvela.event(".mainPage .headerTitle input", "input", addToListsUpdateInput);
    ask({
      name: "my_lists",
      version: "v1.3",
      vars: { subject: `lists to add to ${index}`, brings: ["list"], fillsForm: true },
      params: "id" in titles ? { fichaId: titles.id } : { permissionToAdd: true },
      fillsPage: true,
      done({ result }) {
        const groups = ownGroups.slice(0, 2).map(([key, heading, empty]) => ({
          heading,
          empty,
          lists: actions.processLists(keepLists(required(result)[key]), false),
        }));
        const content = pageContent(index);
        if (content) content.innerHTML = mirvela.template("add_to_lists", { groups }, false);
        // `enableChoice` works on what is on screen. If another page is in front by now, `goBack`
        // does this step later through `showSheet`.
        if (index === mirvela.currentPageData.index) enableChoice();
      },
    });
  },

  // A notification may open another page over this one.
  leaving: hideSheet,
  goBack: showSheet,
} satisfies PageScript<"add_to_lists">;

/**
 * Closes an earlier sheet of this page before it opens a new one, so that `load` and `goBack` can
 * both call it. The last step matters on return, when the lists are already drawn and the new
 * button has to be freed again.
 */
function showSheet(): void {
  hideSheet();
  const buttons = mirvela.component("action_sheet_add_to_lists", false);
  actions.actionSheet({ ...sheetHeader(openedWith()), html: buttons, standar: true, fixedSize: true, bigHeader: true });
  floatTab.resize(false, true);
  enableChoice();
}

function sheetHeader(titles: Titles): ActionSheetOptions {
  const poster = (id: number) => mirvela.posterSize(fichasJs.fichasData[id]?.poster ?? "", shownPosterSize());
  if ("id" in titles) {
    const { title, type, year } = fichasJs.fichasData[titles.id] ?? {};
    return { title, subtitle: [type, year].filter(Boolean).join(" · "), image: poster(titles.id) };
  }
  // With six titles the heading counts 6, while the subtitle and the posters take the first four.
  const count = titles.fichasId.length;
  const first = titles.fichasId.slice(0, 4);
  return {
    title: `Añadir ${count} ${count === 1 ? "ficha" : "fichas"} a las listas`,
    subtitle: `${first.map((id) => fichasJs.fichasData[id]?.title ?? "").join(", ")}...`,
    images: first.map(poster),
  };
}

/** "Añadir" waits for the lists. */
function enableChoice(): void {
  // The sheet and the lists arrive separately. Until a group is drawn there is nothing to choose
  // from, and the button keeps its `disabled`.
  if (!onScreen(".addToListsGroup").length) return;
  document.querySelector(".actionSheet:not(.hide) .addToListsSend")?.removeAttribute("disabled");
  actions.checkboxEvents();
  addToListsUpdateInput();
}

function addToListsUpdateInput(): void {
  const text = document.querySelector<HTMLInputElement>(".mainPage .headerTitle input")?.value.trim() ?? "";
  const rows = onScreen(".listsCheckbox");
  for (const row of rows) row.classList.toggle("hidden", !searchText(text, row.querySelector(".listsTitle")!.textContent));
  // With a search text, a group without a matching row is hidden. Without one, each group stays in
  // view, even one that has no lists.
  for (const group of onScreen(".addToListsGroup")) {
    group.classList.toggle("hidden", text !== "" && !group.querySelector(".listsCheckbox:not(.hidden)"));
  }
  // The notice of no results shows only when there are rows and the search has hidden them all;
  // having no lists at all doesn't count as a failed search.
  onScreen(".emptyListsResult")[0]?.classList.toggle(
    "hidden",
    !rows.length || onScreen(".listsCheckbox:not(.hidden)").length > 0,
  );
}

function addToLists(): void {
  const { index } = mirvela.currentPageData;
  const titles = openedWith();
  const isOne = "id" in titles;
  const idsOf = (box: string) => onScreen(`.listsCheckbox:has(${box})`).map(({ dataset }) => Number(dataset.id));
  const listsIdAdd = idsOf(".checkbox.active");
  // Lists whose content this choice alters. For one title these are the rows where the tick
  // differs from `fichaInList`: a list that holds it and is now unticked counts, one that holds it
  // and stays ticked doesn't. For several titles each ticked list counts.
  const changed = idsOf(".checkbox").filter(
    (id) => listsIdAdd.includes(id) !== (isOne && Boolean(actions.listsData[id]?.fichaInList)),
  );
  // One title may be sent without a single tick, since that takes it out of the lists shown. For
  // several titles there would be nothing to do.
  if (!isOne && !listsIdAdd.length) {
    objectTo("addFichasToLists", html`Debe de seleccionar al menos una lista.`, 6, false);
    return;
  }
  sendForm({
    name: "add_ficha_to_lists",
    version: "v1",
    vars: { changes: ["list"] },
    params: isOne
      ? { fichaId: titles.id, listsIdAdd, listsIdRemove: idsOf(".checkbox:not(.active)") }
      : { fichaId: 0, fichasId: titles.fichasId, listsIdAdd },
    done() {
      // Comes before `leavePage`, because a list page looks at `isStale` in its `goBack` and would
      // otherwise show its old titles.
      markStale(changed);
      if (!leavePage(index) || isOne) return;
      const count = titles.fichasId.length;
      const text = count === 1 ? html`Se ha añadido 1 ficha a las listas` : html`Se han añadido las ${count} fichas a las listas`;
      tell("addFichasToLists", text, 6, { bottom: true });
    },
  });
}

/** The pages of these lists that lie behind are reloaded when the user returns to them. */
function markStale(listIds: number[]): void {
  for (const { index } of mirvela.history) {
    const data = pageData("list", index);
    if (data?.list && listIds.includes(data.list.id)) data.isStale = true;
  }
}

const operations = { addToLists };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
