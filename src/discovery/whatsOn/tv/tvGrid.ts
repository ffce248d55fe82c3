import { mirvela } from "../../../app/mirvela";
import { html } from "../../../app/templates/markup";
import { GridRows } from "./gridRows";
import { dayLabelPlace, type Loaded, overviewBox, ROW_HEIGHT, type Span, shownSpan, timeToWidth, withWindow } from "./gridRules";
import type { TvDay, TvHour, TvWindow } from "./records";

interface DayLabel extends Span {
  element: HTMLElement;
  width: number;
}

/** What stands above the first row while the header shows: the header, the bar of filters and the three rows of time. */
const ABOVE_ROWS = 56 + 48 + 75;

/** After this many milliseconds without a move; the next of several quick drags begins sooner. */
const REST = 250;

const shift = ({ style }: HTMLElement, x: number): void => {
  style.transform = `translateX(${mirvela.roundDPR(x)}px)`;
};

/** The programme on a page, for one choice of filters. All its rows lie on one layer, which a drag moves. */
export class TvGrid {
  /** Added to the place of every time. */
  offset = 0;
  loaded: Loaded = {};
  readonly #rows: GridRows;
  readonly #hours = new Set<number>();
  readonly #days = new Map<number, DayLabel>();
  readonly #parts;
  #startDay = 0;
  #rest: ReturnType<typeof setTimeout> | undefined;

  constructor(
    page: HTMLElement,
    private readonly timeStart: number,
  ) {
    const part = (selector: string) => page.querySelector<HTMLElement>(selector)!;
    part(".tvBroadcastsContent").innerHTML = mirvela.component("tv_broadcasts", false);
    this.#parts = {
      layer: part(".tvBroadcasts--broadcasts > div"),
      hours: part(".tvBroadcasts--hours > div"),
      days: part(".tvBroadcasts--days > div"),
      now: part(".tvBroadcastsPageTimeline"),
      empty: part(".tvBroadcastEmpty"),
      boxes: [...page.querySelectorAll<HTMLElement>(".tvBroadcastsMoveBottom")],
    };
    this.#parts.hours.replaceChildren();
    this.#parts.days.replaceChildren();
    this.#rows = new GridRows(part(".tvBroadcasts--channels"), part(".tvBroadcastsRows"), timeStart);
  }

  get shown(): Span {
    return shownSpan(this.timeStart, this.offset, mirvela.window.width);
  }

  /** Draws what a window adds, and leaves the grid where it is. */
  add(window: TvWindow): void {
    this.#addDays(window.days);
    this.#addHours(window.hours);
    for (const channel of window.channels) this.#rows.add(channel);
    this.#parts.empty.hidden = this.#rows.count > 0;
    this.loaded = withWindow(this.loaded, window);
    this.showNow();
    if (!this.isMoving) this.settle();
  }

  /** Follows a drag. Only the rows that can be seen from `scrollTop` keep up with it; the others wait until it has come to rest. */
  moveTo(offset: number, scrollTop: number): void {
    this.offset = offset;
    const top = scrollTop - ABOVE_ROWS - (mirvela.statusBarHeight || 0);
    this.#rows.showNear(this.shown, Math.floor(top / ROW_HEIGHT), Math.ceil((top + mirvela.window.height) / ROW_HEIGHT));
    this.#place();
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.settle(), REST);
  }

  get isMoving(): boolean {
    return this.#rest !== undefined;
  }

  /** Brings everything up to date with the offset and the window. */
  settle(): void {
    clearTimeout(this.#rest);
    this.#rest = undefined;
    this.#rows.showNear(this.shown);
    this.#rows.bringWordsIn(this.shown);
    this.#place();
    const { width } = overviewBox(this.shown, 0, mirvela.window.width);
    for (const { style } of this.#parts.boxes) style.width = `${width}px`;
  }

  showNow(): void {
    shift(this.#parts.now, this.#timeToLeft(mirvela.time()));
  }

  #timeToLeft(time: number): number {
    return (time - this.timeStart) * timeToWidth;
  }

  #place(): void {
    const { shown, offset } = this;
    const { width } = mirvela.window;
    const { left } = overviewBox(shown, this.#startDay, width);
    shift(this.#parts.layer, offset);
    shift(this.#parts.hours, offset);
    // What runs over the bar's right end comes in at its left one.
    for (const [i, box] of this.#parts.boxes.entries()) shift(box, left - i * width);
    for (const day of this.#days.values()) shift(day.element, dayLabelPlace(day, day.width, shown));
  }

  #addHours(hours: TvHour[]): void {
    const tvBroadcastsHours = hours
      .filter(({ hour }) => !this.#hours.has(hour))
      .map((hour) => ({ ...hour, left: this.#timeToLeft(hour.hour) }));
    for (const { hour } of hours) this.#hours.add(hour);
    this.#parts.hours.insertAdjacentHTML("beforeend", mirvela.component("tv_broadcasts_hours", { tvBroadcastsHours }, false));
  }

  #addDays(days: TvDay[]): void {
    const now = mirvela.time();
    for (const { day, dayText } of days.filter(({ day }) => !this.#days.has(day))) {
      this.#parts.days.insertAdjacentHTML("beforeend", html`<div data-start="${day}">${dayText ?? ""}</div>`);
      const element = this.#parts.days.lastElementChild as HTMLElement;
      this.#days.set(day, { from: day, to: day + 86_400, element, width: 0 });
      if (!this.#startDay || (day <= now && day > this.#startDay)) this.#startDay = day;
    }
    for (const day of this.#days.values()) day.width ||= day.element.offsetWidth;
  }
}
