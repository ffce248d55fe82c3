/*
 * Shows one month of releases as a grid of days with coloured dots, together with the releases of
 * the chosen day. generateCalendar draws the grid, loadCalendar asks for the month, and showMonth
 * adds the dots and selects the day again when the answer is in or has failed. They share the
 * page's data, where missing `days` tell calendarSelectDay that there is nothing to list yet.
 * generateCalendar has to run before loadCalendar, because the request takes its params from
 * `shownMonth`.
 */
import { action } from "../../../app/actions/action";
import { addToScope } from "../../../app/actions/scope";
import { mirvela } from "../../../app/mirvela";
import { offerReload } from "../../../app/pages/offerReload";
import { allOnPage, onPage } from "../../../app/pages/onPage";
import { pageData } from "../../../app/pages/pageData";
import { html } from "../../../app/templates/markup";
import { registerComponents } from "../../../app/templates/templates";
import type { PageIndex, PageScript } from "../../../app/types";
import type { FilterChanges } from "../../../filters/engine/filterRecord";
import { applyWith } from "../../../filters/lists/applyWith";
import { type FilteredPage, openFilters, showPanel } from "../../../filters/lists/filteredPage";
import { needsAsking } from "../../../filters/lists/savedFilters";
import { notePageUse } from "../../../shell/entry/pageUse";
import { actions } from "../../../ui/actions";
import { renewNextDay } from "../../nextDay";
import { askLatest } from "../panels/askLatest";
import type { Month, Release } from "../releases/records";
import { monthOf } from "../releases/releaseRules";
import { groupValues, releaseOptions, takeReleases } from "../releases/releases";
import "./calendar.css";
import template from "./calendar.page.hbs";
import { addMonths, dotColors, isSameMonth, monthCells, monthsAround, monthText } from "./monthRules";

registerComponents(import.meta.glob(["./*.hbs", "!./*.page.hbs"], { eager: true }));

export interface CalendarData {
  shownMonth: Month;
  currentDay: number;
  /** By the day of the month; missing while it is being asked for, and after that has failed. */
  days: Map<number, Release[]>;
}

const filtered: FilteredPage = { panel: "calendar_filters", catalogues: [], options: releaseOptions, saved: true };

/** More than any day is wide enough for. */
const MOST_DOTS = 16;

/** One month of releases, and those of its chosen day. */
export default {
  template,

  load(_, reload = false) {
    // A reload keeps the drawn month and the chosen day and only repeats the request.
    if (!reload) {
      const { shownMonth, currentDay } = pageData("calendar")!;
      mirvela.content("calendar", mirvela.template("calendar", false));
      openFilters(filtered);
      generateCalendar(shownMonth ?? monthOf(new Date()), currentDay);
      notePageUse("calendar", "Calendario", "date_range");
    }
    loadCalendar({}, false, true);
    mirvela.scrollEvents();
  },

  goBack: () => showPanel(filtered),
} satisfies PageScript<"calendar">;

/** The day of the month, while that is the current one. */
function todayIn(month: Month): number | undefined {
  const now = new Date();
  return isSameMonth(month, monthOf(now)) ? now.getDate() : undefined;
}

/** Draws a month's days, without their dots; it opens on `chosen`, else on today or on its first day. */
function generateCalendar(month: Month, chosen?: number): void {
  const { index } = mirvela.currentPageData;
  const data = pageData("calendar")!;
  const days = monthCells(month).map((day) => ({ day }));
  const text = monthText(month);
  data.shownMonth = month;
  // The days of the month before must be gone when calendarSelectDay runs below, or its releases
  // would be listed under the new month.
  delete data.days;
  onPage(index, ".calendarMonth > span")!.textContent = text;
  // monthCells gives whole weeks, so the division is exact: February 2027 has 28 cells and gets 4
  // rows.
  onPage(index, ".calendarCalendar")!.innerHTML = mirvela.component("calendar", { days, rows: days.length / 7, text }, false);
  // Marks a request as under way before loadCalendar has sent it; otherwise calendarSelectDay
  // would take the missing days for a failure and offer a reload.
  data.question = { loading: true };
  calendarSelectDay(chosen ?? todayIn(month) ?? 1);
}

