import { mirvela } from "../../../app/mirvela";
import { fichasJs } from "../../../titles/fichasJs";
import { episodeLabel } from "../../../titles/marks/episodeRules";
import { markName } from "../../../titles/marks/markKinds";
import { broadcastNotes } from "./broadcastRules";
import { type Span, timeToWidth, wordsLead } from "./gridRules";
import type { ChannelBroadcasts, TvBroadcast } from "./records";

/** What is on screen: a stretch of time, in the rows from `first` up to `last`. */
export interface View {
  shown: Span;
  first: number;
  last: number;
  isMoving: boolean;
}

interface Cell {
  broadcast: TvBroadcast;
  /** Only while it is near the screen. */
  element?: HTMLElement;
  /** How far its words are moved in, to stay on screen. */
  lead: number;
}

interface Row {
  element: HTMLElement;
  /** In time order. */
  cells: Cell[];
}

/** Cells within this many seconds of the screen are drawn ahead. */
const NEAR = 1800;

const isWithin = ({ broadcast }: Cell, { from, to }: Span, margin = 0): boolean =>
  broadcast.end > from - margin && broadcast.start < to + margin;

/** The channels of a grid, each with its logo and its row of cells. */
export class GridRows {
  readonly #rows: Row[] = [];
  readonly #byChannel = new Map<number, Row>();

  constructor(
    private readonly logos: Element,
    private readonly area: Element,
    private readonly timeStart: number,
  ) {}

  get count(): number {
    return this.#rows.length;
  }

  /** Windows overlap: each broadcast gets one cell. */
  add(channel: ChannelBroadcasts): void {
    const row = this.#byChannel.get(channel.id) ?? this.#addRow(channel);
    const byStart = new Map(channel.broadcasts.map((broadcast): [number, Cell] => [broadcast.start, { broadcast, lead: 0 }]));
    for (const cell of row.cells) byStart.set(cell.broadcast.start, cell);
    row.cells = [...byStart.values()].sort((one, other) => one.broadcast.start - other.broadcast.start);
  }

  /** Draws what is on screen. */
  draw({ shown, first, last, isMoving }: View): void {
    this.#rows.forEach((row, place) => {
      const isSeen = place >= first && place < last;
      if (isSeen || isMoving) row.element.classList.toggle("away", !isSeen);
      if (!isSeen) return;
      for (const cell of row.cells) if (!cell.element && isWithin(cell, shown)) this.#drawCell(row, cell, shown);
      if (!isMoving) bringWordsIn(row, shown);
    });
  }

  /**
   * Draws a frame's share of what may come on screen next, and answers whether there was any. Programmes begin together on the
   * hour, so that a drag takes them one by one; at rest the rows above and below catch up, the nearest first.
   */
  drawAhead({ shown, first, last, isMoving }: View): boolean {
    const isDue = (cell: Cell) => !cell.element && isWithin(cell, shown, NEAR);
    if (isMoving) {
      const distance = ({ broadcast }: Cell) => Math.max(broadcast.start - shown.to, shown.from - broadcast.end);
      const due = this.#rows.slice(first, last).flatMap((row) => row.cells.filter(isDue).map((cell) => ({ row, cell })));
      const [nearest] = due.sort((one, other) => distance(one.cell) - distance(other.cell));
      if (nearest) this.#drawCell(nearest.row, nearest.cell, shown);
      return Boolean(nearest);
    }
    const row = [...this.#rows.slice(first), ...this.#rows.slice(0, first).reverse()].find(
      ({ element, cells }) => element.matches(".away") || cells.some(isDue),
    );
    if (!row) return false;
    row.element.classList.remove("away");
    dropFar(row, shown);
    for (const cell of row.cells.filter(isDue)) this.#drawCell(row, cell, shown);
    bringWordsIn(row, shown);
    return true;
  }

  #drawCell(row: Row, cell: Cell, shown: Span): void {
    // The row has to be painted anew in any case.
    dropFar(row, shown);
    const markup = mirvela.component("tv_broadcast", cellValues(cell.broadcast, this.timeStart), false);
    const next = row.cells.slice(row.cells.indexOf(cell)).find(({ element }) => element)?.element;
    (next ?? row.element).insertAdjacentHTML(next ? "beforebegin" : "beforeend", markup);
    cell.element = (next ? next.previousElementSibling : row.element.lastElementChild) as HTMLElement;
  }

  #addRow(channel: ChannelBroadcasts): Row {
    const values = { ...channel, position: this.count, pair: this.count % 2 === 1 };
    this.logos.insertAdjacentHTML("beforeend", mirvela.component("tv_broadcasts_logo", values, false));
    this.area.insertAdjacentHTML("beforeend", mirvela.component("tv_broadcasts_broadcasts", values, false));
    const row = { element: this.area.lastElementChild as HTMLElement, cells: [] };
    this.#rows.push(row);
    this.#byChannel.set(channel.id, row);
    return row;
  }
}

function dropFar({ cells }: Row, shown: Span): void {
  for (const cell of cells) {
    if (!cell.element || isWithin(cell, shown, NEAR)) continue;
    cell.element.remove();
    Object.assign(cell, { element: undefined, lead: 0 });
  }
}

/** A programme that has begun left of the screen still says what it is. */
function bringWordsIn({ cells }: Row, shown: Span): void {
  for (const cell of cells) {
    const lead = wordsLead(cell.broadcast, shown);
    if (!cell.element || lead === cell.lead) continue;
    cell.lead = lead;
    const { style } = cell.element.firstElementChild as HTMLElement;
    Object.assign(style, { width: `calc(100% - ${lead}px)`, transform: lead ? `translateX(${lead}px)` : "" });
  }
}

/** The user may have marked since the broadcast came: the caches know. */
function cellValues(broadcast: TvBroadcast, timeStart: number): object {
  const { start, end, ficha, premiere } = broadcast;
  const episode = ficha?.episode;
  const marked = ficha && fichasJs.currentMark(ficha.id);
  const nextToSee = ficha && fichasJs.nextEpisodes[ficha.id];
  const pending = episode && (nextToSee === undefined ? episode.user?.pending : nextToSee === episode.id);
  const name = ficha?.title ?? broadcast.name;
  const label = episode && episodeLabel(episode);
  return {
    ...broadcast,
    name,
    episode,
    label,
    marked,
    markName: markName(marked),
    viewed: episode && fichasJs.episodeData[episode.id]?.user?.viewed,
    pending,
    poster: ficha?.poster && mirvela.posterSize(ficha.poster, 100),
    hint: broadcastNotes(premiere, pending) + (episode ? `${label} ${name}: ${episode.name}` : name),
    left: (start - timeStart) * timeToWidth,
    width: (end - start) * timeToWidth,
  };
}
