import { mirvela } from "../app/mirvela";
import { fichasJs } from "./fichasJs";

const members = {
  /** Titles whose poster has been asked for in this run, and those whose poster has come. */
  fichaImageIsShown: new Set<number>(),
  fichaImageIsLoad: new Set<number>(),

  /** Lets a poster that has come appear on all its cards. */
  fichaShowImage(titleId: number): void {
    if (fichasJs.fichaImageIsLoad.has(titleId)) return;
    fichasJs.fichaImageIsLoad.add(titleId);
    if (!arrived.length) requestAnimationFrame(showArrived);
    arrived.push(`.ficha--${titleId} > .image, .ficha--${titleId} > div > .image`);
  },
};

export type Posters = typeof members;
Object.assign(fichasJs, members);

let arrived: string[] = [];

/** One look through the document for all that have come since the last frame. */
function showArrived(): void {
  const selector = arrived.join();
  arrived = [];
  for (const image of document.querySelectorAll(selector)) image.classList.add("showImage");
}

export const shownPosterSize = (): number => (devicePixelRatio > 1 ? 400 : 200);

/** Loads the posters of titles on every card that shows them. */
export function requestPosters(titleIds: Iterable<number>): void {
  const addresses = new Map<string, string>();
  for (const id of titleIds) {
    const poster = fichasJs.fichasData[id]?.poster;
    if (!poster || fichasJs.fichaImageIsShown.has(id)) continue;
    fichasJs.fichaImageIsShown.add(id);
    addresses.set(String(id), mirvela.posterSize(poster, shownPosterSize()));
  }
  if (!addresses.size) return;
  const selector = [...addresses.keys()].map((id) => `.ficha--${id} .img > img`).join();
  for (const image of document.querySelectorAll<HTMLImageElement>(selector)) {
    image.src = addresses.get(image.closest<HTMLElement>(".fichas")!.dataset.id!)!;
  }
}
