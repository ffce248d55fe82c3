/*
 * Lets the user browse or search GIFs by tab and enters the chosen one as Markdown. The state is a
 * `GifPicker` kept in the page's data, which the handlers look up again through `pickerOf`.
 * Typing, tabs, scrolling and reloading all lead to `giphyApi`: offset 0 throws away what is shown
 * and starts over, a higher one adds a page. `show` then draws the answer and stores its GIFs and
 * the next offset, on which scrolling, resizing and the final choice depend.
 */
import { action } from "../../app/actions/action";
import { addToScope } from "../../app/actions/scope";
import { toNumber } from "../../app/api/door";
import { mirvela } from "../../app/mirvela";
import { offerReload } from "../../app/pages/offerReload";
import { onPage } from "../../app/pages/onPage";
import { pageData } from "../../app/pages/pageData";
import { registerComponents } from "../../app/templates/templates";
import type { PageIndex, PageScript } from "../../app/types";
import { characters2 } from "../../app/values/text";
import { platform } from "../../platform";
import { settings } from "../../settings";
import { actions } from "../../ui/actions";
import { followSearchField, searchField } from "../../ui/fields/searchField";
import { markdownAddText } from "../composer/toolbar";
import {
  cleanDefaultText,
  columnCount,
  deal,
  type GifAnswer,
  type GifPicker,
  type GifTab,
  gifMarkdown,
  gifQuery,
  readGifs,
} from "./gifRules";
import "./giphy.css";
import template from "./giphy.page.hbs";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

/**
 * The order of the keys is also the order of the tabs on the page.
 */
const tabNames: Record<GifTab, string> = {
  related: "Relacionados",
  trending: "Tendencias",
  sticker: "Pegatinas",
  emoji: "Emojis",
};

/** Finds a GIF on the outside service, and puts it into the text that is being written. */
export default {
  template,

  load({ defaultText }) {
    const { index, data } = mirvela.currentPageData;
    const text = cleanDefaultText(defaultText);
    // Read before `Object.assign` below resets the data, so a page that loads again keeps its tab.
    // On a first load, "Dune (2021)" leaves the text "Dune" and opens `related`; an empty text
    // opens `trending`.
    const type = pickerOf(index)?.type ?? (text ? "related" : "trending");
    const start: GifPicker = { type, text, default: true, columns: columnCount(innerWidth), gifs: [], next: 0 };
    // `Object.assign` returns `data` itself, so later changes to `picker` are changes to the
    // page's data.
    const picker = Object.assign(data, start);
    const tabs = (Object.keys(tabNames) as GifTab[])
      .filter((tab) => text || tab !== "related")
      .map((tab) => ({ tab, name: tabNames[tab], active: tab === type, function: action("giphyTab", tab) }));
    mirvela.content("giphy", mirvela.template("giphy", { tabs }, false));
    onPage(index, ".giphyContent")!.addEventListener("touchstart", giphyHideKeyboard, { passive: true });
    if (!followTyping(index, picker)) giphyApi(index);
    // Kept in a constant because `removeEventListener` needs the same function that was added.
    const resize = () => resizeGifs(index);
    addEventListener("resize", resize);
    mirvela.cleanUpWithPage(index, () => {
      removeEventListener("resize", resize);
      picker.request?.abort();
    });
    actions.tabEvents();
    actions.tabPosition();
  },
} satisfies PageScript<"giphy">;

const pickerOf = (index?: PageIndex) => pageData("giphy", index) as GifPicker | undefined;

function followTyping(index: PageIndex, picker: GifPicker): boolean {
  return followSearchField({
    wait() {
      picker.default = false;
      restart(index, picker, { loading: true });
    },
    ask: () => giphyApi(index),
    idle(why) {
      // A text that is too short clears the list and leaves `default` false, so the next idle call
      // for another reason fetches the tab's GIFs again. After that `default` is true, and further
      // such calls ask for nothing.
      if (why === "tooShort") restart(index, picker);
      else if (!picker.default) giphyApi(index);
      picker.default = why !== "tooShort";
    },
  });
}

function draw(index: PageIndex, values?: object): void {
  const content = onPage(index, ".giphyContent");
  if (content) content.innerHTML = values ? mirvela.component("giphy", values, false) : "";
}

