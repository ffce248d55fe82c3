import "./strip.css";
import type { Action } from "../../app/actions/action";
import { mirvela } from "../../app/mirvela";
import { html, type Markup, raw } from "../../app/templates/markup";
import type { FolderRecord, TitleListOptions, TitleRecord } from "../cards/cardModel";
import { fichasJs } from "../fichasJs";
import type { Ficha, Folder } from "../records";

/**
 * Cards side by side, or big rows under each other, of which only those are drawn that the user comes near. Side by side they
 * stand in an element of the classes `titleStripScroll fichasScroll beingOnScreenScroll scrollX`.
 */
export interface Strip {
  titles: (Ficha | Folder)[];
  cards?: TitleListOptions;
  /** Runs when the end of the drawn cards comes into view; it calls `growStrip`. */
  more: Action;
}

const CARD_PITCH = 142;
const ROW_PITCH = 148;
const LOW_ROW = 115;
const DRAWN_LATER = 20;

/** Enough for two screens, however the phone is held. */
const firstCount = (longerSide: number, rows = false): number => 2 * Math.ceil(longerSide / (rows ? LOW_ROW : CARD_PITCH));

/** It has its full length from the start, so that scrolling doesn't jump. */
export function stripHtml(strip: Strip): Markup {
  const rows = Boolean(strip.cards?.listView);
  const count = strip.titles.length;
  const size = rows ? `height: ${ROW_PITCH * count + 20}px` : `width: ${CARD_PITCH * count + 7}px`;
  const cards = cardsHtml(strip, 0, firstCount(Math.max(mirvela.window.width, mirvela.window.height), rows));
  return html`<div class="${rows ? "titleStripRows" : "titleStrip"}" style="${size}">${raw(cards)}</div>`;
}

/** A short strip with all its cards, in its scroller. */
export const wholeStrip = (titles: (TitleRecord | FolderRecord)[]): Markup =>
  html`<div class="titleStripScroll fichasScroll scrollX"><div class="titleStrip">${raw(fichasJs.fichasToHtml(titles))}</div></div>`;

/** Draws the next cards of the strip in the element of the current page that the selector names. */
export function growStrip(selector: string, strip: Strip): void {
  const drawn = document.querySelector(`.mainPage ${selector} > :is(.titleStrip, .titleStripRows)`);
  if (!drawn) return;
  const from = drawn.querySelectorAll(":scope > .fichas").length;
  drawn.insertAdjacentHTML("beforeend", cardsHtml(strip, from, from + DRAWN_LATER));
  fichasJs.fichasIsVisible(strip.cards?.listView ? false : `.mainPage ${selector}`);
  // A fling may have gone further than these cards reach.
  requestAnimationFrame(() => mirvela.beingOnScreenCheck());
}

function cardsHtml({ titles, cards, more }: Strip, from: number, to: number): Markup {
  const trigger = to < titles.length ? html`<div class="beingOnScreen" function="${more}"></div>` : "";
  return (fichasJs.fichasToHtml(titles.slice(from, to).map(asItIsNow), cards) + trigger) as Markup;
}

/** A title of a list that came a while ago, with what the user has done to it since. The list has to be in the caches. */
export function asItIsNow(title: Ficha | Folder): TitleRecord | FolderRecord {
  const known = !title.isFolder && fichasJs.fichasData[title.id];
  if (title.isFolder || !known) return title;
  return { ...title, rating: known.rating, votes: known.votes, user: { ...known.user }, listMark: title.user?.marked ?? "" };
}
