/*
 * Runs the TV programme page, which shows hours of broadcasts in a `TvGrid` held in the page's
 * data. `getApiTvBroadcasts` asks for the hours around now and builds a new grid from the answer;
 * `askForWindow` follows the cursors `prev` and `next` and adds what it gets to the grid that is
 * there. Both end in `showWindow`. `openGrid` has to run before the first question, since it
 * clears away whatever an earlier opening left bound. A drag reaches `askForMissing` through
 * `bindGridDrag`, and actions reach the operations by name through the scope.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { required } from "../../../app/api/door";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { html } from "../../../app/templates/markup";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex, PageScript } from "../../../app/types";
import { editedFilters } from "../../../filters/engine/editedFilters";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { severalRows } from "../../../filters/engine/pickerRows";
import { pickSeveral } from "../../../filters/engine/pickers";
import { typeMarkedOptions } from "../../../filters/engine/typeMarked";
import { filters } from "../../../filters/filters";
import { applyWith } from "../../../filters/lists/applyWith";
import { type FilteredPage, openFilters, showPanel } from "../../../filters/lists/filteredPage";
import { filtersAnswered, needsAsking } from "../../../filters/lists/savedFilters";
import { notePageUse } from "../../../shell/entry/pageUse";
import { fichasJs } from "../../../titles/fichasJs";
import { actions } from "../../../ui/actions";
import type { FilterOption } from "../../../ui/controls/defaultRules";
import { askLatest } from "../panels/askLatest";
import { keepBroadcastTitles } from "./broadcastTitles";
import { bindGridDrag } from "./gridDrag";
import { beyond, type Direction, missingWindow, rightWindow } from "./gridRules";
import type { TvCursor, TvWindow } from "./records";
import template from "./tv_broadcasts.page.hbs";
import "./tvBroadcasts.css";
import { TvGrid } from "./tvGrid";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

export interface TvData extends Record<Direction, TvCursor> {
  /**
   * Missing until the first answer and again after `unbind`, so it is read with `?.`.
   */
  grid: TvGrid;
  /** No further window is asked for before this time, in milliseconds: a drag would repeat a failed one with every move. */
  retryAt: number;
  unbind(): void;
}

/**
 * Built anew on each call, so channels that load later are included; before that only the two
 * fixed rows are there.
 */
const channelOptions = (): FilterOption[] => [
  { value: "Todos los canales", empty: true },
  { key: "mine", value: "Solo mis canales" },
  ...(mirvela.getSource("channels") ?? []).map(({ id, name }) => ({ key: id, value: name })),
];

const filtered: FilteredPage = {
  panel: "tv_broadcasts_filters",
  catalogues: ["channels"],
  saved: true,
  options: () => ({ typeMarked: [{ value: "Todo", empty: true }, ...typeMarkedOptions()], channels: channelOptions() }),
};

/** The TV programme, as a grid of channels and hours. */
export default {
  template,

  load(_, reload = false) {
    if (!reload) {
      openGrid(mirvela.content("tv_broadcasts", mirvela.template("tv_broadcasts", false))!);
      openFilters(filtered);
      showOnlyMine(mirvela.currentPageData.index);
      notePageUse("tv_broadcasts", "Programación TV", "tv");
    }
    // Forced, because opening or reloading changes no filter and the question might otherwise be
    // dropped as needless.
    getApiTvBroadcasts({}, false, true);
    mirvela.scrollEvents();
  },

  goBack() {
    showPanel(filtered);
    showOnlyMine(mirvela.currentPageData.index);
    pageData("tv_broadcasts")?.grid?.settle();
  },
} satisfies PageScript<"tv_broadcasts">;

function openGrid(content: HTMLElement): void {
  const data = pageData("tv_broadcasts")!;
  // Without this, the timer and the listener of an earlier opening would run on beside the new
  // ones.
  data.unbind?.();
  // The grid is looked up at every tick, as it is at every resize, because an answer to changed
  // filters replaces it.
  const timer = setInterval(() => data.grid?.showNow(), 2000);
  const resized = () => requestAnimationFrame(() => data.grid?.settle());
  addEventListener("resize", resized);
  data.unbind = () => {
    clearInterval(timer);
    removeEventListener("resize", resized);
    data.grid?.stop();
    delete data.grid;
    delete data.unbind;
  };
  // Goes through `data.unbind`, which deletes itself when it runs, so a second clean-up does
  // nothing.
  mirvela.cleanUpWithPage(mirvela.currentPageData.index, () => data.unbind?.());
  bindGridDrag(content, () => data.grid, askForMissing);
}

