/*
 * Whenever a poster comes, the browser walks over all siblings of its card. So the cards of a grid stand in packs of a few
 * whole rows (`fichasPack`), and it can skip the packs in which nothing has changed.
 */

const ROWS_IN_PACK = 6;

/** Brings the packs of a page's sized grids up to date with their cards and columns, moving as few cards as it can. */
export function packGrids(page: string): void {
  const focused = document.activeElement;
  for (const grid of document.querySelectorAll<HTMLElement>(`${page} .fichasResize[data-items-per-line]`)) {
    for (const run of runsOf(grid)) packRun(run, ROWS_IN_PACK * Number(grid.dataset.itemsPerLine));
  }
  // An element that is moved loses the focus.
  if (focused !== document.activeElement && focused instanceof HTMLElement) focused.focus({ preventScroll: true });
}

const isPack = (element: Element): boolean => element.classList.contains("fichasPack");

/** Packs and loose cards that follow each other. Whatever else a grid holds stays where it is, between two runs. */
function runsOf(grid: Element): Element[][] {
  const runs: Element[][] = [[]];
  for (const child of grid.children) {
    if (child.matches(".fichasPack, .fichas:not(.fichasList)")) runs.at(-1)!.push(child);
    else runs.push([]);
  }
  return runs;
}

function packRun(run: Element[], size: number): void {
  const cards = run.flatMap((element) => (isPack(element) ? [...element.children] : element));
  const spare = run.filter(isPack);
  let previous: Element | undefined;
  for (let first = 0; first < cards.length; first += size) {
    const pack = spare.shift() ?? Object.assign(document.createElement("div"), { className: "fichasPack" });
    if (!pack.parentNode) previous ? previous.after(pack) : run[0]!.before(pack);
    fill(pack, cards.slice(first, first + size));
    previous = pack;
  }
  for (const pack of spare) pack.remove();
}

/** Makes these the first cards of a pack; the next pack takes those that are left behind them. */
function fill(pack: Element, cards: Element[]): void {
  let next = pack.firstElementChild;
  for (const card of cards) {
    if (card === next) {
      next = card.nextElementSibling;
      continue;
    }
    // A poster that is fading in would begin again in its new place.
    card.querySelector(".fadeImage")?.classList.remove("fadeImage");
    pack.insertBefore(card, next);
  }
}
