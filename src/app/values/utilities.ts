/*
 * Gathers the value helpers of neighbouring modules and some small ones of its own into one
 * record, and puts them on `mirvela` when it is first imported. Callers that reach them there need
 * that import to have run. The methods do not use `this`, so they can be handed on as plain
 * functions. The four pointer readers share `pointOf`, which reduces touch and mouse events to one
 * point.
 */
import { fichasJs } from "../../titles/fichasJs";
import type { Pointer } from "../../ui/touch/gesture";
import { animateScroll } from "../frame/animate";
import { mirvela } from "../mirvela";
import { escape, html, type Markup, raw } from "../templates/markup";
import { base64ToBlob, stringToBlob, uuidv4 } from "./bytes";
import { removeDiacritics } from "./diacritics";
import { compactNumber, floor, numberFormat, rand, round } from "./numbers";
import { characters2, extract, format, pregQuote, removeTags, searchText, truncateText } from "./text";
import { combine, combineDefault, copy, empty, extend, inArray, join, joinEnd, sortObj } from "./values";
import "../frame/emptyContent.css";

const members = {
  empty,
  copy,
  extend,
  inArray,
  join,
  sortObj,
  combine,
  combineDefault,
  joinEnd,
  round,
  floor,
  compactNumber,
  numberFormat,
  rand,
  format,
  truncateText,
  characters2,
  removeDiacritics,
  searchText,
  pregQuote,
  extract,
  base64ToBlob,
  stringToBlob,
  uuidv4,
  text: removeTags,
  htmlEntities: escape,
  htmlentities: escape,

  // Only undefined gives way to the fallback; null, 0 and the empty text are kept.
  default<T>(value: T | undefined, fallback: T): T {
    return value === undefined ? fallback : value;
  },

  /** The greatest of the numbers, but never below 0. */
  returnHigher(...numbers: number[]): number {
    // The leading 0 is also the answer without arguments, where `Math.max` alone gives -Infinity.
    return Math.max(0, ...numbers);
  },

  /** To whole device pixels. */
  roundDPR(value: number): number {
    // With a ratio of 3, 10.4 becomes 31.2, then 31 device pixels, so about 10.333.
    return round(value * devicePixelRatio) / devicePixelRatio;
  },

  /** A scroll position without the overscroll that some web views report. */
  fixScroll(position: number): number {
    return Math.max(0, position);
  },

  /** Whole seconds since the epoch. */
  time(): number {
    // Rounds to the nearest second, so it can run up to half a second ahead: 1500 ms gives 2.
    return Math.round(Date.now() / 1000);
  },

  ratingRound(value: number | string, decimals = 1): string {
    return fichasJs.ratingRound(value, decimals);
  },

  pageX(event: Pointer): number {
    return pointOf(event).pageX;
  },

  pageY(event: Pointer): number {
    return pointOf(event).pageY;
  },

  clientX(event: Pointer): number {
    return pointOf(event).clientX;
  },

  clientY(event: Pointer): number {
    return pointOf(event).clientY;
  },

  distance(x1: number, y1: number, x2: number, y2: number): number {
    return Math.hypot(x1 - x2, y1 - y2);
  },

  /** What stands in place of a list without items. */
  emptyContent(text: Markup, top = 24): Markup {
    // `raw` keeps the tags of `text`; without it `html` would show them as text.
    return html`<div class="emptyContent" style="padding-top: ${top}px"><div>${raw(text)}</div></div>`;
  },

  scrollToTop(loading = false): void {
    const content = document.querySelector(".mainPage .content");
    if (content) animateScroll(content, { top: 0 }, 300);
    if (loading) mirvela.linearLoading(true);
  },

  sleep(milliseconds: number): Promise<void> {
    return new Promise((resolve) => setTimeout(resolve, milliseconds));
  },

  preloadImage(address: string): void {
    // Setting `src` starts the loading, though the image never enters the document.
    new Image().src = address;
  },

  isWeb(): boolean {
    return false;
  },

  isApp(): boolean {
    return true;
  },
};

export type Utilities = typeof members;
Object.assign(mirvela, members);

/** The first finger, or the one that has just been lifted; otherwise the event itself. */
function pointOf(event: Pointer): Touch | MouseEvent {
  // Once the last finger is lifted `touches` is empty, and only `changedTouches` still has its
  // position.
  return "touches" in event ? (event.touches[0] ?? event.changedTouches[0]!) : event;
}