/** Asks for the hours around now anew when the values change what the grid is filtered by. */
function getApiTvBroadcasts(values: FilterChanges = {}, scrollToTop = true, force = false): void {
  if (!needsAsking(filtered, values) && !force) return;
  // Noted now, because another page may be the current one when the answer comes.
  const { index } = mirvela.currentPageData;
  const data = pageData("tv_broadcasts")!;
  if (scrollToTop) mirvela.scrollToTop();
  askLatest({
    name: "tv_broadcasts",
    version: "v1.1",
    params: {},
    bar: scrollToTop,
    nextDay() {
      mirvela.linearLoading(true);
      getApiTvBroadcasts({}, false, true);
    },
    done({ result }) {
      const window = rightWindow(required(result));
      const page = document.querySelector<HTMLElement>(`${mirvela.pageSelect(index)}:has(.tvBroadcastsContent)`);
      // An answer whose page has lost its content is dropped before it touches filters or grid.
      if (!page) return;
      filtersAnswered(index, window.userSettings);
      showOnlyMine(index);
      // The old grid's rest timer and frame would go on drawing otherwise.
      data.grid?.stop();
      const grid = new TvGrid(page);
      Object.assign(data, { grid, next: window.next, prev: window.prev });
      showWindow(grid, window);
    },
  });
}

function askForMissing(): void {
  const grid = pageData("tv_broadcasts")?.grid;
  if (grid) askForWindow(missingWindow(grid.shown, grid.loaded));
}

function askForWindow(direction: Direction | undefined): void {
  const data = pageData("tv_broadcasts");
  const cursor = direction && data?.[direction];
  // A drag can call this with every move, so it stops without a cursor, during a running question
  // and in the second after a failure.
  if (!cursor || data.question?.loading || Date.now() < (data.retryAt ?? 0)) return;
  askLatest({
    name: "tv_broadcasts",
    version: "v1.1",
    more: true,
    params: { more: true, [direction]: cursor },
    done({ result }) {
      const window = rightWindow(required(result));
      // Looked up only now, since leaving the page while the question ran removes the grid.
      const { grid } = data;
      if (!grid) return;
      // Only the side that was asked moves on. A cursor that comes back unchanged would fetch the
      // same window again and again, so it becomes false: asked with 40, an answer of 40 gives
      // false and one of 52 gives 52.
      data[direction] = window[direction] !== cursor && window[direction];
      showWindow(grid, window);
      // A long drag may have gone further than one window.
      if (window.hours.length && data === pageData("tv_broadcasts")) askForWindow(beyond(grid.shown, grid.loaded.hours));
    },
    failed() {
      data.retryAt = Date.now() + 1000;
    },
  });
}

/**
 * Titles are stored before `grid.add`, which draws at once.
 */
function showWindow(grid: TvGrid, window: TvWindow): void {
  fichasJs.setFichasData(window.fichas, false, true);
  keepBroadcastTitles(window.channels.flatMap(({ broadcasts }) => broadcasts));
  grid.add(window);
}

const ownership = ["Todo", "Solo lo mío"];

/** The kinds of mark only count among the user's own titles. */
function showOnlyMine(index: PageIndex): void {
  // A flag or a missing value becomes 0 or 1, the index into `ownership`: true gives 1, undefined
  // gives 0.
  const onlyMine = Number(pageData("tv_broadcasts", index)?.toApplyFilters?.onlyMine ?? 0);
  onPage(index, ".tvBroadcastsOnly > span")?.replaceChildren(ownership[onlyMine]!);
  // The right menu is looked up in the whole document, so only the current page may change it.
  if (index === mirvela.currentPageData.index)
    document.querySelector(".rightMenu .ownMarks")?.classList.toggle("disable", !onlyMine);
}

function tvBroadcastsOnly(): void {
  if (mirvela.requiresAccount(true)) return;
  const rows = ownership.map((text, onlyMine) => ({
    text: html`${text}`,
    active: onlyMine === Number(editedFilters().onlyMine ?? 0),
    function: action("setTvBroadcastsOnly", onlyMine),
  }));
  actions.dropdownMenu(".mainPage .tvBroadcastsOnly", rows);
}

function setTvBroadcastsOnly(onlyMine: number): void {
  filters.setValue("onlyMine", onlyMine);
  showOnlyMine(mirvela.currentPageData.index);
  getApiTvBroadcasts({ onlyMine });
}

function tvBroadcastsChannels(): void {
  const channels = mirvela.getSource("channels") ?? [];
  const rows = severalRows(channelOptions(), editedFilters(), "channels").map((row) =>
    row.value === "mine"
      ? { ...row, isAlone: true, disabled: mirvela.requiresAccount() }
      : { ...row, image: channels.find(({ id }) => id === row.value)?.image, iconSize: 24 },
  );
  pickSeveral(".rightMenu .tvBroadcasts--channelChoice", rows);
}

const tvBroadcastsFilter = (): void => mirvela.rightMenu(true, applyWith("getApiTvBroadcasts"));

/**
 * `applyWith` and `action` name some of these as texts, so a rename has to be made there too.
 */
const operations = { getApiTvBroadcasts, tvBroadcastsOnly, setTvBroadcastsOnly, tvBroadcastsChannels, tvBroadcastsFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
