import { mirvela } from "../../app/mirvela";
import { fichasJs } from "../fichasJs";

const members = {
  /** Titles whose poster has been asked for in this run. */
  fichaImageIsShown: new Set<number>(),

  /** Lets a poster that has come appear on its cards. */
  fichaShowImage(titleId: number): void {
    const cards = waiting.get(titleId);
    if (!cards) return;
    waiting.delete(titleId);
    if (!arrived.length) requestAnimationFrame(showArrived);
    arrived.push(...cards);
  },
};

export type Posters = typeof members;
Object.assign(fichasJs, members);

/** The cards that wait for each poster, and those whose poster has come since the last frame. */
const waiting = new Map<number, HTMLElement[]>();
let arrived: HTMLElement[] = [];
let movingUntil = 0;

/** While lists move, posters appear without a fade: each would be a layer of its own, and nobody would see it. */
export function stopFades(): void {
  movingUntil = performance.now() + 200;
}

/** Cards that have left the document wait no longer, though their poster may never have come. */
export function forgetWaiting(): void {
  for (const [id, cards] of waiting) {
    const present = cards.filter((card) => card.isConnected);
    if (present.length) waiting.set(id, present);
    else waiting.delete(id);
  }
}

function showArrived(now: number): void {
  const images = arrived.map((card) => card.querySelector(".image")!);
  arrived = [];
  for (const image of images) image.classList.add("showImage");
  if (now < movingUntil) return;
  for (const image of images) image.classList.add("fadeImage");
  setTimeout(() => {
    for (const image of images) image.classList.remove("fadeImage");
  }, 250);
}

export const shownPosterSize = (): number => (devicePixelRatio > 1 ? 400 : 200);

/** Loads a title's poster on the cards that don't have it yet. */
export function loadPoster(titleId: number, cards: HTMLElement[]): void {
  const poster = fichasJs.fichasData[titleId]?.poster;
  if (!poster) return;
  fichasJs.fichaImageIsShown.add(titleId);
  const address = mirvela.posterSize(poster, shownPosterSize());
  for (const card of cards) {
    const image = card.querySelector(".img > img:not([src])");
    if (!image) continue;
    image.setAttribute("src", address);
    waiting.set(titleId, [...(waiting.get(titleId) ?? []), card]);
  }
}
