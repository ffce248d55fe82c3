import { mirvela } from "../../../app/mirvela";
import { episodeLabel } from "../../../titles/marks/episodeRules";
import { markName } from "../../../titles/marks/markKinds";
import { withOwnChanges } from "../../../titles/marks/ownChanges";
import { broadcastNotes } from "./broadcastRules";
import { type Span, timeToWidth } from "./gridRules";
import type { ChannelBroadcasts, TvBroadcast } from "./records";

interface Cell extends Span {
  element: HTMLElement;
  isLaidOut: boolean;
  /** How far its words are moved in, to stay on screen. */
  lead: number;
}

interface Row {
  element: HTMLElement;
  /** By their start. */
  cells: Map<number, Cell>;
}

/** Cells within this many seconds of the screen are laid out; the others wait in the document, where their marks stay current. */
const NEAR = 1200;
/** What a cell keeps for its words, in pixels; a title has its poster and its buttons beside them. */
const leastRoom = ({ element }: Cell): number => (element.matches(".tvBroadcast--ficha") ? 170 : 100);

/** The channels of a grid, each with its logo and its row of cells. */
export class GridRows {
  readonly #rows = new Map<number, Row>();

  constructor(
    private readonly logos: Element,
    private readonly area: Element,
    private readonly timeStart: number,
  ) {}

  get count(): number {
    return this.#rows.size;
  }

  /** Windows overlap: each broadcast is drawn once. */
  add(channel: ChannelBroadcasts): void {
    const { element, cells } = this.#rows.get(channel.id) ?? this.#addRow(channel);
    const fresh = [...new Map(channel.broadcasts.map((each) => [each.start, each])).values()].filter(
      ({ start }) => !cells.has(start),
    );
    const tvBroadcasts = fresh.map((broadcast) => cellValues(broadcast, this.timeStart));
    const drawn = element.children.length;
    element.insertAdjacentHTML("beforeend", mirvela.component("tv_broadcasts_broadcasts_items", { tvBroadcasts }, false));
    fresh.forEach(({ start, end }, i) => {
      cells.set(start, { from: start, to: end, element: element.children[drawn + i] as HTMLElement, isLaidOut: false, lead: 0 });
    });
  }

  /** Lays out what is near the shown time, in the rows from `first` up to `last`. The other rows aren't drawn meanwhile. */
  showNear(shown: Span, first = 0, last = this.count): void {
    [...this.#rows.values()].forEach(({ element, cells }, place) => {
      const isAway = element.classList.toggle("away", place < first || place >= last);
      if (isAway) return;
      for (const cell of cells.values()) layOut(cell, cell.to > shown.from - NEAR && cell.from < shown.to + NEAR);
    });
  }

  /** A programme that has begun left of the screen still says what it is. */
  bringWordsIn(shown: Span): void {
    for (const cell of [...this.#rows.values()].flatMap(({ cells }) => [...cells.values()])) {
      const hiddenPart = cell.to > shown.from ? (shown.from - cell.from) * timeToWidth : 0;
      const most = hiddenPart > 0 ? (cell.to - cell.from) * timeToWidth - leastRoom(cell) : 0;
      const lead = Math.round(Math.max(0, Math.min(hiddenPart, most)));
      if (lead === cell.lead) continue;
      cell.lead = lead;
      const { style } = cell.element.firstElementChild as HTMLElement;
      Object.assign(style, { width: `calc(100% - ${lead}px)`, transform: lead ? `translateX(${lead}px)` : "" });
    }
  }

  #addRow(channel: ChannelBroadcasts): Row {
    const values = { ...channel, position: this.count, pair: this.count % 2 === 1 };
    this.logos.insertAdjacentHTML("beforeend", mirvela.component("tv_broadcasts_logo", values, false));
    this.area.insertAdjacentHTML("beforeend", mirvela.component("tv_broadcasts_broadcasts", values, false));
    const row = { element: this.area.lastElementChild as HTMLElement, cells: new Map() };
    this.#rows.set(channel.id, row);
    return row;
  }
}

function layOut(cell: Cell, isNear: boolean): void {
  if (isNear === cell.isLaidOut) return;
  cell.isLaidOut = isNear;
  cell.element.hidden = !isNear;
  // Posters that the browser loads lazily would all be watched in every frame.
  const poster = cell.element.querySelector<HTMLImageElement>("img:not([src])");
  if (poster) poster.src = poster.dataset.src!;
}

function cellValues(broadcast: TvBroadcast, timeStart: number): object {
  const { start, end, ficha, premiere } = broadcast;
  const episode = ficha?.episode && withOwnChanges(ficha.episode, "episode");
  const marked = ficha && withOwnChanges(ficha).user?.marked;
  const name = ficha?.title ?? broadcast.name;
  const label = episode && episodeLabel(episode);
  return {
    ...broadcast,
    name,
    episode,
    label,
    marked,
    markName: markName(marked),
    poster: ficha?.poster && mirvela.posterSize(ficha.poster, 100),
    hint: broadcastNotes(premiere, episode?.user?.pending) + (episode ? `${label} ${name}: ${episode.name}` : name),
    left: (start - timeStart) * timeToWidth,
    width: (end - start) * timeToWidth,
  };
}
