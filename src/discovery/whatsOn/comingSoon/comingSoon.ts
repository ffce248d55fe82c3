/*
 * Shows releases by day in one list that can be extended at both ends. getApiComingSoon replaces
 * the whole list and stores the two cursors of the answer in the page's data; getApiComingSoonMore
 * then sends one of them, adds the days it gets at that end and renews that cursor. The cursors
 * also decide which end still has an active scroll trigger. Days added above would push the
 * visible ones down, so keepingPlace measures the shift and corrects the scroll position through
 * jump.
 */
import { addToScope } from "../../../app/actions/scope";
import { recordOf, toFlag } from "../../../app/api/door";
import { animateScroll, stopScroll } from "../../../app/frame/animate";
import { mirvela } from "../../../app/mirvela";
import { onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import type { Markup } from "../../../app/templates/markup";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex, PageScript } from "../../../app/types";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { applyWith } from "../../../filters/lists/applyWith";
import { adoptFilters, type FilteredPage, showPanel } from "../../../filters/lists/filteredPage";
import { needsAsking } from "../../../filters/lists/savedFilters";
import { showType } from "../../../filters/lists/typeTabs";
import { notePageUse } from "../../../shell/entry/pageUse";
import { actions } from "../../../ui/actions";
import { askLatest } from "../panels/askLatest";
import type { DayCursors, ReleaseDay } from "../releases/records";
import { monthOf } from "../releases/releaseRules";
import { groupValues, releaseOptions, takeReleases } from "../releases/releases";
import { openTypedList } from "../typedList";
import template from "./coming_soon.page.hbs";
import "./comingSoon.css";

registerComponents(import.meta.glob("./coming_soon.hbs", { eager: true }));

export interface ComingSoonData {
  /**
   * While this is missing, getApiComingSoonMore does nothing.
   */
  pagination: DayCursors;
}

/**
 * The name is that of an operation below and has to change with it.
 */
const apply = applyWith("getApiComingSoon");
const filtered: FilteredPage = { panel: "coming_soon_filters", catalogues: [], options: releaseOptions, saved: true };

const ROWS_SHOWN = 8;
/** The header and the tabs, but for the line under them, which the day's own line lies on. */
const BARS = 108;

const rightCursor = recordOf<DayCursors["next"]>({ have: toFlag });
const rightCursors = recordOf<DayCursors>({ prev: rightCursor, next: rightCursor });

/** Releases day by day, in a list that opens at the first day to come and grows both ways. */
export default {
  template,

  load(_, reload = false) {
    if (!reload) {
      openTypedList({ ...filtered, defaults: { ...monthOf(new Date()) } }, apply, { asLists: true });
      showType();
      notePageUse("coming_soon", "Próximos estrenos", "view_day");
    }
    getApiComingSoon({}, false, true);
  },

  goBack({ windowSizeChanged }) {
    // The tabs depend on the window's width, so they are placed again only after it has changed.
    if (windowSizeChanged) actions.tabPosition();
    showPanel(filtered);
  },
} satisfies PageScript<"coming_soon">;

/** Asks for the days around today anew when the values change what the list is filtered by. */
function getApiComingSoon(values: FilterChanges = {}, bar = true, force = false): void {
  if (!needsAsking(filtered, values) && !force) return;
  const { index } = mirvela.currentPageData;
  const data = pageData("coming_soon")!;
  askLatest({
    name: "coming_soon",
    version: "v1",
    params: { prev: 0, next: 0 },
    bar,
    nextDay() {
      // The new month goes into the filters before the list is asked for: once 31 January is over,
      // that is February.
      adoptFilters(index, { ...monthOf(new Date()) });
      getApiComingSoon({}, true, true);
    },
    done({ result, pagination }) {
      const days = takeReleases(result, index);
      const area = dayArea(index);
      // If the page has lost its list, the answer is dropped and the stored cursors stay as they
      // were.
      if (!area) return;
      data.pagination = rightCursors(pagination);
      area.innerHTML = drawDays(days);
      armTriggers(index, data.pagination);
      const content = area.parentElement!;
      // Measured after drawing, since it rests on the positions of the new days. Without a day to
      // come the list opens at half its height, and without any days at 70.
      jump(index, content, comingDayTop(content) ?? (days.length ? content.scrollHeight / 2 : 70));
    },
    failed: () => freeLater(index),
  });
}