/** Gives up what is shown and what is on its way. */
function restart(index: PageIndex, picker: GifPicker, shown?: object): void {
  // The aborted request rejects, and `giphyApi` ignores that rejection because its signal is
  // aborted.
  picker.request?.abort();
  picker.gifs = [];
  // Off until `show` knows whether there is another page.
  mirvela.activeInfiniteScroll(index, false);
  draw(index, shown);
}

function giphyApi(index: PageIndex, offset = 0): void {
  const picker = pickerOf(index);
  if (!picker) return;
  if (!offset) restart(index, picker, { loading: true });
  picker.request = new AbortController();
  // Taken out now, since a newer request replaces `picker.request`; the failure handler must judge
  // its own request.
  const { signal } = picker.request;
  const typed = searchField(index)?.value ?? "";
  fetchGifs(gifQuery(picker, typed, offset, settings.gifKey), signal).then(
    (answer) => show(index, picker, answer, characters2(typed)),
    () => {
      if (signal.aborted) return;
      mirvela.debug("GIPHY Ajax Error");
      // The action passes no offset, so a reload starts from the first page even when a later one
      // failed.
      offerReload(index, "", action("giphyApi", index));
      setTimeout(() => mirvela.freeInfiniteScroll(index), 1000);
    },
  );
}

async function fetchGifs(query: string, signal: AbortSignal): Promise<GifAnswer> {
  const answer: GifAnswer = await (await fetch(settings.gifApi + query, { signal })).json();
  // The status is read from the body. One that is missing becomes NaN and is refused too, which
  // leads to the same failure handler as a broken connection.
  if (Number(answer.meta?.status) !== 200) throw new Error("The GIF service refused");
  return answer;
}

function show(index: PageIndex, picker: GifPicker, answer: GifAnswer, searched: boolean): void {
  const gifs = readGifs(answer);
  // With 4 columns the first gets GIFs 0, 4 and 8 of a page. Each page is dealt from the first
  // column again: 12 fill 1, 2, 3, 4 or 6 columns evenly, while with 8 the first four get two
  // each.
  const columns = deal(gifs, picker.columns);
  // Looked up before `draw` and not again. On a first page it is therefore empty, and the loop
  // below adds nothing to the columns just drawn; on later pages the loop does the adding.
  const shown = onPage(index, ".giphyHtml");
  // An array of empty columns would count as true, so no GIFs are passed as false.
  if (!shown) draw(index, { columns: gifs.length > 0 && columns, searched });
  columns.forEach((giphyGifs, i) => {
    shown?.children[i]?.insertAdjacentHTML("beforeend", mirvela.component("giphy_gifs", { giphyGifs }, false));
  });
  picker.gifs.push(...gifs);
  // A count of 12 at offset 24 gives 36; with a total of 40 scrolling goes on, with 36 it ends.
  picker.next = toNumber(answer.pagination?.count) + toNumber(answer.pagination?.offset);
  mirvela.activeInfiniteScroll(index, gifs.length > 0 && toNumber(answer.pagination?.total_count) > picker.next);
}

function resizeGifs(index: PageIndex): void {
  const picker = pickerOf(index);
  const columns = columnCount(innerWidth);
  // Most changes of size end here: 800 and 850 pixels both give 4 columns, 1000 gives 6.
  if (!picker || picker.columns === columns) return;
  picker.columns = columns;
  if (picker.gifs.length) draw(index, { columns: deal(picker.gifs, columns) });
}

function giphyHideKeyboard(): void {
  if (platform.keyboard?.isVisible()) platform.keyboard.hide();
}

function giphyTab(type: GifTab): void {
  const picker = pickerOf();
  if (!picker || picker.type === type) return;
  // Set before the request, because `gifQuery` reads the tab from the picker.
  picker.type = type;
  // A typed search stays in force, and emptying the field still has to end it.
  giphyApi(mirvela.currentPageData.index);
}

const giphyApiMore = (): void => giphyApi(mirvela.currentPageData.index, pickerOf()?.next);

function giphySetGif(id: string): void {
  // Found before `goBack`, while the picker's page is still in front.
  const gif = pickerOf()?.gifs.find((shown) => shown.id === id);
  if (!gif) return;
  mirvela.goBack();
  markdownAddText(gifMarkdown(gif, settings.gifMedia));
}

/**
 * Markup calls these by name through the scope. `Own` takes its types from this object, so an
 * entry added here is declared there as well.
 */
const operations = { giphyApi, giphyApiMore, giphyTab, giphySetGif };
addToScope(operations);
type Own = typeof operations;
declare module "../../app/actions/scope" {
  interface Scope extends Own {}
}
