import { fichasJs } from "../../titles/fichasJs";
import { floatTab } from "../../titles/floatingTabs/floatTab";
import { actions } from "../../ui/actions";
import { mirvela } from "../mirvela";
import { attempt } from "../reports/attempt";
import type { AnyPage, LaterPage, OptionalIndex, PageConfig, PageData, PageIndex, PageRegistration, Parameters } from "../types";
import { isDifferent } from "../values/isDifferent";
import { holdsDraft } from "./drafts";
import { filledLater, keepPage } from "./laterPage";
import { countOpening, type Opening } from "./openingGuard";
import { type Path, writePath } from "./pathWrites";
import type { HowToOpen, PageCall, PageName } from "./screens";
import { addUndo, emptyPage, removePage } from "./transitions";

/** How many pages behind the current one keep their content. */
const BUILT_PAGES = 10;

const members = {
  pagesCache: {} as Record<string, PageRegistration>,
  currentPageData: newRecord(false, false, false, {}, 0),
  /** The pages behind the current one, oldest first. */
  history: [] as PageData[],
  pageIndex: 0,
  lastLoadPage: false as Opening | false,
  /** Each screen puts its function there under a name of its own; it gets the name of the page behind the new one. */
  onLoadPage: {} as Record<string, (previousPage: string) => void>,

  pages<Name extends PageName>(name: Name, page: PageRegistration<NoInfer<Name>> | LaterPage<NoInfer<Name>>): void {
    if (mirvela.pagesCache[name]) throw new Error(`The page "${name}" is registered twice`);
    // `loadPage` lets only the page's own parameters through.
    const anyPage = page as unknown as PageRegistration | LaterPage<AnyPage>;
    keepPage(name, "script" in anyPage ? filledLater(name, anyPage) : anyPage);
  },

  /** Opens a page, or reloads the current one when the key is the same. */
  loadPage(...call: PageCall): void {
    const [page, historyKey, parameters, ...how] = call;
    openPage(page, historyKey || false, (parameters || false) as Parameters | false, ...how);
  },

  getPageData(index: OptionalIndex): PageData | undefined {
    const { currentPageData, history, historyRemoved } = mirvela;
    if (currentPageData.historyKey && currentPageData.index === index) return currentPageData;
    const isMeant = (record: PageData) => record.index === index;
    return history.find(isMeant) ?? historyRemoved.find(isMeant);
  },

  pageSelect(index: PageIndex): string {
    return `.page--${index}`;
  },

  /** Writes into the page's own state, wherever that page is by now. */
  changePageData(index: OptionalIndex, path: Path, value: unknown, append = false, merge = false): void {
    const record = mirvela.getPageData(index);
    if (record) writePath(record.data, path, value, { append, merge });
  },

  changePageDataRoot(index: OptionalIndex, path: Path, value: unknown, append = false, merge = false): void {
    const record = mirvela.getPageData(index);
    if (record) writePath(record, path, value, { append, merge });
    if (record === mirvela.currentPageData) mirvela.context.pageIndex = record.index;
  },

  fichasLoadedInAnotherIndex(index: PageIndex): void {
    mirvela.changePageDataRoot(index, ["goBackData", "fichasLoadedInAnotherIndex"], true);
  },

  isDifferent(a: unknown, b: unknown, ignore: Record<string, unknown> = {}): boolean {
    return isDifferent(a, b, ignore);
  },

  /** Registers how to undo what a page has bound outside its own element; it runs when the page's content goes for good. */
  cleanUpWithPage(index: PageIndex, undo: () => void): void {
    addUndo(index, undo);
  },
};

export type Pages = typeof members;
Object.assign(mirvela, members);