/** Asks for the shown month anew when the values change what it is filtered by. */
function loadCalendar(values: FilterChanges = {}, bar = true, force = false): void {
  const { index } = mirvela.currentPageData;
  const data = pageData("calendar")!;
  // needsAsking stands first so that it gets the values even when the request is forced.
  if (!needsAsking(filtered, values) && !force) return;
  delete data.days;
  askLatest({
    name: "calendar",
    version: "v1.2",
    params: data.shownMonth!,
    bar,
    // `data` and `index` were taken before the request, so the answer goes to the page that asked,
    // even if another is current by now.
    done({ result }) {
      data.days = new Map(takeReleases(result, index).map(({ day, releases }) => [day, releases]));
      showMonth(index);
    },
    failed: () => showMonth(index),
  });
}

/**
 * Serves success and failure alike: without `days` each strip of dots is emptied.
 */
function showMonth(index: PageIndex): void {
  const { days, currentDay = 1 } = pageData("calendar", index) ?? {};
  for (const strip of allOnPage(index, ".calendarDots")) {
    const colors = dotColors(days?.get(Number(strip.dataset.day)) ?? []).slice(0, MOST_DOTS);
    // A title without a usable colour still gets its dot, just without a style of its own.
    strip.innerHTML = colors.map((color) => (color ? `<i style="background: #${color}"></i>` : "<i></i>")).join("");
  }
  calendarSelectDay(currentDay, index);
}

function calendarSelectDay(day: number, index = mirvela.currentPageData.index): void {
  const data = pageData("calendar", index);
  const list = onPage(index, ".calendarFichas");
  if (!data || !list) return;
  data.currentDay = day;
  // Undefined in any month but the current one; the selector below then ends in `--undefined`,
  // which names no day.
  const today = todayIn(data.shownMonth!);
  for (const cell of allOnPage(index, ".calendarDay")) {
    // toggle returns whether the class is now set, so class and ARIA state come from one test.
    cell.ariaPressed = String(cell.classList.toggle("active", cell.matches(`.calendarDay--${day}`)));
    cell.ariaCurrent = cell.classList.toggle("today", cell.matches(`.calendarDay--${today}`)) ? "date" : null;
  }
  renewNextDay(index, nextDay);
  const groups = groupValues(data.days?.get(day) ?? []);
  list.innerHTML = mirvela.component("calendar_fichas", { groups, loadingReleases: !data.days }, false);
  list.scrollTop = 0;
  // Missing days with no request under way mean that the last one failed.
  if (!data.days && !data.question?.loading) offerReload(index);
}

/** Whoever has left the calendar on today finds it on the new one. */
function nextDay(): void {
  // The classes still date from the last selection, so `.today.active` means that the old today
  // was chosen. On 31 January this leads to 1 February; any other chosen day stays, and selecting
  // it again only renews the mark of today.
  if (onPage(mirvela.currentPageData.index, ".calendarDay.today.active")) calendarToday();
  else calendarSelectDay(pageData("calendar")!.currentDay!);
}

function calendarShow(month: Month): void {
  // The month already shown is neither drawn nor asked for again, and its chosen day stays.
  if (isSameMonth(month, shownMonth())) return;
  generateCalendar(month);
  loadCalendar({}, true, true);
}

const shownMonth = (): Month => pageData("calendar")!.shownMonth!;

function calendarToday(): void {
  // One `now` for both calls, so that month and day can't come from two sides of midnight. The day
  // is selected separately because calendarShow does nothing when the month is already shown.
  const now = new Date();
  calendarShow(monthOf(now));
  calendarSelectDay(now.getDate());
}

function calendarMonth(): void {
  const rows = monthsAround(shownMonth()).map((month) => ({
    text: html`${monthText(month)}`,
    active: isSameMonth(month, shownMonth()),
    function: action("calendarShow", month),
  }));
  actions.dropdownMenu(".mainPage .calendarMonth", rows, false, true);
}

/**
 * loadCalendar is among these because calendarFilter hands its name to applyWith; renaming one
 * means changing the other.
 */
const operations = {
  loadCalendar,
  calendarSelectDay,
  calendarShow,
  calendarToday,
  calendarMonth,
  // addMonths counts through Date, which carries over the year: December 2026 is followed by
  // January 2027.
  calendarNext: (): void => calendarShow(addMonths(shownMonth(), 1)),
  calendarPrev: (): void => calendarShow(addMonths(shownMonth(), -1)),
  calendarFilter: (): void => mirvela.rightMenu(true, applyWith("loadCalendar")),
};
addToScope(operations);
type Own = typeof operations;
declare module "../../../app/actions/scope" {
  interface Scope extends Own {}
}
