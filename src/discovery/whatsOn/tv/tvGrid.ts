import { mirvela } from "../../../app/mirvela";
import { html } from "../../../app/templates/markup";
import { GridRows, type View } from "./gridRows";
import {
  dayLabelPlace,
  gridOrigin,
  type Loaded,
  overviewBox,
  ROW_HEIGHT,
  type Span,
  shownSpan,
  timeToWidth,
  withWindow,
} from "./gridRules";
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
  /** Each answer to a new question is about the hours around now. */
  private readonly timeStart = gridOrigin(mirvela.time(), mirvela.window.width);
  readonly #rows: GridRows;
  readonly #hours = new Set<number>();
  readonly #days = new Map<number, DayLabel>();
  readonly #parts;
  #startDay = 0;
  #rest: ReturnType<typeof setTimeout> | undefined;
  /** While there may be more to draw ahead. */
  #frame: number | undefined;
  /** Kept here, because asking the page for it in a drag would force a layout. */
  #scrollTop: number;

  constructor(page: HTMLElement) {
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
    this.#scrollTop = part(".tvBroadcastsContent").parentElement!.scrollTop;
    this.#parts.hours.replaceChildren();
    this.#parts.days.replaceChildren();
    this.#rows = new GridRows(part(".tvBroadcasts--channels"), part(".tvBroadcastsRows"), this.timeStart);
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
    if (this.#rest === undefined) this.settle();
    else this.#draw();
  }

  moveTo(offset: number): void {
    this.offset = offset;
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => this.settle(), REST);
    this.#draw();
  }

  scrolledTo(top: number): void {
    this.#scrollTop = top;
    this.#draw();
  }

  /** For a grid that is replaced or left: the rows of time above it go on to serve the next one. */
  stop(): void {
    clearTimeout(this.#rest);
    cancelAnimationFrame(this.#frame ?? 0);
    this.#rest = undefined;
    this.#frame = undefined;
  }

  /** Brings everything up to date with the offset and the window. */
  settle(): void {
    this.stop();
    this.#draw();
    const { width } = overviewBox(this.shown, 0, mirvela.window.width);
    for (const { style } of this.#parts.boxes) style.width = `${width}px`;
  }

  showNow(): void {
    shift(this.#parts.now, this.#timeToLeft(mirvela.time()));
  }

  #timeToLeft(time: number): number {
    return (time - this.timeStart) * timeToWidth;
  }

  get #view(): View {
    const top = this.#scrollTop - ABOVE_ROWS - (mirvela.statusBarHeight || 0);
    return {
      shown: this.shown,
      first: Math.max(0, Math.floor(top / ROW_HEIGHT)),
      last: Math.ceil((top + mirvela.window.height) / ROW_HEIGHT),
      isMoving: this.#rest !== undefined,
    };
  }

  /** What is on screen is drawn at once, and what is near it over the next frames. */
  #draw(): void {
    this.#rows.draw(this.#view);
    this.#place();
    this.#frame ??= requestAnimationFrame(this.#drawAhead);
  }

  readonly #drawAhead = (): void => {
    this.#frame = this.#rows.drawAhead(this.#view) ? requestAnimationFrame(this.#drawAhead) : undefined;
  };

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