/** `loadPage` for the engine itself, which opens pages again with the parameters that they had. */
export function openPage(page: PageName, historyKey: string | false, parameters: Parameters | false, ...how: HowToOpen): void {
  const [index = false, noHistory = false, options = {}] = how;
  const registration = mirvela.pagesCache[page];
  const open = () => openPage(page, historyKey, parameters, ...how);
  if (mirvela.postponeForScreens(!registration, open)) return;
  if (!registration) throw new Error(`There is no page "${page}"`);
  if (!noHistory && !passesGuard(page)) return;
  actions.hideDropdownMenu();
  actions.coverDialog();
  fichasJs.processSoftLots();

  const key = historyKey || page;
  if (!noHistory && key === mirvela.currentPageData.historyKey) {
    reload(parameters);
    actions.uncoverDialog();
    return;
  }
  const config = registration.config(parameters);
  if (!config.allowAnonymous && mirvela.isAnonymous()) {
    // Refused before there is any page: the dialog needs one to stand on.
    if (!mirvela.currentPageData.historyKey) mirvela.loadPage("explore");
    mirvela.requiresAccount(true);
    return;
  }
  markShownPage(page, config, parameters);
  if (!noHistory && mirvela.currentPageData.historyKey) pushCurrentPage();
  mirvela.currentPageData = newRecord(page, key, parameters, config, typeof index === "number" ? index : mirvela.pageIndex++);
  if (options.data) mirvela.currentPageData.data = options.data;
  mirvela.context.pageIndex = mirvela.currentPageData.index;
  if (!noHistory) dropSameGroup(config);
  config.upAnimation = options.upAnimation ?? false;
  mirvela.generatePage(page, config, index, !noHistory);
}

function newRecord(
  page: PageName | false,
  historyKey: string | false,
  parameters: Parameters | false,
  config: PageConfig,
  index: PageIndex,
): PageData {
  return {
    page,
    historyKey,
    parameters,
    config,
    index,
    currentScroll: false,
    currentScrollName: "content",
    scrolls: {},
    headerScrollStatus: 0,
    windowSize: { ...mirvela.window },
    data: {},
    goBackData: { fichasLoadedInAnotherIndex: false },
    removedHistory: false,
  };
}

function passesGuard(page: string): boolean {
  const opening = countOpening(mirvela.lastLoadPage, page, page in mirvela.bottomNavigationData, Date.now());
  if (opening) mirvela.lastLoadPage = opening;
  return opening !== false;
}

function reload(parameters: Parameters | false): void {
  const { page, config } = mirvela.currentPageData;
  if (config.reloadable === false && !(parameters && parameters.reload)) return;
  mirvela.linearLoading(true);
  attempt(() => mirvela.pagesCache[page as string]!.load(parameters, true));
}

/** Everything around the pages that shows which one is on screen. */
export function markShownPage(page: string, config: PageConfig, parameters: Parameters | false): void {
  markLeftMenu(page);
  mirvela.removeTrailersIframe();
  if (config.webViewUrl) mirvela.changeWebViewUrl(page, parameters);
  else mirvela.setDefaultWebViewUrlAfterWhile();
  if (config.bottomNavigation) mirvela.markBottomNavigation(page);
  if (config.floatTab === false) floatTab.hide();
  else floatTab.show();
}

function markLeftMenu(page: string): void {
  const mark = (row: Element | null, on: boolean) => {
    row?.classList.toggle("active", on);
    row?.querySelector("i")?.classList.toggle("orange", on);
  };
  for (const row of document.querySelectorAll(".leftMenuItem.active")) mark(row, false);
  mark(document.querySelector(`.leftMenu--${page}`), true);
}

function pushCurrentPage(): void {
  const { currentPageData, history, pagesCache } = mirvela;
  const far = history.at(-BUILT_PAGES);
  if (far && !far.removedHistory && !holdsDraft(far.index)) {
    far.removedHistory = true;
    far.currentScroll = false;
    emptyPage(far.index);
  }
  attempt(() => pagesCache[currentPageData.page as string]?.leaving?.());
  history.push(currentPageData);
}

/** Stepping from one episode to the next keeps a single episode page in the history. */
function dropSameGroup(config: PageConfig): void {
  const previous = mirvela.history.at(-1);
  if (!config.removePrevHistoryKey || previous?.config.removePrevHistoryKey !== config.removePrevHistoryKey) return;
  mirvela.history.pop();
  removePage(previous.index, 350);
}