function getApiComingSoonMore(earlier = false): void {
  const { index } = mirvela.currentPageData;
  const { pagination: cursors, question } = pageData("coming_soon")!;
  const side = earlier ? "prev" : "next";
  // One request at a time: a second one would send the same cursor and add the same days twice.
  if (!cursors || question?.loading) return;
  askLatest({
    name: "coming_soon",
    version: "v1",
    more: true,
    params: { prev: 0, next: 0, [side]: cursors[side].value },
    done({ result, pagination }) {
      const days = takeReleases(result);
      const area = dayArea(index);
      if (!area) return;
      // Only the side that was asked for moves on; the other cursor still belongs to the other end
      // of the list.
      cursors[side] = rightCursors(pagination)[side];
      // Earlier days are drawn in reverse: an answer of 9, 8, 7 stands as 7, 8, 9 above the 10th.
      // An empty answer adds markup only when nothing more is to come on its side.
      const markup = days.length || !cursors[side].have ? drawDays(earlier ? days.reverse() : days, earlier) : "";
      keepingPlace(index, area, () => {
        area.insertAdjacentHTML(earlier ? "afterbegin" : "beforeend", markup);
        armTriggers(index, cursors);
      });
    },
    failed: () => freeLater(index),
  });
}

const dayArea = (index: PageIndex) => onPage(index, ".comingSoonFichas");

function drawDays(days: ReleaseDay[], comingSoonPrev = false): Markup {
  const comingSoon = days.map(({ date, releases }) => ({ date, groups: groupValues(releases, ROWS_SHOWN) }));
  return mirvela.component("coming_soon", { comingSoon, comingSoonPrev }, false);
}

function armTriggers(index: PageIndex, cursors: DayCursors): void {
  // Each side has its own trigger, so the list can be complete above and still grow below.
  for (const side of ["prev", "next"] as const)
    mirvela.activeInfiniteScroll(index, cursors[side].have, `.comingSoonInfiniteScroll--${side}`);
}

/** After a pause, so that scrolling at the end of the list doesn't ask without end. */
const freeLater = (index: PageIndex): void => void setTimeout(() => mirvela.freeInfiniteScroll(index), 1000);

/** Makes a change above the screen without moving what is on it. */
function keepingPlace(index: PageIndex, area: HTMLElement, change: () => void): void {
  const content = area.parentElement!;
  // This element stays the same through the change, so its movement is the shift. If it goes from
  // 100 to 600, 500 is added to scrollTop.
  const shown = area.firstElementChild!;
  const { scrollHeight } = content;
  const before = shown.getBoundingClientRect().top;
  change();
  const moved = shown.getBoundingClientRect().top - before;
  // Days added below don't move it, and then there is nothing to correct.
  if (!moved) return;
  jump(index, content, content.scrollTop + moved);
  mirvela.touchmoveToScrollUpdate(content, scrollHeight, scrollHeight + moved);
}

/** The header doesn't take this for scrolling. */
function jump(index: PageIndex, content: HTMLElement, top: number): void {
  // An animation still running would overwrite the new position.
  stopScroll(content);
  content.scrollTop = top;
  // Read back instead of using `top`, because the browser keeps scrollTop within its range: -20
  // becomes 0.
  mirvela.getPageData(index)!.scrolls.content = content.scrollTop;
}

/** Where the list stands when the first day to come is right under the bars. */
function comingDayTop(content: HTMLElement): number | undefined {
  const day = content.querySelector<HTMLElement>(".comingSoonDay--notReached");
  // With a day at 1000 and a safe area of 40, the list stands at 1000 - 108 - 40 = 852.
  return day ? day.offsetTop - BARS - mirvela.safeArea.top : undefined;
}

function comingSoonToday(): void {
  const content = dayArea(mirvela.currentPageData.index)?.parentElement;
  // When no day is still to come, it goes to the very end of the list, unlike the first drawing,
  // which opens in the middle.
  if (content) animateScroll(content, { top: comingDayTop(content) ?? content.scrollHeight - content.clientHeight }, 300);
}

const comingSoonFilter = (): void => mirvela.rightMenu(true, apply);

const operations = { getApiComingSoon, getApiComingSoonMore, comingSoonToday, comingSoonFilter };
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
